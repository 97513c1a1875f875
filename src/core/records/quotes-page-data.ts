import { Indicator } from './indicator';
import { Package } from './package';
import { RateOption } from './rates';

/** A quote on its way into a shipment: the first step, or the web portal, is filled in from it. */
export interface QuotesPageData {
  getQuotesFlow: true;

  originCtryCd: string;
  originCtryNm: string;
  originZip: string;
  originCity: string;
  /** State or province. */
  originDivNm: string;
  originDivCd: string;
  /** Suburb. */
  originSbNm: string;
  originIsState: Indicator;

  destinationCtryCd: string;
  destinationCtryNm: string;
  destinationZip: string;
  destinationCity: string;
  destinationDivNm: string;
  destinationDivCd: string;
  destinationSbNm: string;
  destinationIsState: Indicator;

  /** DD/MM/YYYY */
  shippingDate: string;
  /** Goods, not documents. */
  isPackage: boolean;
  /** Their measures have a decimal point. */
  selectedPackage: Package[];
  dutiable: boolean;
  declaredValue: string;
  currencyCode: string;

  /** Shipped online; otherwise prepared for the counter of a service point. */
  isShipmentOnline: boolean;
  isCourierPickup?: true;
  productDetails?: RateOption;

  /** Empty without an account, as are its type and country. */
  customerAccNo: string;
  pyAccountType: string;
  pyAccntCtryCd: string;
  isWLPaymentProvider: boolean;
  isPromocodeValid: Indicator;
  promocode: string;
}
