/*
 * Checks the body that createShipmentRequest builds against expected records written out here. The
 * fixtures fill most members with texts such as "rates.bkgDtm", so an expected value names the
 * member it has to come from. request() lays the changes of a case over the fixtures, runs
 * finalParts and then createShipmentRequest with one context, and passes the result through JSON.
 * DOCUMENT is what comes out without changes, and most expectations spread it and state only the
 * differences. A key added to the basic request must therefore be added to DOCUMENT and to the
 * count of its keys.
 */
import { SHIPMENTCREATE_DEFAULT_REDIRECTURL } from '@app/core/constants/web-addresses';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { Country } from '@app/core/records/country';
import { newDeclarationData } from '@app/core/records/declaration';
import { PartyAddress } from '@app/core/records/party-address';
import { newPaymentAddress } from '@app/core/records/payment-address';
import { RateOption, RatesData, ShipmentCharge } from '@app/core/records/rates';
import { newSchedulePickup } from '@app/core/records/schedule-pickup';
import { newShipmentInvoice, ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { ConfirmedShipment, RequestContext } from './confirmed-shipment';
import { createShipmentRequest } from './create-shipment-request';
import { finalParts } from './final-parts';

/** Every member holds its own name after the prefix, so that the request shows where each value came from. */
const named = <T>(prefix: string, members: string) => Object.fromEntries(words(members).map((name) => [name, `${prefix}.${name}`])) as T;
/**
 * Trimming comes first, because a line break at the start or end of a list would otherwise give an
 * empty name and so a key "".
 */
const words = (text: string) => text.trim().split(/\s+/);
const each = (keys: string, value: unknown) => Object.fromEntries(words(keys).map((key) => [key, value]));

/**
 * A sender's value that lands in a receiver's key shows at once, as "from.postCd" instead of
 * "to.postCd". ctryCd and showState are not in the list: RATES adds them with real values, since
 * the country is looked up by its code and showState has to come out as "Y" or "N".
 */
const address = (side: string) =>
  named<PartyAddress>(
    side,
    `name nickName companyNm email addLn1 addLn2 addLn3 sbNm ctyNm postCd ctryDivNm ctryDivCd ctryNm mobileNo mobileIDDCtryCd extNo
    addType exportImport phoneType extension phoneNoOther phoneNoOtherCtryCd phoneNoOtherExtension phoneNoOtherType businessContact taxID
    isVatTaxID isTaxDocType taxDocTypeCode taxDocNumber taxDocIsRegex isUSCITax USCINumber USCICode USCIIsRegex isCRNTax CRNNumber CRNCode
    CRNIsRegex EORINumber svpDetails`,
  );

/**
 * Members that are calculated with, compared or reformatted get real values after the named ones.
 * The second package has a name but no code and no count, and must come out with an empty
 * packageTyCd and 1 piece. The total weight is 2 × 1.51 + 1 × 2.00 = 5.02, because 1.505 is
 * rounded before it is multiplied; unrounded it would be 5.01. The commas in declaredValue and
 * insuredValue must be gone in the request.
 */
const RATES: RatesData = {
  ...named<RatesData>(
    'rates',
    `shipmentReference bkgDtm rdTm declaredCurrency currencyCode documentDescription addDocumentDescription dtAccntCtryCd dtAccountType
    dutyTaxesAcc indemnityLetterPrinting invoiceCategory selectedPackageType shipmentPurpose pyAccntCtryCd pyAccountType reaForTrCd
    reaForTrDsc isAddAddressDestination isAddIDDestination isDefaultDestination destinationMandatoryVatTaxDocType isAddAddressOrigin
    isAddIDOrigin isDefaultOrigin originMandatoryVatTaxDocType spAccountNo spAccntCtryCd spAccountType summarizeShipmentContent termsOfTrade
    termsOfTradeCd transportationChargesAccForPayment trdTranscType purposeForPrint code cardDescription paymentMethod paymentProductId
    otherPaymentAccountType thirdPartyTransportAccNo promocode vatTaxIDChecked timezoneOffset shipmentAccountType tokenization`,
  ),
  fromLocObj: { ...address('from'), ctryCd: 'GB', showState: 'Y' },
  toLocObj: { ...address('to'), ctryCd: 'XX' },
  shippingDate: '28/02/2025',
  packages: [
    { packageTyCd: 'BOX', pieces: '2', weight: '1.505', length: '30', dimensionWeight: 'KG', dimensionOthers: 'CM' },
    { packageType: 'Tube', weight: '2', dimensionWeight: 'KG', dimensionOthers: 'CM' },
  ],
  dimensionWeight: 'Kg',
  dutiable: 'N',
  declaredValue: '1,200.5',
  insuredValue: '1,234,567',
  isShipmentIns: 'Y',
  isPromocodeValid: 'Y',
  isShipmentExport: 'Y',
  isTREVIKSrv: true,
  shipmentOnline: true,
  isSchedulepickup: true,
};

/**
 * TRANSPORT makes the base charges, FF the fuel charges and II the other charges, while AA is
 * filed under the optional services and stays out of those three sums. Unknown is missing from the
 * expected details altogether. Without Unknown and VAT the prices add up to 1040.005 + 9.92 + 0 +
 * 12 + 30 - 4 = 1087.925, which is the amount of PRODUCT.
 */
const LINES: ShipmentCharge[] = [
  {
    name: 'TRANSPORT',
    price: '1,040.005',
    netPrice: '859.5',
    tax: '180.5',
    taxRate: '21',
    taxLevel: '1',
    billableWeight: '5.5',
    code: 'P',
  },
  { name: 'Fuel', price: '9.920', serviceChrgCd: 'SCH', code: 'FF', localCode: 'FF' },
  { name: 'Security', price: '0.000', serviceChrgCd: 'SCH', code: 'SC' },
  { name: 'Insurance', price: '12', serviceChrgCd: 'XCH', code: 'II' },
  { name: 'Saturday', price: '30', code: 'AA', serviceChrgCd: 'XCH' },
  { name: 'discount', price: '-4' },
  { name: 'Unknown', price: '1' },
  { name: 'VAT', price: '180.5' },
];

/**
 * chargeableWeight is absent and must come out as "0.000", since a missing number is written as
 * zero. Of the indicators only hideTariff is set, so isPLT, hidePickup and hideTransittime are
 * expected as "N".
 */
const PRODUCT: RateOption = {
  ...named<RateOption>(
    'product',
    `name currency productCode productLocalCode eddDate eddTime latestBooking quotedDlvdtm quotedDlvdtmOffSet quotedDlvdtmTycd senderSrvaCd
    senderFcCd senderFcId receiverSrvaCd receiverFcCd receiverFcId ratesAccountTypeADT`,
  ),
  amount: '1087.925',
  volumetricWeight: '1.2',
  hideTariff: 'Y',
  deliveryOptionDetailsNew: LINES,
};

const file = (documentType: string) => ({ fileName: `${documentType}.png`, attachment: 'AAAA', mimeType: 'image/png', documentType });

/**
 * Filled even though RATES is not dutiable, so that the basic case can show that none of it is
 * sent then. The first uploaded file has no attachmentId and the second has "7", which covers the
 * fallback to an empty text next to a real id.
 */
const INVOICE: ShipmentInvoice = {
  ...newShipmentInvoice(),
  ...named<object>(
    'invoice',
    `invoiceNo remarks sumShipContents taxNumber taxNumberCd taxNumberCtryCd taxNumberRegisTypeCd senderUKIMSNumber senderUKIMSTypeCd
    receiverUKIMSNumber receiverUKIMSTypeCd`,
  ),
  totalInvoiceValue: '1,200.5',
  totalLineItem: 1,
  shipItemTotalUnits: '1,000',
  shipItemTotalNetWeight: '1.80',
  shipItemTotalGrossWeight: '2.00',
  shipmentItems: [
    {
      itemNo: 1,
      description: 'Books',
      commCode: '4901',
      qty: '1000',
      netWeight: '1.8',
      unitAmt: '1.2005',
      orgnCtryCd: 'GB',
      uomForPrint: 'PCS',
    },
  ],
  uploadedInvoices: [{ fileDetails: file('INV') }],
  uploadedAddInvoices: [{ attachmentId: '7', fileDetails: file('CUS') }],
  uploadedDigitalSignature: [{ fileDetails: { ...file('signature'), name: 'Ann', title: 'Owner' } }],
  uploadedCompanyLogo: [{ fileDetails: file('logo') }],
};

const PICKUP = newSchedulePickup({ puDate: '2025-02-28' });

/**
 * Omit is needed here: intersected with the full types, rates and invoice would still demand all
 * their members, and a case could not change just one.
 */
type Changes = Partial<Omit<ConfirmedShipment, 'rates' | 'invoice'>> & { rates?: Partial<RatesData>; invoice?: Partial<ShipmentInvoice> };

/** The request as it travels. */
function request({ rates, invoice, ...changes }: Changes = {}, settings: Partial<GeneralSettings> = {}): Record<string, unknown> {
  // The rest in changes no longer holds rates and invoice; if it did, a partial record would
  // replace the merged one. The two counts of decimals differ so that a mix-up shows: the declared
  // value must be "1200.500" and the price "1087.93".
  const shipment: ConfirmedShipment = {
    rates: { ...RATES, ...rates },
    invoice: { ...INVOICE, ...invoice },
    product: PRODUCT,
    pickup: PICKUP,
    currencyDecimal: 3,
    ratesCurrencyDecimal: 2,
    lineNames: { transportationLabel: 'Transport', VATLabel: 'VAT', discountLabel: 'Discount' },
    ...changes,
  };
  // Months count from zero, so this is 27 February 2025, 09:05:07 local time, a day before the
  // shipping date. The expected time leaves the GMT offset open, because it depends on the time
  // zone of the machine.
  const context: RequestContext = {
    now: new Date(2025, 1, 27, 9, 5, 7),
    user: { userId: 'u1', userFirstName: 'Ann', userLastName: 'Peeters', userCountryCd: 'GB', userLanguageCode: 'EN', keepLoggedIn: true },
    settings: { ...new GeneralSettings(), shipmentCreationPaymentProvider: 'WL', ipAddress: '192.0.2.1', ...settings },
    isCommaSeparator: true,
    // Only GB is known. The sender's country name and the unit "mi" come from this record, while
    // the receiver's "XX" finds nothing and keeps its own "to.ctryNm".
    countryOf: (code) => (code === 'GB' ? ({ CtryNm: 'UNITED KINGDOM', DstnUom: 'FT' } as Country) : undefined),
  };
  // Both functions get the same shipment and context, as they must. JSON drops keys whose value is
  // undefined and turns NaN into null, so the cases compare what would be sent and not what is in
  // memory.
  return JSON.parse(JSON.stringify(createShipmentRequest(shipment, finalParts(shipment, context), context)));
}

/**
 * An expected cost line has a fixed set of keys, with an empty text for what is absent and the
 * number 0 for taxLevel. A zero price counts as absent too: Security comes in with "0.000" and
 * goes out with an empty price.
 */
const line = (values: Partial<ShipmentCharge>) => ({
  ...each('category name price tax billableWeight currency serviceChrgCd code localCode desc type netPrice taxRate', ''),
  taxLevel: 0,
  ...values,
});

// prettier-ignore
const DOCUMENT = {
  type: 'ClickFlow', referenceNo: '', additionalReferenceInfo: 'rates.shipmentReference', purpose: 'rates.shipmentPurpose',
  packageCategory: 'rates.selectedPackageType', declaredValueCurrency: 'rates.declaredCurrency',
  ...named<object>('rates', `bkgDtm rdTm documentDescription addDocumentDescription dtAccntCtryCd dtAccountType dutyTaxesAcc
    indemnityLetterPrinting invoiceCategory pyAccntCtryCd pyAccountType reaForTrCd reaForTrDsc spAccntCtryCd spAccountType termsOfTrade
    termsOfTradeCd trdTranscType purposeForPrint code cardDescription paymentMethod paymentProductId otherPaymentAccountType
    thirdPartyTransportAccNo promocode vatTaxIDChecked timezoneOffset shipmentAccountType tokenization`),

  ...named<object>('product', `productCode productLocalCode eddDate eddTime quotedDlvdtm quotedDlvdtmOffSet quotedDlvdtmTycd senderSrvaCd
    senderFcCd senderFcId receiverSrvaCd receiverFcCd receiverFcId`),
  productName: 'product.name', productCurrency: 'product.currency', productLatestBooktime: 'product.latestBooking',
  productPrice: '1087.93', productPriceDecimal: '2', baseCharges: '1040.01', fuelCharges: '9.92', othercharges: '12.00',
  shipmentSpecialServicesCharges: '0',
  productPriceDetails: [
    line({ category: 'product', name: 'TRANSPORT', price: '1040.01', netPrice: '859.50', tax: '180.50', taxRate: '21.00', taxLevel: 1,
      billableWeight: '5.50', code: 'P' }),
    line({ category: 'bundledService', name: 'Fuel', price: '9.92', serviceChrgCd: 'SCH', code: 'FF', localCode: 'FF' }),
    line({ category: 'bundledService', name: 'Security', serviceChrgCd: 'SCH', code: 'SC' }),
    line({ category: 'bundledService', name: 'Insurance', price: '12.00', serviceChrgCd: 'XCH', code: 'II' }),
    line({ category: 'optionalServices', name: 'Saturday', price: '30.00', serviceChrgCd: 'XCH', code: 'AA' }),
    line({ category: 'discountApplied', name: 'discount', price: '-4.00' }),
    line({ category: 'tax', name: 'VAT', price: '180.50' }),
  ],
  rv9ServiceCharges: [
    line({ name: 'Insurance', price: '12.00', serviceChrgCd: 'XCH', code: 'II' }),
    line({ name: 'Saturday', price: '30.00', serviceChrgCd: 'XCH', code: 'AA', localCode: 'AA' }),
  ],

  packageDetails: [
    { packageType: 'BOX', packageTyCd: 'BOX', length: '30.00', width: '0.00', height: '0.00', weight: '1.51', dimensionWeight: 'KG',
      dimensionOthers: 'CM', boxImage: '', pieces: '2' },
    { packageType: 'Tube', packageTyCd: '', length: '0.00', width: '0.00', height: '0.00', weight: '2.00', dimensionWeight: 'KG',
      dimensionOthers: 'CM', boxImage: '', pieces: '1' },
  ],
  totalPackages: '2', totalPackagePieces: '3', totalShipmentWeight: '5.02', chargeableWeight: '0.000', volumetricWeight: '1.20',
  totalDimensionalWeight: 'KG', weightUOM: 'kg', distanceUOM: 'mi', declaredValue: '1200.500', insuredValue: '1234567.000',

  sender: 'from.name', senderNickName: 'from.nickName', senderCompany: 'from.companyNm', senderEmail: 'from.email',
  senderAddress1: 'from.addLn1', senderAddress2: 'from.addLn2', senderAddress3: 'from.addLn3', senderSbNm: 'from.sbNm',
  senderCtyNm: 'from.ctyNm', senderZip: 'from.postCd', senderProvince: 'from.ctryDivNm', senderStNm: 'from.ctryDivNm',
  senderStateCd: 'from.ctryDivCd', senderCtryCd: 'GB', senderCtryNm: 'UNITED KINGDOM', senderResAdd: 'from.addType',
  senderMobilePhoneNo: 'from.mobileNo', senderMobileIDDCtryCd: 'from.mobileIDDCtryCd', senderBusinessContact: 'from.businessContact',
  senderExport: 'from.exportImport', senderEORINumber: 'from.EORINumber', senderTaxId: 'from.taxID', senderIsVatTaxID: 'from.isVatTaxID',
  senderIsTaxDocType: 'from.isTaxDocType', senderIsTaxDocTypeRegex: 'from.taxDocIsRegex', senderTaxDocType: 'from.taxDocNumber',
  senderTaxDocTypeCd: 'from.taxDocTypeCode', senderIsUSCITax: 'from.isUSCITax', senderIsUSCIRegex: 'from.USCIIsRegex',
  senderUSCICode: 'from.USCICode', senderUSCITaxId: 'from.USCINumber', senderIsCRNTax: 'from.isCRNTax', senderIsCRNRegex: 'from.CRNIsRegex',
  senderCRNCode: 'from.CRNCode', senderCRNTaxId: 'from.CRNNumber', senderCurrency: 'rates.currencyCode',
  senderAddAddress: 'rates.isAddAddressOrigin', senderAddID: 'rates.isAddIDOrigin', senderDefaultAdd: 'rates.isDefaultOrigin',
  senderMandatoryVatTaxDocType: 'rates.originMandatoryVatTaxDocType', senderServicepointDetails: null,

  receiver: 'to.name', receiverNickName: 'to.nickName', receiverCompany: 'to.companyNm', receiverEmail: 'to.email',
  receiverAddress1: 'to.addLn1', receiverAddress2: 'to.addLn2', receiverAddress3: 'to.addLn3', receiverSbNm: 'to.sbNm',
  receiverCtyNm: 'to.ctyNm', receiverZip: 'to.postCd', receiverProvince: 'to.ctryDivNm', receiverStNm: 'to.ctryDivNm',
  receiverStateCd: 'to.ctryDivCd', receiverCtryCd: 'XX', receiverCtryNm: 'to.ctryNm', receiverResAdd: 'to.addType',
  receiverMobilePhoneNo: 'to.mobileNo', receiverMobileIDDCtryCd: 'to.mobileIDDCtryCd', receiverMobilePhoneNoExt: 'to.extension',
  receiverMobilePhoneNoTyp: 'to.phoneType', receiverPhoneType: 'to.phoneType', receiverExtensionNo: 'to.extNo',
  receiverPhoneNo: 'to.phoneNoOther', receiverPhoneNoExt: 'to.phoneNoOtherExtension', receiverPhoneNoTyp: 'to.phoneNoOtherType',
  receiverPhoneNoIDDCtryCd: 'to.phoneNoOtherCtryCd', receiverBusinessContact: 'to.businessContact', receiverImport: 'to.exportImport',
  receiverEORINumber: 'to.EORINumber', receiverTaxId: 'to.taxID', receiverIsVatTaxID: 'to.isVatTaxID',
  receiverIsTaxDocType: 'to.isTaxDocType', receiverIsTaxDocTypeRegex: 'to.taxDocIsRegex', receiverTaxDocType: 'to.taxDocNumber',
  receiverTaxDocTypeCd: 'to.taxDocTypeCode', receiverIsUSCITax: 'to.isUSCITax', receiverIsUSCIRegex: 'to.USCIIsRegex',
  receiverUSCICode: 'to.USCICode', receiverUSCITaxId: 'to.USCINumber', receiverIsCRNTax: 'to.isCRNTax', receiverIsCRNRegex: 'to.CRNIsRegex',
  receiverCRNCode: 'to.CRNCode', receiverCRNTaxId: 'to.CRNNumber', receiverAddAddress: 'rates.isAddAddressDestination',
  receiverAddID: 'rates.isAddIDDestination', receiverDefaultAdd: 'rates.isDefaultDestination',
  receiverMandatoryVatTaxDocType: 'rates.destinationMandatoryVatTaxDocType', receiverServicepointDetails: null,

  paymentType: 'shipmentAccount', shipmentAccntNo: 'rates.spAccountNo', transportationChargesAcc: 'rates.transportationChargesAccForPayment',
  billingAddress: {}, locale: 'en_GB', customerIpAddress: '192.0.2.1', returnUrl: SHIPMENTCREATE_DEFAULT_REDIRECTURL,
  shippingAddress: each(`addLn1 addLn2 addLn3 city companyNm countryCode countryNm houseNumber name province state street suburb zip email
    phoneNo phoneExt phoneType`, ''),

  shippingDate: '2025-02-28', shipmentCreatedDate: '2025-02-28', dropOffDate: '2025-03-05', schedulePickupData: PICKUP,
  invoiceUploadDate: '2025-02-27T09:05:07', vatInvoiceDate: '2025-02-27', shipmentManifestationDate: '27 Feb 2025',
  shipmentManifestationTime: expect.stringMatching(/^09:05:07 GMT[+-]\d{4} $/),
  userId: 'u1', surname: 'Ann', lastname: 'Peeters', userLngCd: 'EN', countryCd: 'GB',
  summaryShipContent: 'rates.summarizeShipmentContent', totalLineItem: '1',

  ...each('isDutyTaxesSrv isSchedulePickup isShipmentIns senderShowState hideTariff unitCommaSeparator isRatesV7 isPromocode isPromocodeValid', 'Y'),
  ...each(`dutiable isExtendedLiabilitySrv isPLT isReceiverPaySrv isThirdPartySrv isTransportationSrv labelLess showResultPage
    recurringAllowed saveCreditCardData otherAccountPayment isThirdPartyTransportSrv receiverShowState hidePickup hideTransittime
    isShipmentDomestic isShipmentExport isShipmentImport`, 'N'),
  ...each(`commodityTotalGrossWeight commodityTotalNetWeight commodityTotalQty invoiceNo invoiceType invoiceValue sendCusInvElectronically
    taxNumber taxNumberCd taxNumberCtryCd taxNumberRegisTypeCd totalInvoiceValue totalProductTax eur1Declaration citiesDeclaration
    naftaDeclaration isCertificateOfOrigin paymentProvider`, ''),
  ...each('comodityDetails invoiceAdditionalCharges userAttachments mrnDetails shipmentAttachments', []),
};

/**
 * What an invoice of either kind changes. The summary of the contents now comes from the invoice
 * instead of the rates, and remarks is a key that DOCUMENT doesn't have at all, so without an
 * invoice it must be left out and not sent empty.
 */
const WITH_INVOICE = {
  ...DOCUMENT,
  ...named<object>('invoice', 'invoiceNo remarks taxNumber taxNumberCd taxNumberCtryCd taxNumberRegisTypeCd'),
  ...{ dutiable: 'Y', invoiceValue: '0', totalInvoiceValue: '1200.500', sendCusInvElectronically: 'N' },
  summaryShipContent: 'invoice.sumShipContents',
};
/**
 * Kept apart from WITH_INVOICE because the created invoice sends these four keys, while the update
 * with a reference number must not have them, not even empty.
 */
const UKIMS = named<object>('invoice', 'senderUKIMSNumber senderUKIMSTypeCd receiverUKIMSNumber receiverUKIMSTypeCd');

describe('the request that creates a shipment', () => {
  // There are two ways to have no invoice: goods that are not dutiable, and a skipped invoice
  // step. In both, getInvoiceType returns an empty text before it looks at createInvoice.
  it('has 233 keys without an invoice, whatever the invoice record holds', () => {
    // The count guards the expectation itself: DOCUMENT is put together from spreads, where a key
    // written twice silently replaces the first one.
    expect(Object.keys(DOCUMENT)).toHaveLength(233);
    expect(request({ invoice: { createInvoice: true } })).toEqual(DOCUMENT);
    expect(request({ rates: { dutiable: 'Y' }, isSkip: true })).toEqual({ ...DOCUMENT, dutiable: 'Y' });
  });

  it('carries the items of a created invoice, and no pictures when it goes on paper', () => {
    // The setting gives the weights of an item one decimal: "1.8" stays, and the absent gross
    // weight becomes "0.0". It leaves the totals at "1.80" and "2.00", and the amounts follow the
    // declared value's currency, so 1.2005 with 3 decimals is "1.201".
    const sent = request({ rates: { dutiable: 'Y' }, invoice: { createInvoice: true } }, { lineItemWeightNumDec: 'number^4|decimal^1' });

    // What is absent counts as well: itemNo is not sent, and userAttachments and
    // shipmentAttachments stay empty although INVOICE has files for both.
    expect(sent).toEqual({
      ...WITH_INVOICE,
      ...UKIMS,
      ...{ invoiceType: 'M', commodityTotalQty: '1000', commodityTotalNetWeight: '1.80', commodityTotalGrossWeight: '2.00' },
      comodityDetails: [
        {
          ...{ description: 'Books', commCode: '4901', obCommCd: '4901', hrmnCmdtCd: '', orgnCtryCd: 'GB', originCtryNm: 'UNITED KINGDOM' },
          ...{ qty: '1000', units: '', unitsCd: '', uomForPrint: 'PCS', netWeight: '1.8', grossWeight: '0.0' },
          ...{ unitAmt: '1.201', totalUnitAmt: '0.000' },
        },
      ],
    });
  });

  it('carries the signature and the logo of an electronic invoice', () => {
    const sent = request({ rates: { dutiable: 'Y' }, invoice: { createInvoice: true, usingDigitalInvoice: true } });

    const picture = (type: string) => ({ fileName: `${type}.png`, attachment: 'AAAA', mimeType: 'image/png', type });
    // Signatures stand before logos, and the name and title are expected with the signature.
    // toMatchObject looks at this one key and ignores the rest of the request.
    expect(sent).toMatchObject({ userAttachments: [{ ...picture('signature'), name: 'Ann', title: 'Owner' }, picture('logo')] });
  });

  it('carries the files of an own invoice, and for the update of a Mexican walk-in shipment no UKIMS numbers and no services', () => {
    // With isSchedulepickup off and isServicePoint on this is a drop-off, so the PICKUP that is
    // still in the shipment must go out as an empty record.
    const rates = {
      dutiable: 'Y',
      shipmentOnline: false,
      isSchedulepickup: false,
      isServicePoint: true,
      otherAccountPayment: true,
    } as const;

    // isShipmentExport is "Y" here only because isMXWalkFlow is set; the same value in RATES gives
    // "N" in the basic case. No billing address was given, so the record of newPaymentAddress() is
    // expected, and not the {} of a payment by account.
    expect(request({ rates, invoice: { referenceNumber: '735' }, isMXWalkFlow: true })).toEqual({
      ...WITH_INVOICE,
      ...{ type: 'WalkFlow', referenceNo: '735', invoiceType: 'O', measTypeCd: '', purposeForPrint: '', rv9ServiceCharges: [] },
      ...{ isSchedulePickup: 'N', schedulePickupData: {}, isShipmentExport: 'Y' },
      ...{ senderServicepointDetails: 'from.svpDetails', receiverServicepointDetails: 'to.svpDetails' },
      ...{ paymentType: 'shipmentCreditCard', otherAccountPayment: 'Y', paymentProvider: 'WL', billingAddress: newPaymentAddress() },
      ...{ shipmentAccntNo: '', transportationChargesAcc: '' },
      shipmentAttachments: [
        { attachmentId: '', fileDetails: file('INV') },
        { attachmentId: '7', fileDetails: file('CUS') },
      ],
    });
  });

  it('leaves the choice of a method to a provider that has its own', () => {
    const billingAddress = newPaymentAddress({ name: 'Ann' });

    // With "IP", showResultPage, recurringAllowed and saveCreditCardData are empty instead of "N",
    // so the question is left open rather than answered with no. An online card payment also puts
    // the product's ratesAccountTypeADT in both account keys, where the walk-in card payment
    // leaves them empty.
    expect(request({ rates: { otherAccountPayment: true }, billingAddress }, { shipmentCreationPaymentProvider: 'IP' })).toEqual({
      ...DOCUMENT,
      ...{ paymentType: 'shipmentCreditCard', otherAccountPayment: 'Y', paymentProvider: 'IP', billingAddress },
      ...each('shipmentAccntNo transportationChargesAcc', 'product.ratesAccountTypeADT'),
      ...each('returnUrl locale paymentProductId paymentMethod code cardDescription', ''),
      ...each('showResultPage tokenization recurringAllowed saveCreditCardData', ''),
    });
  });

  it('writes no decimals for a currency without any, and answers only the declarations that were offered', () => {
    const MRNData = [{ MRNItemNo: 1, MRNNo: '26BE1', customProcessType: 'Export', customProcessCode: '1000' }];
    // The three declarations give the three answers: EUR1 is offered and ticked, so "Y"; CITIES is
    // offered but not ticked, so "N"; NAFTA is ticked but not offered, so empty.
    const declarations = { ...newDeclarationData(), isEUR1: true, checkEUR1: true, isCITIES: true, checkNAFTA: true, MRNData };

    // Without decimals 1087.925 is "1088" and 1040.005 is "1040", while productPriceDecimal falls
    // back from 0 to "2".
    expect(request({ ratesCurrencyDecimal: 0, declarations })).toMatchObject({
      ...{ productPrice: '1088', baseCharges: '1040', productPriceDecimal: '2' },
      ...{ eur1Declaration: 'Y', citiesDeclaration: 'N', naftaDeclaration: '' },
      mrnDetails: [{ mrnItemNo: '1', mrnNumber: '26BE1', customProcess: 'Export', customProcessCd: '1000' }],
    });
  });

  // The duty services depend on these two numbers being equal. The case with nothing chosen has
  // isTREVIKSrv on as well, but no customerAccNo, and books nothing.
  const OWN_ACCOUNT = { customerAccNo: '950000001', transportationChargesAccForPayment: '950000001' };

  // A case states only what differs from RATES, where isTREVIKSrv is on. The third party at home
  // has the country "gb" in small letters, so the comparison must ignore case; abroad it is the
  // text "rates.spAccntCtryCd", which matches no country.
  it.each<[string, Changes, string[]]>([
    ['nothing chosen', {}, []],
    ['a QR code and a digital invoice', { getQR: true, invoice: { usingDigitalInvoice: true } }, ['TEC/PT', 'XCH/WY', 'TEC/PZ']],
    ['duties left to the receiver', { rates: { ...OWN_ACCOUNT, isReceiverPaySrv: true, isTREVIKSrv: false } }, ['TEC/DS']],
    ['duties on the own account', { rates: OWN_ACCOUNT }, ['XCH/DD']],
    [
      'duties on a third party at home',
      { rates: { ...OWN_ACCOUNT, isTREVIKSrv: false, isThirdPartySrv: true, spAccntCtryCd: 'gb' } },
      ['XCH/DD'],
    ],
    ['duties on a third party abroad', { rates: { ...OWN_ACCOUNT, isTREVIKSrv: false, isThirdPartySrv: true } }, []],
    ['a home address', { rates: { isResidentialSrv: true } }, ['XCH/TK']],
  ])('books the services for %s', (_, changes, services) => {
    // These three cost lines are on offer in all the cases, so DD and TK must be booked only when
    // the rates ask for them. PT, WY, PZ and DS have no cost line here and must be booked all the
    // same.
    const product = { ...PRODUCT, deliveryOptionDetailsNew: ['DD', 'TK', 'DU'].map((code) => ({ name: code, code })) };

    const booked = request({ product, ...changes })['rv9ServiceCharges'] as ShipmentCharge[];

    // Joined into texts such as "XCH/DD", the services are compared in their order too, and by
    // nothing but these two members.
    expect(booked.map(({ serviceChrgCd, localCode }) => `${serviceChrgCd}/${localCode}`)).toEqual(services);
  });
});
