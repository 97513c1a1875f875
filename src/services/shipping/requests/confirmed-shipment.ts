import { GeneralSettings } from '@app/core/globals/general-settings';
import { CurrentUser } from '@app/core/globals/current-user';
import { SHIPMENTCREATE_CREATE_INV_TYPE, SHIPMENTCREATE_OWN_INV_TYPE } from '@app/core/constants/customs';
import { SHIPMENTCREATE_SHIPMENTACCOUNT, SHIPMENTCREATE_SHIPMENTCARD } from '@app/core/constants/payment';
import { SHIPMENTCREATE_TYPE_CLICKFLOW, SHIPMENTCREATE_TYPE_WALKFLOW } from '@app/core/constants/shipment-flows';
import { Country } from '@app/core/records/country';
import { DeclarationData } from '@app/core/records/declaration';
import { PaymentAddress } from '@app/core/records/payment-address';
import { RateOption, RatesData } from '@app/core/records/rates';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { CreationFlow } from '@app/core/records/shipment-types';

/** A shipment as the user confirmed it on the cost summary. */
export interface ConfirmedShipment {
  rates: RatesData;
  product: RateOption;
  /** With a `referenceNumber` a walk-in shipment is updated instead of created. */
  invoice: ShipmentInvoice;
  pickup?: SchedulePickup | null;
  declarations?: DeclarationData | null;
  /** A QR code takes the place of the printed label. */
  getQR?: boolean;
  /** The invoice step was skipped. */
  isSkip?: boolean;
  isMXWalkFlow?: boolean;
  /** Only for a card payment online. */
  billingAddress?: PaymentAddress;
  shippingAddress?: PaymentAddress;
  /** Decimals of the declared value's currency, and of the product's. */
  currencyDecimal: number;
  ratesCurrencyDecimal: number;
  lineNames: CostLineNames;
}

/** What the cost lines that have no code of their own are called in the user's language. */
export interface CostLineNames {
  transportationLabel: string;
  VATLabel: string;
  discountLabel: string;
}

/** All that a request is made from besides the shipment. */
export interface RequestContext {
  now: Date;
  user: Readonly<CurrentUser>;
  settings: Readonly<GeneralSettings>;
  isCommaSeparator: boolean;
  countryOf: (code?: string) => Country | undefined;
}

export const flowOf = ({ shipmentOnline }: RatesData): CreationFlow =>
  shipmentOnline ? SHIPMENTCREATE_TYPE_CLICKFLOW : SHIPMENTCREATE_TYPE_WALKFLOW;

export const paymentTypeOf = ({ otherAccountPayment }: RatesData): string =>
  otherAccountPayment ? SHIPMENTCREATE_SHIPMENTCARD : SHIPMENTCREATE_SHIPMENTACCOUNT;

/** Only such a shipment is paid on the provider's page, and gets its labels after that. */
export const isPaidOnline = ({ shipmentOnline, otherAccountPayment }: RatesData): boolean => shipmentOnline && !!otherAccountPayment;

/** "M" for an invoice that the app makes from the items, "O" for the user's own, empty without one. */
export function getInvoiceType({ rates, invoice, isSkip }: ConfirmedShipment): 'M' | 'O' | '' {
  if (rates.dutiable !== 'Y' || isSkip) return '';
  return invoice.createInvoice ? SHIPMENTCREATE_CREATE_INV_TYPE : SHIPMENTCREATE_OWN_INV_TYPE;
}
