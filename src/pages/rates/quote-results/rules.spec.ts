import { RateOption } from '@app/core/records/rates';
import { aRatesRequest, BRUSSELS } from '@app/testing/rates';
import { DeliveryMode } from './delivery-modes';
import { modesToRate, Offered, offeredFor } from './mode-plan';
import { nextSteps, QuoteTerms } from './next-steps';

/** Click, walk, pickup, drop-off and call for booking ("B"), each by its letter. */
const offered = (letters: string, sameRates: boolean): Offered => ({
  sameRates,
  click: letters.includes('C'),
  walk: letters.includes('W'),
  pickup: letters.includes('P'),
  dropOff: letters.includes('D'),
  callForBooking: letters.includes('B'),
});

describe('the modes that are rated', () => {
  it.each([
    // offered, same rates, when it can be paid online, when it can't
    ['CWB', true, 'shipOnline counter callForBooking', 'counter callForBooking'],
    ['CPD', true, 'shipOnline', ''],
    ['DPBC', false, 'dropOff pickup callForBooking', 'callForBooking'],
    ['DPBW', false, 'dropOff callForBooking', 'dropOff callForBooking'],
    ['DPB', false, 'callForBooking', 'callForBooking'],
    ['DPCW', false, 'dropOff pickup', 'dropOff'],
    ['PCW', false, 'pickup', ''],
    ['PW', false, '', ''],
    ['D', false, 'dropOff', ''],
  ])('with %s (same rates: %s)', (letters, sameRates, eligible, notEligible) => {
    const modes = [true, false].map((isEligible) => modesToRate(offered(letters, sameRates), isEligible).join(' '));
    expect(modes).toEqual([eligible, notEligible]);
  });
});

describe('a domestic quote', () => {
  it.each([
    // who, same rates, offered, what the country allows at home, what is left
    ['customer', 'N', 'CWB', 'account', 'C'],
    ['customer', 'Y', 'CW', 'card walk call', 'B'],
    ['guest', 'Y', 'CWB', 'card walk call', 'CWB'],
    ['guest', 'Y', 'CWB', 'account walk call', 'W'],
    ['guest', '', 'CWB', 'card', 'C'],
    ['guest', 'N', 'CWPDB', 'call', 'CWDB'],
    ['guest', 'N', 'WPDB', 'card call', 'WPD'],
  ])('of a %s (same rates "%s") with %s, where %s is allowed, keeps %s', (who, samePickupDropoffRates, letters, allowed, left) => {
    const isCustomer = who === 'customer';
    const status = (among: string, name: string) => (among.includes(name) ? 'Y' : 'N');
    const narrowed = offeredFor(
      {
        ratesDTO: aRatesRequest({ toLocObj: { ...BRUSSELS, ctryCd: 'be' }, customerAccNo: isCustomer ? '950000001' : '' }),
        samePickupDropoffRates,
        qvxClickFlowStatus: status(letters, 'C'),
        qvxWalkFlowStatus: status(letters, 'W'),
        qvxPickupFlowStatus: status(letters, 'P'),
        qvxDropOffFlowStatus: status(letters, 'D'),
        qvxCFBStatus: status(letters, 'B'),
        originIsState: 'N',
        destinationIsState: 'N',
      },
      isCustomer,
      {
        clickAllowDomesticShipmentAccount: status(allowed, 'account'),
        clickAllowDomesticShipmentNonAccount: status(allowed, 'card'),
        walkAllowDomesticShipment: status(allowed, 'walk'),
        callAllowDomesticShipment: status(allowed, 'call'),
      },
    );
    expect(narrowed).toEqual(offered(left, isCustomer || samePickupDropoffRates !== 'N'));
  });
});

describe('the buttons below the products', () => {
  const ALL_IS_WELL: QuoteTerms = {
    ...{ click: true, walk: true, createsOnline: true, createsDropOff: true, validClickAcc: true },
    ...{ isPaymentBlocked: false, isPickupMandatory: false, multiPieceNotSupported: false },
  };

  it.each<[DeliveryMode, string, Partial<QuoteTerms>, string]>([
    // mode, categories of the products (the first is chosen), terms, actions ("!" where it isn't available)
    ['shipOnline', 'ALL', { createsOnline: false }, '!shipOnline'],
    ['counter', 'ALL', { multiPieceNotSupported: true }, 'findServicePoint !prepare'],
    ['pickup', 'ALL', { isPickupMandatory: true }, 'courierPickup'],
    ['dropOff', 'ALL walkFlow', {}, 'prepare shipOnline'],
    ['dropOff', 'ClickFlow walkFlow', {}, '!prepare shipOnline'],
    ['dropOff', 'WalkFlow clickFlow', {}, 'prepare !shipOnline'],
    ['dropOff', 'ALL', { isPickupMandatory: true, createsDropOff: false }, '!prepare !shipOnline'],
    ['dropOff', 'walkFlow', {}, 'prepare'],
    ['dropOff', 'clickFlow', {}, 'shipOnline'],
    ['dropOff', 'ALL', { validClickAcc: false }, 'prepare'],
    ['dropOff', 'ALL', { click: false }, 'prepare'],
    ['dropOff', 'ALL', { isPaymentBlocked: true, walk: false }, 'prepare shipOnline'],
    ['dropOff', 'other', {}, ''],
  ])('of %s with %s and %o are "%s"', (mode, categories, terms, expected) => {
    const products = categories.split(' ').map((shipmentCategory) => ({ shipmentCategory }) as RateOption);
    const steps = nextSteps({ mode, products, selected: products[0] }, { ...ALL_IS_WELL, ...terms });
    expect(steps.map(({ action, notAvailable }) => (notAvailable ? '!' : '') + action).join(' ')).toBe(expected);
  });
});
