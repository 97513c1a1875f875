import { Events } from './events';

describe('event bus', () => {
  it('reaches every listener in order with all values, and keeps nothing for later ones', () => {
    const events = new Events();
    const heard: unknown[] = [];
    events.publish('login', 'too early');
    events.subscribe('login', (...values: unknown[]) => heard.push(['first', ...values]));
    events.subscribe('login', (...values: unknown[]) => heard.push(['second', ...values]));

    events.publish('login', 'a', 2, null);
    events.publish('Login', 'another channel');

    expect(heard).toEqual([
      ['first', 'a', 2, null],
      ['second', 'a', 2, null],
    ]);
  });

  it('goes on with the others when one listener ends or fails', async () => {
    const events = new Events();
    const heard: string[] = [];
    const log = vi.spyOn(console, 'error').mockReturnValue(undefined);
    const page = events.subscribe('reload', () => {
      heard.push('page');
      page.unsubscribe();
      later.unsubscribe();
    });
    const later = events.subscribe('reload', () => heard.push('ended during the delivery'));
    events.subscribe('reload', () => {
      throw new Error('broken');
    });
    events.subscribe('reload', () => Promise.reject(new Error('broken later')));
    events.subscribe('reload', () => heard.push('service'));

    events.publish('reload');
    events.publish('reload');

    expect(heard).toEqual(['page', 'service', 'service']);
    await vi.waitFor(() => expect(log).toHaveBeenCalledTimes(4));
  });
});
