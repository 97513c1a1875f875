import { EVENT_SHIPMENTCREATION_OTPREVALIDATE, HOME_REFRESH } from './constants/channels';
import { VERIFY_SHIPMENT_FLOW } from './constants/verification';
import { Events } from './events';

describe('event bus', () => {
  it('reaches every listener in order with all values, and keeps nothing for later ones', () => {
    const events = new Events();
    const heard: unknown[] = [];
    events.publish(EVENT_SHIPMENTCREATION_OTPREVALIDATE, 'too early', VERIFY_SHIPMENT_FLOW, '');
    events.subscribe(EVENT_SHIPMENTCREATION_OTPREVALIDATE, (...values: unknown[]) => heard.push(['first', ...values]));
    events.subscribe(EVENT_SHIPMENTCREATION_OTPREVALIDATE, (...values: unknown[]) => heard.push(['second', ...values]));

    events.publish(EVENT_SHIPMENTCREATION_OTPREVALIDATE, 'days', VERIFY_SHIPMENT_FLOW, 'otp');
    events.publish(HOME_REFRESH);

    expect(heard).toEqual([
      ['first', 'days', VERIFY_SHIPMENT_FLOW, 'otp'],
      ['second', 'days', VERIFY_SHIPMENT_FLOW, 'otp'],
    ]);
  });

  it('goes on with the others when one listener ends or fails', async () => {
    const events = new Events();
    const heard: string[] = [];
    const log = vi.spyOn(console, 'error').mockReturnValue(undefined);
    const page = events.subscribe(HOME_REFRESH, () => {
      heard.push('page');
      page.unsubscribe();
      later.unsubscribe();
    });
    const later = events.subscribe(HOME_REFRESH, () => heard.push('ended during the delivery'));
    events.subscribe(HOME_REFRESH, () => {
      throw new Error('broken');
    });
    events.subscribe(HOME_REFRESH, () => Promise.reject(new Error('broken later')));
    events.subscribe(HOME_REFRESH, () => heard.push('service'));

    events.publish(HOME_REFRESH);
    events.publish(HOME_REFRESH);

    expect(heard).toEqual(['page', 'service', 'service']);
    const failures = () => log.mock.calls.filter(([text]) => String(text).includes(`"${HOME_REFRESH}"`));
    await vi.waitFor(() => expect(failures()).toHaveLength(4));
  });
});
