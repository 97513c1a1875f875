import { GeneralSettings } from '@app/core/globals/general-settings';
import { QuotesDetailsNavData } from '@app/core/records/quotes-details-nav-data';
import { isDomestic } from '@app/shared/places/dutiable-rule';
import { DeliveryMode } from './delivery-modes';

/** What the country offers for one quote. */
export interface Offered {
  /** Pickup and drop-off cost the same; `pickup` and `dropOff` count only where they don't. */
  sameRates: boolean;
  /** Paying online, and paying at a service point. */
  click: boolean;
  walk: boolean;
  pickup: boolean;
  dropOff: boolean;
  callForBooking: boolean;
}

type DomesticSettings = Pick<
  GeneralSettings,
  'clickAllowDomesticShipmentAccount' | 'clickAllowDomesticShipmentNonAccount' | 'walkAllowDomesticShipment' | 'callAllowDomesticShipment'
>;

/** What the form found on offer, less what the country doesn't allow within its borders. */
export function offeredFor(quote: QuotesDetailsNavData, isSignedIn: boolean, settings: DomesticSettings): Offered {
  const { customerAccNo, fromLocObj, toLocObj } = quote.ratesDTO;
  const isCustomer = isSignedIn && !!customerAccNo;
  const offered: Offered = {
    sameRates: isCustomer || (quote.samePickupDropoffRates || 'Y') === 'Y',
    click: quote.qvxClickFlowStatus === 'Y',
    walk: quote.qvxWalkFlowStatus === 'Y',
    pickup: quote.qvxPickupFlowStatus === 'Y',
    dropOff: quote.qvxDropOffFlowStatus === 'Y',
    callForBooking: quote.qvxCFBStatus === 'Y',
  };
  if (!isDomestic(fromLocObj, toLocObj)) return offered;

  if (isCustomer) {
    // A customer ships online, or else by phone, even where the country has no prices for that otherwise.
    const click = offered.click && settings.clickAllowDomesticShipmentAccount === 'Y';
    return { ...offered, click, walk: false, callForBooking: !click };
  }
  const mayPayOnline = !customerAccNo && settings.clickAllowDomesticShipmentNonAccount === 'Y';
  const mayCall = offered.callForBooking && settings.callAllowDomesticShipment === 'Y';
  if (!offered.sameRates) return { ...offered, pickup: offered.pickup && mayPayOnline, callForBooking: offered.click && mayCall };
  const click = offered.click && mayPayOnline;
  return { ...offered, click, walk: offered.walk && settings.walkAllowDomesticShipment === 'Y', callForBooking: click && mayCall };
}

/** The modes to ask prices for, in the order in which they are shown. `isEligible`: nothing speaks against paying this one online. */
export function modesToRate({ sameRates, click, walk, pickup, dropOff, callForBooking }: Offered, isEligible: boolean): DeliveryMode[] {
  const rules: [DeliveryMode, boolean][] = [
    ['shipOnline', sameRates && click && isEligible],
    ['counter', sameRates && walk],
    ['dropOff', !sameRates && dropOff && (walk || (isEligible && (click || !pickup)))],
    ['pickup', !sameRates && pickup && click && isEligible],
    ['callForBooking', callForBooking],
  ];
  return rules.filter(([, isRated]) => isRated).map(([mode]) => mode);
}
