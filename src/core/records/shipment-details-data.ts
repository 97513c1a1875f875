import { Indicator } from './indicator';
import { PaymentCard, ShipmentPaymentCategory } from './payment-card';
import { AddOnService, LaneAlert, RateOption, RatesRequest } from './rates';
import { SchedulePickup } from './schedule-pickup';
import { ShipmentSettings } from './shipment-settings';

/** What the first step has found out about a shipment. A text that doesn't apply is empty or left out. */
export interface ShipmentDetailsData extends Parties, Contents, Payers {
  /** The measures of its packages have a decimal point, whatever the user typed. */
  ratesDTO: RatesRequest;
  /** One of the two is true: shipped online, or prepared for the counter of a service point. */
  shipmentOnline: boolean;
  shipmentDropOff: boolean;
  /** The counter in Mexico, which has products and rules of its own. */
  isMXWalkFlow: boolean;
  /** The user has come back from a later step, or changes a shipment that exists. */
  isEdit: boolean;
  pickupADTSettings?: ShipmentSettings | null;
  isPromocodeValid?: Indicator;
  promocode?: string;
}

/** The same with the product that was chosen in the second step. */
export interface ChosenShipment extends ShipmentDetailsData {
  deliveryOption: RateOption;
}

/** The same with the services that can be added to the product. */
export interface AddOnsData extends ChosenShipment {
  addOnsList: AddOnService[];
  addOnsCurrency: string;
  /** Those that were ticked on an earlier visit, for the same product. */
  preSelectedaddOns: AddOnService[];
}

interface Parties {
  originAddress: SchedulePickup;
  /** It is new to the address book. */
  isAddAddressOrigin?: boolean;
  /** The id of its entry in the address book. */
  isAddIDOrigin?: string;
  /** "Y" for a home. */
  isAddTypeOrigin?: Indicator;
  isDefaultOrigin?: Indicator;
  originMandatoryVatTaxDocType?: Indicator;
  originMandatoryUSCITax?: Indicator;
  originMandatoryCRNTax?: Indicator;
  originbrevantAlertData?: LaneAlert[];
  vatTaxIDChecked?: Indicator;

  destinationAddress: SchedulePickup;
  isAddAddressDestination?: boolean;
  isAddIDDestination?: string;
  isAddTypeDestination?: Indicator;
  isDefaultDestination?: Indicator;
  destinationMandatoryVatTaxDocType?: Indicator;
  destinationMandatoryUSCITax?: Indicator;
  destinationMandatoryCRNTax?: Indicator;
  destinationBrevantAlertData?: LaneAlert[];
  /** The destination is under sanctions and needs a letter of indemnity. */
  indemnityLetterPrinting?: Indicator;

  intraEUCountriesSelected?: boolean;
}

interface Contents {
  selectedPackageType: 'package' | 'document';
  shipmentReference?: string;

  /** Documents: what they are. */
  itemDescription?: string;
  addItemDescription?: string;

  /** Goods: in the user's own words, or, for customs, their purpose. */
  summShipContent?: string;
  shipmentPurpose?: string;
  shipmentPurposeExportType?: string;
  shipmentPurposeReaForTrDsc?: string;
  shipmentPurposeTrdTranscType?: string;
  shipmentPurposeForPrint?: string;
  /** "C" for a commercial invoice, "P" for a pro forma one. */
  shipmentPurposeInvoiceType?: string;
}

/** "py" is who pays the transport, "dt" who pays duties and taxes, "sp" the shipper. The rest stands in `ratesDTO`. */
interface Payers {
  transportationChargesAccForPayment?: string;
  isTransportationSrv?: boolean;
  pyAccountType?: string;

  /** Who pays duties and taxes; an alternative account for them is `thirdPartyAccNo`. */
  dutiesTaxes?: string;
  thirdPartyAccNo?: string;
  isReceiverPaySrv?: boolean;
  dtAccountType?: string;
  termsOfTrade?: string;
  termsOfTradeCd?: string;

  spAccountNo?: string;
  spAccountType?: string;
  spAccntCtryCd?: string;

  /** The ways to pay without an account, and the destinations that rule them out. */
  paymentOthersList?: PaymentCard[];
  paymentOthersCategoryList?: ShipmentPaymentCategory[];
  isPaymentBlockCountry?: boolean;
  shipFromBlockCountriesList?: { blockedCtry: string }[];
}
