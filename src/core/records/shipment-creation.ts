import { AttachmentFile, ShipmentAttachment, SignatureAttachment } from './attachment';
import { MRNDetail } from './declaration';
import { Indicator } from './indicator';
import { ShipmentPackage } from './package';
import { ShipmentCharge } from './rates';
import { PickupBooking } from './schedule-pickup';
import { ServicePoint } from './service-point';
import { ShipmentItem } from './shipment-invoice';
import { CreationFlow } from './shipment-types';

/** A created shipment as the app keeps it, in the words of the request that created it. */
export interface ShipmentCreation extends Sender, Receiver {
  _id?: string;
  /** The waybill number; empty while there is none. */
  shipmentId?: string;
  /** The reference under which a service point finds the shipment. */
  referenceNo?: string;
  type: CreationFlow;
  readStatus?: Indicator;
  /** 1 to be dropped off, 2 to be picked up. */
  shipmentStatusId?: 1 | 2;
  /** YYYY-MM-DD */
  shipmentCreationDate?: string;
  shipmentManifestationDate?: string;
  shipmentManifestationTime?: string;
  userId?: string;
  userLngCd?: string;
  timezoneOffset?: string;
  /** When the courier was booked, and when the parcel is ready. */
  bkgDtm?: string;
  rdTm?: string;
  userConsentAgreement?: unknown;

  isSchedulePickup?: Indicator;
  pendingPickupBooking?: Indicator;
  dropOff?: Indicator;
  toBePickedUp?: Indicator;
  dropOffDate?: string;
  dropOffDatePassed?: Indicator;
  bookingNo?: string;
  puDate?: string;
  readyTime?: string;
  closeTime?: string;
  schedulePickupData?: PickupBooking;

  productName?: string;
  productCode?: string;
  productLocalCode?: string;
  productPrice?: string;
  productCurrency?: string;
  productLatestBooktime?: string;
  productPriceDetails?: ShipmentCharge[];
  eddDate?: string;
  eddTime?: string;
  quotedDlvdtm?: string;
  quotedDlvdtmOffSet?: string;
  quotedDlvdtmTycd?: string;
  baseCharges?: string;
  fuelCharges?: string;
  othercharges?: string;
  shipmentSpecialServicesCharges?: string;
  totalProductTax?: string;
  rv9ServiceCharges?: ShipmentCharge[];
  isPLT?: Indicator;
  labelLess?: Indicator;
  hideTariff?: Indicator;
  hidePickup?: Indicator;
  hideTransittime?: Indicator;

  packageCategory?: 'package' | 'document' | '';
  packageDetails?: ShipmentPackage[];
  totalPackages?: string;
  totalPackagePieces?: string;
  totalShipmentWeight?: string;
  /** The weight unit in capitals, despite its name. */
  totalDimensionalWeight?: string;
  weightUOM?: string;
  measTypeCd?: string;
  volumetricWeight?: string;
  chargeableWeight?: string;

  dutiable?: Indicator;
  declaredValue?: string;
  declaredValueCurrency?: string;
  insuredValue?: string;
  isShipmentIns?: Indicator;
  invoiceNo?: string;
  /** "M" made by the app, "O" the user's own. */
  invoiceType?: string;
  invoiceCategory?: string;
  invoiceValue?: string;
  totalInvoiceValue?: string;
  totalLineItem?: string;
  invoiceAdditionalCharges?: InvoiceAdditionalCharge[];
  invoiceAttachments?: AttachmentFile[];
  userAttachments?: AttachmentFile<SignatureAttachment>[];
  shipmentAttachment?: ShipmentAttachment[];
  sendCusInvElectronically?: Indicator;
  comodityDetails?: ShipmentItem[];
  commodityTotalGrossWeight?: string;
  commodityTotalNetWeight?: string;
  commodityTotalQty?: string;
  summaryShipContent?: string;
  documentDescription?: string;
  addDocumentDescription?: string;
  additionalReferenceInfo?: string;
  remarks?: string;
  purpose?: string;
  purposeForPrint?: string;
  reaForTrCd?: string;
  reaForTrDsc?: string;
  vatTaxIDChecked?: Indicator | '';
  trdTranscType?: string;
  termsOfTrade?: string;
  termsOfTradeCd?: string;
  taxNumber?: string;
  taxNumberCd?: string;
  taxNumberCtryCd?: string;
  taxNumberRegisTypeCd?: string;
  mrnDetails?: MRNDetail[];
  eur1Declaration?: Indicator;
  citiesDeclaration?: Indicator;
  naftaDeclaration?: Indicator;
  isCertificateOfOrigin?: Indicator;
  indemnityLetterPrinting?: Indicator;

  isExtendedLiabilitySrv?: Indicator;
  isDutyTaxesSrv?: Indicator;
  isThirdPartySrv?: Indicator;
  isReceiverPaySrv?: Indicator;
  isTransportationSrv?: Indicator;
  isThirdPartyTransportSrv?: Indicator;
  thirdPartyTransportAccNo?: string;
  dutyTaxesAcc?: string;
  transportationChargesAcc?: string;
  shipmentAccntNo?: string;
  paymentType?: string;
  cardDescription?: string;
  otherAccountPayment?: Indicator;
  otherPaymentAccountType?: string | null;
  pyAccountType?: string;
  pyAccntCtryCd?: string;
  spAccountType?: string;
  spAccntCtryCd?: string;
  dtAccountType?: string;
  dtAccntCtryCd?: string;
  isShipmentDomestic?: Indicator;
  isShipmentExport?: Indicator;
  isShipmentImport?: Indicator;
}

interface Sender {
  sender?: string;
  senderNickName?: string;
  senderCompany?: string;
  senderEmail?: string;
  senderAddress1?: string;
  senderAddress2?: string;
  senderAddress3?: string;
  senderSbNm?: string;
  senderCtyNm?: string;
  senderZip?: string;
  senderStNm?: string;
  senderStateCd?: string;
  senderProvince?: string;
  senderCtryCd?: string;
  senderCtryNm?: string;
  senderMobilePhoneNo?: string;
  senderMobileIDDCtryCd?: string;
  senderPhoneType?: string;
  senderExtensionNo?: string;
  senderResAdd?: Indicator;
  senderBusinessContact?: Indicator;
  senderExport?: Indicator;
  senderEORINumber?: string;
  senderTaxId?: string;
  senderIsVatTaxID?: Indicator;
  senderIsTaxDocType?: Indicator;
  senderTaxDocType?: string;
  senderTaxDocTypeCd?: string;
  senderIsTaxDocTypeRegex?: Indicator;
  senderMandatoryVatTaxDocType?: Indicator | '';
  senderIsUSCITax?: Indicator;
  senderIsUSCIRegex?: Indicator;
  senderUSCICode?: string;
  senderUSCITaxId?: string;
  senderIsCRNTax?: Indicator;
  senderIsCRNRegex?: Indicator;
  senderCRNCode?: string;
  senderCRNTaxId?: string;
  senderShowState?: Indicator;
  senderAddAddress?: Indicator;
  senderAddID?: string;
  senderDefaultAdd?: Indicator;
  senderCurrency?: string;
  senderServicepointDetails?: ServicePoint | '';
  senderUKIMSNumber?: string;
  senderUKIMSTypeCd?: string;
  senderSrvaCd?: string;
  senderFcCd?: string;
  senderFcId?: string;
}

interface Receiver {
  receiver?: string;
  receiverNickName?: string;
  receiverCompany?: string;
  receiverEmail?: string;
  receiverAddress1?: string;
  receiverAddress2?: string;
  receiverAddress3?: string;
  receiverSbNm?: string;
  receiverCtyNm?: string;
  receiverZip?: string;
  receiverStNm?: string;
  receiverStateCd?: string;
  receiverProvince?: string;
  receiverCtryCd?: string;
  receiverCtryNm?: string;
  receiverMobilePhoneNo?: string;
  receiverMobileIDDCtryCd?: string;
  receiverMobilePhoneNoTyp?: string;
  receiverMobilePhoneNoExt?: string;
  receiverPhoneNo?: string;
  receiverPhoneNoTyp?: string;
  receiverPhoneNoExt?: string;
  receiverPhoneNoIDDCtryCd?: string;
  receiverPhoneType?: string;
  receiverExtensionNo?: string;
  receiverResAdd?: Indicator;
  receiverBusinessContact?: Indicator;
  receiverImport?: Indicator;
  receiverEORINumber?: string;
  receiverTaxId?: string;
  receiverIsVatTaxID?: Indicator;
  receiverIsTaxDocType?: Indicator;
  receiverTaxDocType?: string;
  receiverTaxDocTypeCd?: string;
  receiverIsTaxDocTypeRegex?: Indicator;
  receiverMandatoryVatTaxDocType?: Indicator | '';
  receiverIsUSCITax?: Indicator;
  receiverIsUSCIRegex?: Indicator;
  receiverUSCICode?: string;
  receiverUSCITaxId?: string;
  receiverIsCRNTax?: Indicator;
  receiverIsCRNRegex?: Indicator;
  receiverCRNCode?: string;
  receiverCRNTaxId?: string;
  receiverShowState?: Indicator;
  receiverAddAddress?: Indicator;
  receiverAddID?: string;
  receiverDefaultAdd?: Indicator;
  receiverServicepointDetails?: ServicePoint | '';
  receiverUKIMSNumber?: string;
  receiverUKIMSTypeCd?: string;
  receiverSrvaCd?: string;
  receiverFcCd?: string;
  receiverFcId?: string;
}

/** A further charge on the customs invoice. */
export interface InvoiceAdditionalCharge {
  type: string;
  value: string;
}

/** One row of the list of created shipments. */
export interface PickupDropOffShipment {
  _id: string;
  type: CreationFlow;
  referenceNo?: string;
  shipmentId?: string;
  pendingPickupBooking: Indicator;
  dropOff: Indicator;
  toBePickedUp: Indicator;
  dropOffDatePassed: Indicator;
  receiver?: string;
  dropOffDate?: string;
  puDate?: string;
  /** 1 to be dropped off, 2 to be picked up. */
  shipmentStatusId?: 1 | 2;
  readStatus?: Indicator;
  isSchedulePickup?: Indicator;
}

export interface ShipmentCreationGroupData {
  shipmentcreationGroup: { shipments: PickupDropOffShipment[] }[];
}
