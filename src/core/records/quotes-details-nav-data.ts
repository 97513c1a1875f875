import { Indicator } from './indicator';
import { ProductCodes, RatesRequest } from './rates';

/** What the user has chosen among the prices of a quote, which counts again when the quote was changed. */
export interface QuoteChoice {
  /** The way of sending. */
  mode?: string;
  product?: ProductCodes;
  promoCode?: string;
}

/** What the quote form hands to the page with the prices. A status is "Y" where the user's country offers that way of shipping. */
export interface QuotesDetailsNavData {
  /** Its numbers have a decimal point. */
  ratesDTO: RatesRequest;
  /** Paid online, paid at a service point, booked by phone. */
  qvxClickFlowStatus?: Indicator;
  qvxWalkFlowStatus?: Indicator;
  qvxCFBStatus?: Indicator;
  /** "N" where pickup and drop-off have prices of their own, and then the two statuses below count. */
  samePickupDropoffRates?: string;
  qvxPickupFlowStatus?: Indicator;
  qvxDropOffFlowStatus?: Indicator;
  originIsState: Indicator;
  destinationIsState: Indicator;
  isPickupMandatory?: boolean;
  /** "Y" when a shipment to the destination can be paid online. */
  isNotPaymentBlockRestrictedCountry?: Indicator;
  choice?: QuoteChoice;
}
