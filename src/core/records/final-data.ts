import { TaxIdSettings } from './address-tax-details';
import { DeclarationData } from './declaration';
import { RateOption, RatesData } from './rates';
import { CutOffInfo, SchedulePickup } from './schedule-pickup';
import { ShipmentInvoice } from './shipment-invoice';

/** The whole shipment, as every step after the choice of a product reads it from the draft. */
export interface FinalData {
  ratesDTOData: RatesData;
  /** The chosen product alone, with the ticked add-ons. Its charges stand in `deliveryOptionDetailsNew`. */
  deliveryOptionsData: RateOption[];
  /** The weight unit as the user reads it. */
  UOMValue: string;
  /** The currency of the declared, insured and invoice values. */
  currencyCode: string;
  isMXWalkFlow?: boolean;
  /** The steps have been passed before, or the shipment exists already. */
  isEdit?: boolean;

  /** The customs invoice; none before that step, and none or an empty one without customs. */
  shipmentCreationData?: ShipmentInvoice;
  /** The invoice was left to the service point. */
  isSkip?: boolean;
  /** The tax number that the destination wants on an invoice, and what explains it. */
  SDTTaxSettings?: TaxIdSettings;
  SDTTaxInfo?: string;

  printAdditionalMRNData?: DeclarationData;
  /** `printAdditionalMRNData` holds what the user has entered. */
  isPrintAddMRN: boolean;

  /** The choice between pickup and drop-off (`isPickUp`, `isDropOff`) with its details; none before that step. */
  schedulePickup?: SchedulePickup;
  /** None for a shipment that exists already. */
  cutOffInfo?: CutOffInfo;
}

/** What the step of pickup or drop-off has found out for the review. */
export interface HandInOffer {
  /** Whether the shipment can go without a printed label, and where. */
  validateLabelfreeOfferFlag?: boolean;
  servicePointInfo?: LabelFreeServicePoint | null;
  isPickupMandatory?: boolean;
}

/** What the review shows. */
export interface ReviewData extends FinalData, HandInOffer {
  /** Either makes it the summary of a shipment that exists: opened from the created shipment's page, or from a list. */
  fromDropOff?: boolean;
  fromFromMe?: boolean;
  /** The shipment is known from the carrier's own records, and can't be changed. */
  fromZorbin?: boolean;
  isPendingPickup?: boolean;
  isDigitalCustomInvoices?: boolean;
  digitalCustomInvoicesDocId?: string;
  digitalCustomInvoicesFileName?: string;
}

/** The nearest service point that prints labels. */
export interface LabelFreeServicePoint {
  localName?: string;
  /** With its unit, "km" or "mi". */
  distance?: string;
  maxDistance?: string | number;
  addressLine1?: string;
  addressLine2?: string;
  addressLine3?: string;
}

/** The shipment with its newest price, ready to be paid. */
export interface CostSummaryData extends FinalData {
  /** The user wants a QR code instead of printing the labels. */
  getQR: boolean;
  /** With the placeholder "{totalSum}". */
  otherPaymentInfoText?: string;

  isPromocodeApplied?: boolean;
  isPromocodeError?: boolean;
  promocodeErrorCd?: string;
  promocodeErrorPromoCd?: string;

  /** The product can't be had any more; the text is the label key of the reason, as `rateErrorLabel` gives it. */
  invalidShippingError?: boolean;
  invalidShippingErrorText?: string;
}

/** What the sender's country calls three of a shipment's documents; empty where it has no name of its own. */
export interface DocumentNames {
  vatLabelName: string;
  shipmentReceiptLabelName: string;
  COOLabelName: string;
}

/** A shipment that was created just now. */
export interface ShipmentSummaryParams extends FinalData {
  fromFromMe?: false;
  /** With the number, the documents and the booking that the carrier answered. */
  shipmentCreationData: ShipmentInvoice;
  getQR: boolean;
}

/** The shipment of the draft goes back to the first step, to be changed. */
export interface ShipmentEditData {
  isEdit: true;
  /** It is the date that is to change: the calendar opens at once. */
  isEditPickup?: boolean;
  /** It exists already, and comes from the created shipment's page or from a list. */
  fromDropOff?: boolean;
  isFromFromMe?: boolean;
}
