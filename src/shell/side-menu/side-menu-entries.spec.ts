import { Circumstances, entriesOf } from './side-menu-entries';

const GUEST: Circumstances = { signedIn: false, hasCustomerAccount: false, samePickupDropoffRate: true, hasFraudWarning: true };
const USER: Circumstances = { ...GUEST, signedIn: true };
const OTHER_PRICES: Circumstances = { ...GUEST, samePickupDropoffRate: false };

/** Features are written as "code:place". */
function menuOf(features: string, circumstances: Circumstances): string {
  const rows = features.split(' ').map((feature) => feature.split(':'));
  return entriesOf(
    rows.map(([code, seq]) => ({ code, seq })),
    circumstances,
  )
    .map(({ code, title }) => `${code}=${title}`)
    .join(' ');
}

describe('the side menu', () => {
  it('follows the places of the features as numbers', () => {
    expect(menuOf('Legal:10 Home:1 ContactUs:9 Tracking: ServicePointLocator:9', GUEST)).toBe(
      'ContactUs=hamburger_support ServicePointLocator=hamburger_serviceLocator Legal=hamburger_legal Tracking=hamburger_trackShipment',
    );
  });

  it.each([
    ['a guest', GUEST, 'SchedulePickupGuest=hamburger_schedulePickup'],
    ['a user', USER, 'SchedulePickup=hamburger_schedulePickup'],
  ])('has the pickup that is meant for %s', (_, circumstances, entry) =>
    expect(menuOf('SchedulePickup:1 SchedulePickupGuest:2', circumstances)).toBe(entry),
  );

  it('warns of fraud only where there is something to read', () => {
    expect(menuOf('FraudAwareness:1', GUEST)).toBe('FraudAwareness=legal_fraudAwareness');
    expect(menuOf('FraudAwareness:1', { ...GUEST, hasFraudWarning: false })).toBe('');
  });

  it.each<[string, Circumstances, string]>([
    ['RatesClickFlow:4 RatesCFB:2', GUEST, 'RatesClickFlow'],
    ['RatesWalkFlow:1', GUEST, 'RatesWalkFlow'],
    ['RatesWalkFlow:1', { ...USER, hasCustomerAccount: true }, ''],
    ['RatesWalkFlow:1 RatesCFB:2', { ...USER, hasCustomerAccount: true }, 'RatesCFB'],
    ['RatesPickup:1', OTHER_PRICES, ''],
    ['RatesPickup:1 RatesWalkFlow:2', OTHER_PRICES, ''],
    ['RatesPickup:1 RatesClickFlow:2', OTHER_PRICES, 'RatesPickup'],
    ['RatesDropOff:1 RatesWalkFlow:2', OTHER_PRICES, 'RatesDropOff'],
    ['RatesPickup:1 RatesClickFlow:2', GUEST, 'RatesClickFlow'],
  ])('offers prices once, for "%s"', (features, circumstances, code) =>
    expect(menuOf(features, circumstances)).toBe(code && `${code}=common_getQuote`),
  );
});
