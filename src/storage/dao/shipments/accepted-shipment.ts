import { ShipmentAttachment } from '@app/core/records/attachment';
import { DeclarationData, MRNDetail } from '@app/core/records/declaration';
import { FromMeShipmentCreation } from '@app/core/records/from-me-shipment';
import { toIndicator } from '@app/core/records/indicator';
import { ShipmentPackage } from '@app/core/records/package';
import { PartyAddress } from '@app/core/records/party-address';
import { PARTY_FIELDS } from '@app/core/records/party-fields';
import { RateOption, RatesData, ShipmentCharge } from '@app/core/records/rates';
import { PickupBooking } from '@app/core/records/schedule-pickup';
import { ShipmentInvoice, ShipmentItem } from '@app/core/records/shipment-invoice';
import { CreationFlow } from '@app/core/records/shipment-types';
import { formatShippingDate, getManifestDateToday, getManifestTimeToday } from '@app/core/utils/date-util';
import { Decimal, decimalText } from '@app/core/utils/decimal-text';

/** A shipment that the backend has just accepted, and what it was submitted with. */
export interface AcceptedShipment {
  type: CreationFlow;
  /** "shipmentAccount" or "shipmentCreditCard" */
  paymentType: string;
  /** Of an online shipment. */
  shipmentId: string;
  /** Of a walk-in shipment. */
  referenceNo: string;
  submittedAt: Date;
  userLngCd: string;

  rates: RatesData;
  product: RateOption;
  invoice: ShipmentInvoice;
  /** "M" made by the app, "O" the user's own. */
  invoiceType: string;
  labelLess: boolean;
  /** YYYY-MM-DD */
  dropOffDate: string;
  declarations?: DeclarationData;

  comodityDetails: ShipmentItem[];
  packageDetails: ShipmentPackage[];
  productPriceDetails: ShipmentCharge[];
  shipmentAttachments: ShipmentAttachment[];
  mrnDetails: MRNDetail[];

  baseCharges: Decimal;
  fuelCharges: Decimal;
  othercharges: Decimal;
  shipmentSpecialServicesCharges: Decimal;
  totalShipmentWeight: Decimal;
  totalPackagePieces: string | number;
  totalPackages: string | number;

  /** The pickup, when the backend gave it a booking number. */
  booking?: Required<Pick<PickupBooking, 'bookingNo' | 'readyTime' | 'closeTime' | 'puDate'>>;
  schedulePickupData?: PickupBooking;
}

type Field = keyof FromMeShipmentCreation;
/** By the field of the stored record, where it is taken from. */
type Sources<Source> = Partial<Record<Field, keyof Source>>;

const RATES: Sources<RatesData> = {
  additionalReferenceInfo: 'shipmentReference',
  declaredValueCurrency: 'declaredCurrency',
  documentDescription: 'documentDescription',
  addDocumentDescription: 'addDocumentDescription',
  dtAccntCtryCd: 'dtAccntCtryCd',
  dutyTaxesAcc: 'dutyTaxesAcc',
  invoiceCategory: 'invoiceCategory',
  isShipmentIns: 'isShipmentIns',
  packageCategory: 'selectedPackageType',
  purpose: 'shipmentPurpose',
  pyAccountType: 'pyAccountType',
  reaForTrCd: 'reaForTrCd',
  reaForTrDsc: 'reaForTrDsc',
  bkgDtm: 'bkgDtm',
  rdTm: 'rdTm',
  timezoneOffset: 'timezoneOffset',
  vatTaxIDChecked: 'vatTaxIDChecked',
  senderAddAddress: 'isAddAddressOrigin',
  senderAddID: 'isAddIDOrigin',
  senderDefaultAdd: 'isDefaultOrigin',
  senderMandatoryVatTaxDocType: 'originMandatoryVatTaxDocType',
  receiverAddAddress: 'isAddAddressDestination',
  receiverAddID: 'isAddIDDestination',
  receiverDefaultAdd: 'isDefaultDestination',
  receiverMandatoryVatTaxDocType: 'destinationMandatoryVatTaxDocType',
  senderCurrency: 'currencyCode',
  shipmentAccntNo: 'customerAccNo',
  spAccntCtryCd: 'spAccntCtryCd',
  spAccountType: 'spAccountType',
  summaryShipContent: 'summarizeShipmentContent',
  termsOfTrade: 'termsOfTrade',
  termsOfTradeCd: 'termsOfTradeCd',
  transportationChargesAcc: 'transportationChargesAccForPayment',
  trdTranscType: 'trdTranscType',
  purposeForPrint: 'purposeForPrint',
  indemnityLetterPrinting: 'indemnityLetterPrinting',
  otherPaymentAccountType: 'otherPaymentAccountType',
  thirdPartyTransportAccNo: 'thirdPartyTransportAccNo',
  isShipmentDomestic: 'isShipmentDomestic',
  isShipmentExport: 'isShipmentExport',
  isShipmentImport: 'isShipmentImport',
  cardDescription: 'cardDescription',
};

const RATES_FLAGS: Sources<RatesData> = {
  dutiable: 'dutiable',
  isDutyTaxesSrv: 'isTREVIKSrv',
  isExtendedLiabilitySrv: 'isExtendedLiabilitySrv',
  isReceiverPaySrv: 'isReceiverPaySrv',
  isThirdPartySrv: 'isThirdPartySrv',
  isTransportationSrv: 'isTransportationSrv',
  isThirdPartyTransportSrv: 'isThirdPartyTransportSrv',
  otherAccountPayment: 'otherAccountPayment',
  isSchedulePickup: 'isSchedulepickup',
};

const PRODUCT: Sources<RateOption> = {
  productCode: 'productCode',
  productLocalCode: 'productLocalCode',
  productName: 'name',
  productCurrency: 'currency',
  productLatestBooktime: 'latestBooking',
  eddDate: 'eddDate',
  eddTime: 'eddTime',
  quotedDlvdtm: 'quotedDlvdtm',
  quotedDlvdtmOffSet: 'quotedDlvdtmOffSet',
  quotedDlvdtmTycd: 'quotedDlvdtmTycd',
  senderSrvaCd: 'senderSrvaCd',
  senderFcCd: 'senderFcCd',
  senderFcId: 'senderFcId',
  receiverSrvaCd: 'receiverSrvaCd',
  receiverFcCd: 'receiverFcCd',
  receiverFcId: 'receiverFcId',
  hideTariff: 'hideTariff',
  hidePickup: 'hidePickup',
  hideTransittime: 'hideTransittime',
};

const INVOICE: Sources<ShipmentInvoice> = {
  invoiceNo: 'invoiceNo',
  remarks: 'remarks',
  taxNumber: 'taxNumber',
  taxNumberCd: 'taxNumberCd',
  taxNumberCtryCd: 'taxNumberCtryCd',
  taxNumberRegisTypeCd: 'taxNumberRegisTypeCd',
  senderUKIMSNumber: 'senderUKIMSNumber',
  senderUKIMSTypeCd: 'senderUKIMSTypeCd',
  receiverUKIMSNumber: 'receiverUKIMSNumber',
  receiverUKIMSTypeCd: 'receiverUKIMSTypeCd',
};

type AfterReceiver<Name> = Name extends `receiver${infer Rest}` ? Rest : never;

/** What follows "sender" or "receiver" in a field's name. */
const PARTY: Partial<Record<AfterReceiver<Field>, keyof PartyAddress>> = {
  ...PARTY_FIELDS,
  CtryNm: 'ctryNm',
  ShowState: 'showState',
  ServicepointDetails: 'svpDetails',
};

/** Only the receiver's are stored. */
const RECEIVER: Sources<PartyAddress> = {
  receiverImport: 'exportImport',
  receiverExtensionNo: 'extNo',
  receiverPhoneType: 'phoneType',
  receiverMobilePhoneNoTyp: 'phoneType',
  receiverMobilePhoneNoExt: 'extension',
  receiverPhoneNo: 'phoneNoOther',
  receiverPhoneNoTyp: 'phoneNoOtherType',
  receiverPhoneNoExt: 'phoneNoOtherExtension',
  receiverPhoneNoIDDCtryCd: 'phoneNoOtherCtryCd',
};

/** The record under which the phone keeps an accepted shipment until the backend lists it. */
export function setShipmentCreationFromMeData(shipment: AcceptedShipment): FromMeShipmentCreation {
  const { rates, product, invoice, declarations, booking } = shipment;
  const isPickup = !!rates.isSchedulepickup;
  return {
    type: shipment.type,
    shipmentId: shipment.shipmentId,
    referenceNo: shipment.referenceNo,
    readStatus: 'N',
    shipmentCreatedDate: formatShippingDate(rates.shippingDate),
    shipmentManifestationDate: getManifestDateToday(shipment.submittedAt),
    shipmentManifestationTime: getManifestTimeToday(shipment.submittedAt),
    changedAt: shipment.submittedAt.getTime(),
    userLngCd: shipment.userLngCd,

    dropOffDate: shipment.dropOffDate,
    dropOff: toIndicator(!isPickup),
    pendingPickupBooking: toIndicator(isPickup && !booking),
    toBePickedUp: toIndicator(isPickup),
    ...booking,
    schedulePickupData: shipment.schedulePickupData,

    ...taken(rates, RATES),
    ...flagged(rates, RATES_FLAGS),
    pyAccntCtryCd: rates.pyAccountType ? rates.pyAccntCtryCd : '',
    declaredValue: decimalText(rates.declaredValue, 2),
    insuredValue: decimalText(rates.insuredValue, 2),
    weightUOM: rates.dimensionWeight.toLowerCase(),

    ...party('sender', rates.fromLocObj),
    senderExport: rates.fromLocObj.exportImport,
    ...party('receiver', rates.toLocObj),
    ...taken(rates.toLocObj, RECEIVER),

    ...taken(product, PRODUCT),
    productPrice: decimalText(product.amount, 2),
    chargeableWeight: decimalText(product.chargeableWeight, 3),
    volumetricWeight: decimalText(product.volumetricWeight, 2),
    isPLT: toIndicator(product.isPLT),
    labelLess: toIndicator(shipment.labelLess),

    ...taken(invoice, INVOICE),
    invoiceType: shipment.invoiceType,
    invoiceValue: '0',
    totalInvoiceValue: decimalText(invoice.totalInvoiceValue, 2),
    sendCusInvElectronically: toIndicator(invoice.usingDigitalInvoice),
    eur1Declaration: toIndicator(declarations?.checkEUR1),
    citiesDeclaration: toIndicator(declarations?.checkCITIES),
    naftaDeclaration: toIndicator(declarations?.checkNAFTA),
    isCertificateOfOrigin: toIndicator(declarations?.checkCertOrigin),

    paymentType: shipment.paymentType,
    baseCharges: decimalText(shipment.baseCharges, 2),
    fuelCharges: decimalText(shipment.fuelCharges, 2),
    othercharges: decimalText(shipment.othercharges, 2),
    shipmentSpecialServicesCharges: decimalText(shipment.shipmentSpecialServicesCharges, 2),
    totalShipmentWeight: decimalText(shipment.totalShipmentWeight, 2),
    totalPackagePieces: String(shipment.totalPackagePieces),
    totalPackages: String(shipment.totalPackages),

    comodityDetails: shipment.comodityDetails,
    packageDetails: shipment.packageDetails,
    productPriceDetails: shipment.productPriceDetails,
    shipmentAttachments: shipment.shipmentAttachments,
    mrnDetails: shipment.mrnDetails,
  };
}

function taken<Source>(source: Source, fields: Sources<Source>): FromMeShipmentCreation {
  return Object.fromEntries(Object.entries(fields).map(([field, from]) => [field, source[from]]));
}

function flagged<Source>(source: Source, fields: Sources<Source>): FromMeShipmentCreation {
  return Object.fromEntries(Object.entries(fields).map(([field, from]) => [field, toIndicator(source[from])]));
}

function party(side: 'sender' | 'receiver', address: PartyAddress): FromMeShipmentCreation {
  return Object.fromEntries(Object.entries(PARTY).map(([name, from]) => [side + name, address[from]]));
}
