import { NO_SECOND_PHONE, SECOND_PHONE, TAX_INDICATORS, TAX_TEXTS } from '@app/core/records/contact-details';
import { Indicator } from '@app/core/records/indicator';
import { PartyAddress } from '@app/core/records/party-address';
import { LocObj, RatesData } from '@app/core/records/rates';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { flags, indicators, texts } from './fields';

const INVOICE_CATEGORIES: Partial<Record<string, string>> = { C: 'commercial', P: 'proforma' };

/** What the first step has found out, as all steps after the choice of a product read it. */
export function ratesDataOf(details: ShipmentDetailsData): RatesData {
  const request = details.ratesDTO;
  const isInsured = request.isShipmentIns === 'Y';
  return {
    ...texts(request, 'shippingDate', 'timezoneOffset', 'rdTm', 'bkgDtm', 'currencyCode', 'declaredCurrency', 'dimensionWeight'),
    packages: request.packages,
    weightDecimalPlace: request.weightDecimalPlace || 2,
    declaredValue: request.declaredValue || 0,
    insuredValue: (isInsured && request.insuredValue) || '',
    ...indicators(request, 'dutiable', 'isShipmentIns', 'shipmentCreation', 'isShipmentDomestic', 'isShipmentExport', 'isShipmentImport'),
    ...flags(request, 'isExtendedLiabilitySrv', 'isResidentialSrv'),

    shipmentType: request.shipmentType || '',
    shipmentCategory: request.shipmentCategory || '',
    shipmentAccountType: request.shipmentAccountType || '',
    ...flags(details, 'shipmentOnline', 'shipmentDropOff'),
    isSchedulepickup: !details.shipmentDropOff,
    isServicePoint: details.shipmentDropOff,
    pickupADTSettings: details.pickupADTSettings ?? null,

    ...parties(details),
    ...contents(details),
    ...payment(details),
  };
}

function parties(details: ShipmentDetailsData) {
  const { ratesDTO: request, originAddress: sender, destinationAddress: receiver } = details;
  return {
    fromLocObj: {
      ...partyOf(sender, request.fromLocObj, details.isAddTypeOrigin),
      ...NO_SECOND_PHONE, // only the receiver's is sent
      unSanctionedClosed: true,
    },
    ...indicators(details, 'isAddAddressOrigin', 'isAddTypeOrigin', 'isDefaultOrigin'),
    ...indicators(details, 'originMandatoryVatTaxDocType', 'originMandatoryUSCITax', 'originMandatoryCRNTax'),
    brevantAlertDataFrom: details.originbrevantAlertData ?? [],
    vatTaxIDChecked: details.vatTaxIDChecked ?? '',
    senderTaxId: request.senderTaxId ?? '',

    toLocObj: partyOf(receiver, request.toLocObj, details.isAddTypeDestination),
    ...indicators(details, 'isAddAddressDestination', 'isAddTypeDestination', 'isDefaultDestination', 'indemnityLetterPrinting'),
    ...indicators(details, 'destinationMandatoryVatTaxDocType', 'destinationMandatoryUSCITax', 'destinationMandatoryCRNTax'),
    brevantAlertDataTo: details.destinationBrevantAlertData ?? [],

    ...texts(details, 'isAddIDOrigin', 'isAddIDDestination'),
    intraEUCountriesSelected: !!details.intraEUCountriesSelected,
  } satisfies Partial<RatesData>;
}

function partyOf(address: SchedulePickup, place: LocObj, addType?: Indicator): PartyAddress {
  return {
    ...texts(address, 'name', 'nickName', 'companyNm', 'relationshipType', 'email', 'phoneType', 'extension', ...SECOND_PHONE),
    mobileNo: address.phoneNo ?? '',
    mobileIDDCtryCd: address.phoneNoCtryCd ?? '',
    extNo: address.extension ?? '',

    ...texts(address, 'addLn1', 'addLn2', 'addLn3', 'postCd', 'ctyNm', 'ctryDivNm', 'ctryDivCd', 'ctryCd', 'srvaCd', 'facCd'),
    sbNm: address.suburb,
    ctryNm: place.ctryNm,
    addType: addType || 'N',
    svpDetails: address.svpDetails || '',
    ...indicators(address, 'showState', 'businessContact', 'exportImport'),
    unSanctionedClosed: !!address.unSanctionedClosed,

    ...texts(address, ...TAX_TEXTS),
    ...indicators(address, ...TAX_INDICATORS),
  };
}

function contents(details: ShipmentDetailsData) {
  const invoiceType = details.shipmentPurposeInvoiceType;
  return {
    selectedPackageType: details.selectedPackageType,
    ...texts(details, 'shipmentPurpose', 'shipmentReference'),
    documentDescription: details.itemDescription ?? '',
    addDocumentDescription: details.addItemDescription ?? '',
    summarizeShipmentContent: details.summShipContent ?? '',
    reaForTrCd: details.shipmentPurposeExportType ?? '',
    reaForTrDsc: details.shipmentPurposeReaForTrDsc ?? '',
    trdTranscType: details.shipmentPurposeTrdTranscType ?? '',
    purposeForPrint: details.shipmentPurposeForPrint ?? '',
    invoiceCategory: INVOICE_CATEGORIES[invoiceType ?? ''] ?? invoiceType,
  } satisfies Partial<RatesData>;
}

function payment(details: ShipmentDetailsData) {
  const request = details.ratesDTO;
  return {
    ...texts(request, 'customerAccNo', 'thirdPartyTransportAccNo', 'pyAccntCtryCd', 'dtAccntCtryCd'),
    ...flags(request, 'otherAccountPayment', 'isThirdPartyTransportSrv', 'isThirdPartySrv'),
    otherPaymentAccountType: request.otherPaymentAccountType || null,
    isTREVIKSrv: !!request.isDutyTaxesSrv,
    dutyTaxesAcc: (request.isThirdPartySrv ? details.thirdPartyAccNo : details.dutiesTaxes) ?? '',

    ...texts(details, 'transportationChargesAccForPayment', 'pyAccountType', 'thirdPartyAccNo', 'dtAccountType'),
    ...texts(details, 'termsOfTrade', 'termsOfTradeCd', 'spAccountNo', 'spAccountType', 'spAccntCtryCd', 'promocode'),
    ...flags(details, 'isTransportationSrv', 'isReceiverPaySrv', 'isPaymentBlockCountry'),
    ...indicators(details, 'isPromocodeValid'),
    paymentOthersList: details.paymentOthersList ?? [],
    paymentOthersCategoryList: details.paymentOthersCategoryList ?? [],
    shipFromBlockCountriesList: details.shipFromBlockCountriesList ?? [],
  } satisfies Partial<RatesData>;
}
