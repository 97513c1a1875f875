import { QuotesDetailsNavData } from '@app/core/records/quotes-details-nav-data';

export interface RatesScreens {
  /** The prices and delivery times of a quote. */
  'quotes-details': { inputs: QuotesDetailsNavData };

  /** Takes a promo code, and gives it back once the backend has accepted it. */
  'promo-code-drawer': {
    inputs: { bkgDtm: string; originCountryCode: string; destinationCountryCode: string; senderEmail?: string; timezoneOffset: string };
    result: { isPromocodeValid: 'Y'; promoCode: string };
  };
}
