import { AttachmentFile, ShipmentAttachment, SignatureAttachment } from './attachment';
import { Indicator } from './indicator';

/** The customs invoice of a shipment, and what a created shipment adds to it. */
export interface ShipmentInvoice {
  /** The app makes the invoice from the items. */
  createInvoice: boolean;
  /** The user attaches an invoice of their own. */
  ownInvoice: boolean;
  digitalCustInv: boolean;
  addCustomInfo: boolean;
  /** The invoice is sent electronically. */
  usingDigitalInvoice: boolean;
  shipmentItems: ShipmentItem[];
  uploadedInvoices: AttachmentFile[];
  uploadedAddInvoices: AttachmentFile[];
  cusDeclaredDetails: unknown[];
  uploadedCompanyLogo: AttachmentFile[];
  uploadedDigitalSignature: AttachmentFile<SignatureAttachment>[];
  shipmentAttachments: ShipmentAttachment[];

  invoiceNo?: string;
  referenceNumber?: string;
  remarks?: string;
  sumShipContents?: string;
  totalInvoiceValue?: string | number | null;
  totalLineItem?: string | number | null;
  shipItemTotalUnits?: string | null;
  shipItemTotalNetWeight?: string | null;
  shipItemTotalGrossWeight?: string | null;
  /** DD/MM/YYYY */
  shipmentCreationDate?: string;
  /** DD/MM/YYYY */
  shipmentDropOffDate?: string;
  saveDSCLProfileSettings?: boolean;
  taxNumber?: string;
  taxNumberCd?: string;
  taxNumberCtryCd?: string;
  taxNumberRegisTypeCd?: string;
  UKIMSNumber?: string;
  senderUKIMSNumber?: string;
  senderUKIMSTypeCd?: string;
  receiverUKIMSNumber?: string;
  receiverUKIMSTypeCd?: string;

  shipmentId?: string;
  /** The card payment that is under way. */
  hostedCheckoutId?: string;
  bookingNo?: string;
  puDate?: string;
  readyTime?: string;
  closeTime?: string;
  pendingPickupBooking?: Indicator;
  dropOff?: Indicator;
  toBePickedUp?: Indicator;
  shipmentManifestationDate?: string;
  shipmentManifestationTime?: string;
}

export function newShipmentInvoice(): ShipmentInvoice {
  return {
    createInvoice: false,
    ownInvoice: false,
    digitalCustInv: false,
    addCustomInfo: false,
    usingDigitalInvoice: false,
    shipmentItems: [],
    uploadedInvoices: [],
    uploadedAddInvoices: [],
    cusDeclaredDetails: [],
    uploadedCompanyLogo: [],
    uploadedDigitalSignature: [],
    shipmentAttachments: [],
  };
}

/** What stands in for the invoice of a shipment that has none. A shipment that exists already keeps its reference number. */
export function emptyInvoice(referenceNumber = ''): ShipmentInvoice {
  return {
    ...newShipmentInvoice(),
    referenceNumber,
    invoiceNo: '',
    sumShipContents: '',
    remarks: '',
    totalInvoiceValue: null,
    shipItemTotalUnits: null,
    shipItemTotalNetWeight: null,
    shipItemTotalGrossWeight: null,
    shipmentCreationDate: '',
    shipmentDropOffDate: '',
    saveDSCLProfileSettings: false,
  };
}

export function withoutAmounts<T extends Pick<ShipmentInvoice, 'shipmentItems' | 'totalInvoiceValue'>>(invoice: T): T {
  const shipmentItems = invoice.shipmentItems.map((item) => ({ ...item, unitAmt: '', totalUnitAmt: '' }));
  return { ...invoice, shipmentItems, totalInvoiceValue: '' };
}

/** One line of the customs invoice. Numbers are texts with a decimal point. */
export interface ShipmentItem {
  itemNo: number;
  description: string;
  commCode?: string;
  obCommCd?: string;
  /** Harmonised commodity code. */
  hrmnCmdtCd?: string;
  qty: string;
  units?: string;
  unitsCd?: string;
  uomForPrint?: string;
  itemUOM?: string;
  netWeight: string;
  grossWeight?: string;
  unitAmt: string;
  totalUnitAmt?: string;
  currency?: string;
  /** Country of origin. */
  originCtryNm?: string;
  orgnCtryCd?: string;
  isShowUnits?: boolean;
  /** The line is expanded. */
  isShowItem?: boolean;
}

/** A unit in which items are counted. */
export interface ItemUnit {
  unitCode: string;
  unitName: string;
  uomForPrint: string;
  unitIsDefault?: Indicator;
}

export interface CommodityCode {
  commodityCode: string;
  commodityDescriptions: string;
}

/** What a shipment can be sent for. */
export interface ShipmentPurpose {
  label: string;
  exportType?: string;
  tradingTransactionType?: string;
  invoiceType?: string;
  reaForTrDsc?: string;
  purposeForPrint?: string;
}

/** An item that must not be sent between two countries. */
export interface ProhibitedItem {
  code: string;
  name: string;
}
