/*
 * Answers questions about shipping options, partly with fixed lists and partly by country. The
 * lists are built once when the module loads; the functions build their answer from a country code
 * at each call. Country codes are compared exactly, so they have to come in upper case. WHERE
 * feeds switchOf, SWITCHES and naftaDestinations, so a change to it reaches all three.
 */
import { EU_COUNTRIES, findCountry } from './countries.ts';

const flag = (value: boolean) => (value ? 'Y' : 'N');

/** Where something is asked for or offered, so that every road through the app has a country that leads there. */
const WHERE: Record<string, readonly string[]> = {
  shipperVATTaxSetting: ['BR', 'MX', 'ZA'],
  receiverVATTaxSetting: ['BR', 'IN', 'ZA'],
  shipperEORISetting: ['FR', 'GB'],
  shipmentEur1DeclarationCountrySettings: EU_COUNTRIES,
  shipmentPrintCitiesDeclarationCountrySettings: [...EU_COUNTRIES, 'GB', 'US'],
  shipmentNaftaPrintingCountrySettings: ['CA', 'MX', 'US'],
  shipmentCOOPrintingEnabledCountrySettings: [...EU_COUNTRIES, 'CN', 'IN'],
};
/**
 * Makes both types of insuranceOf mandatory, 'II' and 'IB', as only the country is tested there.
 */
const INSURANCE_MANDATORY = ['IT'];
const WITHOUT_MAXIMUM = ['ZA'];
const PICKUP_MANDATORY = ['ES'];
const WITH_SECURITY_NOTICE = ['US'];

/** The yes or no of a country to one of the questions above, by the name of the operation. */
export const switchOf = (name: string, countryCd: string) => [{ value: flag(WHERE[name].includes(countryCd)) }];
/**
 * The names that switchOf accepts; with another name its lookup finds no list and throws. A new
 * key in WHERE appears here by itself.
 */
export const SWITCHES = Object.keys(WHERE);

/**
 * An empty list stands for no maximum, as for 'ZA'. Elsewhere the figure stays 25000 whatever the
 * currency, without conversion; 'EUR' steps in when no currency is found.
 */
export const maximumValue = (countryCd: string) =>
  WITHOUT_MAXIMUM.includes(countryCd) ? [] : [{ maxValue: '25000', currency: findCountry(countryCd)?.ISOCur ?? 'EUR' }];

/** For packages and for documents. */
export const insuranceOf = (countryCd: string) =>
  ['II', 'IB'].map((type) => ({
    type,
    active: 'Y',
    mandatory: flag(INSURANCE_MANDATORY.includes(countryCd)),
    tncPopup: flag(type === 'II'),
    shipmentType: 'All',
  }));

/**
 * Only two answers depend on the country: 'ES' makes a pickup mandatory and 'US' turns the notice
 * on. The location codes come from the order of the list, 'Reception' being PL1 and 'Loading dock'
 * PL4, so an entry put in between renumbers those after it.
 */
export const pickupSettingsOf = (countryCd: string) => ({
  isPickupMandatoryNAUser: flag(PICKUP_MANDATORY.includes(countryCd)),
  selectPickupByDefault: 'N',
  pickupHeavyWeightMin: '70',
  pickupHeavyWeightMax: '1000',
  pickupLocations: ['Reception', 'Back door', 'Front door', 'Loading dock'].map((desc, index) => ({
    countryCd,
    code: `PL${index + 1}`,
    desc,
  })),
  enablePickupLocationOther: true,
  isTSAPrivacyEnabled: flag(WITH_SECURITY_NOTICE.includes(countryCd)),
  tsaPrivacyLabelKey: 'schedulepickup_tsa_info',
});

/**
 * The default hangs on the code 'PCS', not on the position, so rows can be moved freely.
 */
export const UNITS = (
  [
    ['PCS', 'Pieces'],
    ['PRS', 'Pairs'],
    ['SET', 'Sets'],
    ['BOX', 'Boxes'],
    ['KG', 'Kilograms'],
    ['L', 'Litres'],
    ['M', 'Metres'],
  ] as const
).map(([code, desc]) => ({ code, desc, uomForPrint: code, isDefault: flag(code === 'PCS'), active: 'Y' }));

/** Reasons for an export; the last column tells a commercial invoice ("C") from a pro forma one ("P"). */
export const PURPOSES = (
  [
    ['Commercial purpose or sale', 'P', 'Permanent', '11', 'C'],
    ['Gift', 'P', 'Permanent', '12', 'P'],
    ['Personal belongings', 'P', 'Permanent', '12', 'P'],
    ['Sample', 'P', 'Permanent', '31', 'P'],
    ['Repair', 'T', 'Temporary', '60', 'P'],
    ['Return to seller', 'R', 'Return', '21', 'C'],
  ] as const
).map(([label, exportType, exportTypeLabel, tradingTransactionType, invoiceType]) => ({
  type: 'LIST_REASON_FOR_EXPORT',
  active: 'Y',
  labelKey: '',
  label,
  exportType,
  exportTypeLabel,
  tradingTransactionType,
  invoiceType,
}));

/**
 * Codes count from D1 for 'Contracts' to D7 for 'Tickets'; add new documents at the end to keep
 * the existing codes.
 */
export const DOCUMENTS = ['Contracts', 'Invoices', 'Letters', 'Medical records', 'Passports', 'Technical drawings', 'Tickets'].map(
  (commodityDescriptions, index) => ({ commodityCode: `D${index + 1}`, commodityDescriptions }),
);

/**
 * The codes are strings, since a number would lose the last zero of '6109.10'.
 */
export const COMMODITIES = [
  { code: '4901.99', label: 'Books' },
  { code: '6109.10', label: 'Cotton T-shirts' },
  { code: '6911.10', label: 'Porcelain tableware' },
  { code: '8471.30', label: 'Laptop computers' },
  { code: '8517.13', label: 'Smartphones' },
  { code: '9503.00', label: 'Toys' },
];

export const TERMS_OF_TRADE = (
  [
    ['DAP', 'Delivered at Place'],
    ['DDP', 'Delivered Duty Paid'],
    ['EXW', 'Ex Works'],
    ['FCA', 'Free Carrier'],
  ] as const
).map(([code, value]) => ({ code, value, active: 'Y', default: flag(code === 'DAP') }));

/** Without an account even less may be sent. */
export const prohibitedItems = (dstCountryCd: string, isPaidByCard: boolean) =>
  [
    'Ammunition',
    'Explosives',
    'Live animals',
    ...(isPaidByCard ? ['Cash', 'Jewellery'] : []),
    ...(dstCountryCd === 'AU' ? ['Plants and seeds'] : []),
    ...(dstCountryCd === 'AE' ? ['Electronic cigarettes'] : []),
  ].map((name, index) => ({ code: `P${index + 1}`, name }));

/** Destinations for which nobody can pay online. */
export const BLOCKED_FOR_PAYMENT = ['KP', 'SY'].map((blockedCtry) => ({ blockedCtry }));

/**
 * Shared by paymentTypes and paymentMethods. The latter passes on no code, so there only the
 * description tells the payments apart.
 */
const PAYMENTS = [
  { code: '1', description: 'Credit card', paymentCategory: 'Card' },
  { code: '3', description: 'Debit card', paymentCategory: 'Card' },
  { code: '809', description: 'Bank transfer', paymentCategory: 'Bank account' },
];

/**
 * Gives plain base64 without a data prefix; the type travels beside it in mimeType.
 */
const logo = (text: string) => ({
  mimeType: 'image/svg+xml',
  logo: Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 32"><rect width="48" height="32" rx="4" fill="#1f3a5f"/><text x="24" y="21" fill="#fff" font-family="sans-serif" font-size="14" text-anchor="middle">${text}</text></svg>`,
  ).toString('base64'),
});

/**
 * Replaces each word and the blank after it by its first letter: "Credit card" becomes "Cc", then
 * "CC".
 */
const initials = (description: string) => description.replace(/(\w)\w* ?/g, '$1').toUpperCase();

/**
 * Offers the same payments in every country; the country is merely copied into each entry.
 */
export const paymentTypes = (countryCd: string) =>
  PAYMENTS.map((payment) => ({
    ...payment,
    ...logo(initials(payment.description)),
    countryCd,
    merchantId: 'trevik-local',
    productId: payment.code,
  }));

export const paymentMethods = () => PAYMENTS.map(({ description }) => ({ paymentMethod: description, ...logo(initials(description)) }));

/** The other countries of the free-trade area. */
export const naftaDestinations = (countryCd: string) => {
  // Uses the list behind the switch, so both agree on the members: 'CA' leads to 'MX' and 'US',
  // while 'DE' gets an empty list.
  const all = WHERE['shipmentNaftaPrintingCountrySettings'];
  return all.includes(countryCd) ? all.filter((other) => other !== countryCd).map((value) => ({ value })) : [];
};

/** From which value on an export needs a master reference number; none outside the EU. */
export const mrnPaperwork = (countryCd: string) =>
  EU_COUNTRIES.includes(countryCd)
    ? [
        { type: 'mrnPriceValue', value: '1000' },
        { type: 'mrnPriceCurrency', value: 'EUR' },
        { type: 'mrnMandatoryPLT', value: flag(countryCd === 'DE') },
      ]
    : [];

/**
 * The default is set by hand here, so keep a single 'Y' when rows change.
 */
export const CUSTOMS_PROCEDURES = [
  { code: '1000', label: 'Permanent export', labelKey: 'permanent-export', default: 'Y' },
  { code: '2300', label: 'Temporary export', labelKey: 'temporary-export', default: 'N' },
  { code: '3151', label: 'Re-export', labelKey: 're-export', default: 'N' },
];
