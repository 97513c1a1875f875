import { toIndicator } from '@app/core/records/indicator';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { ShipmentCreation } from '@app/core/records/shipment-creation';

type Fields = readonly (keyof ShipmentCreation)[];

// prettier-ignore
const TEXTS: Fields = [
  'additionalReferenceInfo', 'declaredValue', 'declaredValueCurrency', 'dropOffDate', 'invoiceNo', 'invoiceType',
  'productCurrency', 'eddDate', 'eddTime', 'productLatestBooktime', 'productName', 'productPrice', 'purpose', 'remarks',
  'type', 'paymentType', 'measTypeCd', 'quotedDlvdtmTycd', 'quotedDlvdtm', 'transportationChargesAcc', 'summaryShipContent',
  'pyAccountType', 'pyAccntCtryCd', 'spAccountType', 'spAccntCtryCd', 'dtAccountType', 'dtAccntCtryCd', 'termsOfTradeCd',
  'userLngCd', 'quotedDlvdtmOffSet', 'reaForTrCd', 'trdTranscType', 'purposeForPrint', 'documentDescription',
  'shipmentManifestationDate', 'shipmentManifestationTime', '_id', 'taxNumberCd', 'taxNumber', 'taxNumberCtryCd',
  'indemnityLetterPrinting', 'otherPaymentAccountType', 'thirdPartyTransportAccNo', 'cardDescription',
  'addDocumentDescription',
  'senderAddress1', 'senderAddress2', 'senderAddress3', 'senderCompany', 'senderCtryCd', 'senderCtyNm', 'senderCurrency',
  'senderEORINumber', 'senderEmail', 'senderMobilePhoneNo', 'senderMobileIDDCtryCd', 'sender', 'senderNickName', 'senderZip',
  'senderProvince', 'senderSbNm', 'senderStNm', 'senderTaxId', 'senderSrvaCd', 'senderFcCd', 'senderFcId', 'senderStateCd',
  'senderTaxDocType', 'senderTaxDocTypeCd', 'senderUSCICode', 'senderUSCITaxId', 'senderCRNCode', 'senderCRNTaxId',
  'senderUKIMSNumber', 'senderUKIMSTypeCd',
  'receiverAddress1', 'receiverAddress2', 'receiverAddress3', 'receiverCompany', 'receiverCtryCd', 'receiverCtyNm',
  'receiverEORINumber', 'receiverEmail', 'receiverExtensionNo', 'receiverMobilePhoneNo', 'receiverMobileIDDCtryCd',
  'receiver', 'receiverNickName', 'receiverPhoneType', 'receiverZip', 'receiverProvince', 'receiverSbNm', 'receiverStNm',
  'receiverTaxId', 'receiverSrvaCd', 'receiverFcCd', 'receiverFcId', 'receiverStateCd', 'receiverTaxDocType',
  'receiverTaxDocTypeCd', 'receiverMobilePhoneNoTyp', 'receiverMobilePhoneNoExt', 'receiverPhoneNo', 'receiverPhoneNoTyp',
  'receiverPhoneNoExt', 'receiverPhoneNoIDDCtryCd', 'receiverUSCICode', 'receiverUSCITaxId', 'receiverCRNCode',
  'receiverCRNTaxId', 'receiverUKIMSNumber', 'receiverUKIMSTypeCd',
];

// "0" when there is none
// prettier-ignore
const AMOUNTS: Fields = [
  'insuredValue', 'invoiceValue', 'packageCategory', 'totalInvoiceValue', 'totalPackagePieces', 'totalPackages',
  'totalShipmentWeight', 'shipmentAccntNo', 'dutyTaxesAcc', 'termsOfTrade', 'baseCharges', 'fuelCharges', 'othercharges',
  'volumetricWeight', 'chargeableWeight', 'totalProductTax', 'commodityTotalGrossWeight', 'commodityTotalNetWeight',
  'commodityTotalQty',
];

const LISTS: Fields = ['comodityDetails', 'packageDetails', 'productPriceDetails', 'userAttachments', 'rv9ServiceCharges'];

// prettier-ignore
const FLAGS: Fields = [
  'dutiable', 'isShipmentIns', 'readStatus', 'sendCusInvElectronically', 'isSchedulePickup', 'labelLess',
  'isExtendedLiabilitySrv', 'isDutyTaxesSrv', 'isPLT', 'isTransportationSrv', 'isThirdPartySrv', 'isReceiverPaySrv',
  'otherAccountPayment', 'isThirdPartyTransportSrv', 'hideTariff', 'hidePickup', 'hideTransittime', 'eur1Declaration',
  'citiesDeclaration', 'naftaDeclaration', 'isCertificateOfOrigin',
  'senderAddAddress', 'senderBusinessContact', 'senderDefaultAdd', 'senderExport', 'senderResAdd', 'senderIsVatTaxID',
  'senderIsTaxDocType', 'senderIsTaxDocTypeRegex', 'senderIsUSCITax', 'senderIsUSCIRegex', 'senderIsCRNTax',
  'senderIsCRNRegex',
  'receiverAddAddress', 'receiverBusinessContact', 'receiverDefaultAdd', 'receiverImport', 'receiverResAdd',
  'receiverIsVatTaxID', 'receiverIsTaxDocType', 'receiverIsTaxDocTypeRegex', 'receiverIsUSCITax', 'receiverIsUSCIRegex',
  'receiverIsCRNTax', 'receiverIsCRNRegex',
];

/** The form in which the backend books a pickup for one shipment: all that is known of the shipment, with the pickup in it. */
export function shipmentPickupRequest(
  shipment: Partial<ShipmentCreation>,
  pickup: SchedulePickup,
  user: { userId?: string; senderCtryNm: string; receiverCtryNm: string },
): object {
  const take = (fields: Fields, value: (given: unknown) => unknown) =>
    Object.fromEntries(fields.map((name) => [name, value(shipment[name])]));
  return {
    ...take(TEXTS, (text) => text || ''),
    ...take(AMOUNTS, (amount) => amount || '0'),
    ...take(LISTS, (list) => list || []),
    ...take(FLAGS, toIndicator),
    ...walkInFromMexico(shipment),
    totalLineItem: shipment.totalLineItem || '1',
    receiverAddID: shipment.receiverAddID || 'N',
    senderAddID: shipment.senderAddID || 'N',
    invoiceAdditionalCharges: shipment.invoiceAdditionalCharges || null,
    invoiceAttachments: shipment.invoiceAttachments || null,
    totalDimensionalWeight: shipment.totalDimensionalWeight?.toUpperCase() || '',
    weightUOM: shipment.weightUOM?.toUpperCase() || '',
    shipmentSpecialServicesCharges: '0',
    schedulePickupData: pickup,
    shipmentId: pickup.shipmentId || '',
    timezoneOffset: pickup.timezoneOffset || '',
    userConsentAgreement: pickup.userConsentAgreement || null,
    userId: user.userId || '',
    senderCtryNm: user.senderCtryNm,
    receiverCtryNm: user.receiverCtryNm,
  };
}

/** Only for these does the backend want to know whether they cross a border, and between which service points they go. */
function walkInFromMexico(shipment: Partial<ShipmentCreation>): Partial<ShipmentCreation> {
  const isMeant = shipment.type === 'WalkFlow' && shipment.senderCtryCd === 'MX';
  const { isShipmentDomestic, isShipmentExport, isShipmentImport, senderServicepointDetails, receiverServicepointDetails } = isMeant
    ? shipment
    : {};
  return {
    isShipmentDomestic: toIndicator(isShipmentDomestic),
    isShipmentExport: toIndicator(isShipmentExport),
    isShipmentImport: toIndicator(isShipmentImport),
    senderServicepointDetails: senderServicepointDetails || '',
    receiverServicepointDetails: receiverServicepointDetails || '',
  };
}
