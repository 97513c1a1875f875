import { Customer, shippingOffer, ShippingOffer } from './shipping-offers.service';

type Expected = Partial<ShippingOffer>;

const GUEST: Customer = { expressAccUser: false, hasSplitRates: false, isSignedIn: false };
const USER = { ...GUEST, isSignedIn: true };
const CUSTOMER = { ...USER, expressAccUser: true };

/** The offer of a country with these features; "!" marks a new one. */
function offerOf(codes: string, customer: Customer): ShippingOffer {
  const features = codes.split(' ').map((code) => [code.replace('!', ''), { isNew: code.endsWith('!') }] as const);
  return shippingOffer(new Map(features), customer);
}

describe('what a country offers who wants to ship', () => {
  it.each<[string, Customer, boolean]>([
    ['RatesWalkFlow', GUEST, true],
    ['RatesWalkFlow', CUSTOMER, false],
    ['RatesClickFlow', CUSTOMER, true],
    ['RatesPickup', GUEST, false],
    ['RatesWalkFlow', { ...GUEST, hasSplitRates: true }, false],
    ['RatesWalkFlow RatesDropOff', { ...GUEST, hasSplitRates: true }, true],
    ['RatesWalkFlow RatesPickup', { ...GUEST, hasSplitRates: true }, false],
    ['RatesClickFlow RatesPickup', { ...GUEST, hasSplitRates: true }, true],
    ['RatesCFB', { ...GUEST, hasSplitRates: true }, true],
    ['RatesClickFlow', { ...CUSTOMER, hasSplitRates: true }, true],
  ])('prices with %s for %o: %s', (codes, customer, enableRates) => {
    expect(offerOf(codes, customer).enableRates).toBe(enableRates);
  });

  it.each<[string, Customer, Expected]>([
    ['ShipmentOnlineGuest ShipmentDropOff', GUEST, { shipmentOnline: true, shipmentDropOff: false }],
    ['ShipmentOnlineGuest ShipmentDropOff!', USER, { shipmentOnline: false, shipmentDropOff: true, isNewShipmentCreation: true }],
    ['ShipmentOnline ShipmentDropOff!', CUSTOMER, { shipmentOnline: true, shipmentDropOff: false, isNewShipmentCreation: false }],
    ['CFB!', GUEST, { enableCallForBooking: true, isNewCFB: true, isNewRates: false }],
    ['RatesClickFlow! RatesPickup', { ...GUEST, hasSplitRates: true }, { isNewRates: false }],
    ['RatesClickFlow RatesPickup!', { ...GUEST, hasSplitRates: true }, { isNewRates: true }],
  ])('with %s for %o: %o', (codes, customer, expected) => {
    expect(offerOf(codes, customer)).toMatchObject(expected);
  });
});
