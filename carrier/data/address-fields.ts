/*
 * Builds one flat table of rules for address forms, with a row for each country and field, once
 * when the module loads. Every country gets the base rows, and home countries get further ones
 * chosen by the country lists below. Each row comes from field(), which lays a rule over common
 * defaults. taxDocumentSettings works apart from the table, for one country at a time, but reads
 * the same VAT list, so the two agree on who is asked for a VAT number.
 */
import { COUNTRIES, EU_COUNTRIES, isHomeCountry } from './countries.ts';
import { hasPostcodes } from './postcodes.ts';

type Indicator = 'Y' | 'N';

/**
 * A country and a name don't identify a row: DE has two rows named vat/taxId, told apart by type.
 * Lengths are texts, and stay empty where the rule gives none.
 */
export interface AddressField {
  countryCd: string;
  name: string;
  visible: Indicator;
  mandatory: Indicator;
  minLength: string;
  maxLength: string;
  type: '' | 'shipper' | 'receiver';
  active: Indicator;
  shipmentCategory: 'BOTH' | 'CLICKFLOW' | 'WALKFLOW';
  regExp: string;
}

/** What countries call the parts of their territory that an address names, and whether it has to. */
const REGIONS: readonly [countries: string, name: string, mandatory: Indicator][] = [
  ['AU BR IN MX US', 'state', 'Y'],
  ['CA CN JP', 'province', 'Y'],
  ['IT', 'province', 'N'],
  ['AE HK MX', 'suburb', 'Y'],
  ['AU BR CN GB IE IN JP KR SG ZA', 'suburb', 'N'],
];

/** Where customs want to know a tax number, or a document of another kind. */
const WITH_VAT_ID = [...EU_COUNTRIES, 'GB', 'CH', 'AE', 'AU', 'ZA'];
/**
 * These are the countries that have an entry in TAX_DOCUMENTS. One added here alone would get the
 * pii field with no kinds of document to choose from. None of them is in WITH_VAT_ID, so no
 * country gets both fields.
 */
const WITH_TAX_DOCUMENT = ['BR', 'CN', 'IN', 'KR', 'MX'];
const WITH_EORI = [...EU_COUNTRIES, 'GB'];

/** The fields that an address in each country has; full ones for the countries in which the app is offered. */
export const ADDRESS_FIELDS: readonly AddressField[] = COUNTRIES.flatMap(({ CtryCd }) => [
  ...baseFields(CtryCd),
  ...(isHomeCountry(CtryCd) ? homeFields(CtryCd) : []),
]);

function baseFields(countryCd: string): AddressField[] {
  const fields = [
    field(countryCd, 'address1', { mandatory: 'Y', minLength: '3', maxLength: '45' }),
    field(countryCd, 'address2', { maxLength: '45' }),
    field(countryCd, 'address3', { maxLength: '45' }),
  ];
  // The postcode has another name in the US, so code that looks it up by name must know both.
  if (hasPostcodes(countryCd)) fields.push(field(countryCd, countryCd === 'US' ? 'zip' : 'postalCode', { mandatory: 'Y' }));
  return fields;
}

function homeFields(countryCd: string): AddressField[] {
  // Several rows of REGIONS can match, and their order is kept: MX gets state and then suburb,
  // both mandatory, while IN gets a mandatory state and an optional suburb. DE matches none.
  const fields = REGIONS.filter(([countries]) => countries.split(' ').includes(countryCd)).map(([, name, mandatory]) =>
    field(countryCd, name, { mandatory }),
  );
  fields.push(
    field(countryCd, 'name', { mandatory: 'Y', minLength: '2', maxLength: '35' }),
    field(countryCd, 'company', { maxLength: '60' }),
  );
  if (WITH_EORI.includes(countryCd)) {
    // The pattern takes two letters and 6 to 15 more characters, which is 8 to 17 in all, the same
    // as the two lengths. Change them together.
    fields.push(field(countryCd, 'eori', { minLength: '8', maxLength: '17', regExp: '^[A-Za-z]{2}[A-Za-z0-9]{6,15}$' }));
  }
  if (EU_COUNTRIES.includes(countryCd)) fields.push(field(countryCd, 'master reference number', {}));
  for (const type of ['shipper', 'receiver'] as const) {
    if (WITH_VAT_ID.includes(countryCd))
      fields.push(field(countryCd, 'vat/taxId', { type, mandatory: countryCd === 'FR' ? 'Y' : 'N', minLength: '5', maxLength: '20' }));
    if (WITH_TAX_DOCUMENT.includes(countryCd)) fields.push(field(countryCd, 'pii', { type }));
  }
  if (['CA', 'US'].includes(countryCd)) {
    fields.push(field(countryCd, 'residentialAddress', { type: 'receiver' }), field(countryCd, 'residentialAddress', { type: 'shipper' }));
  }
  return fields;
}

/**
 * The rule is spread last, so what it names replaces a default. An empty rule gives a visible,
 * optional field for both parties.
 */
function field(countryCd: string, name: string, rule: Partial<AddressField>): AddressField {
  return {
    countryCd,
    name,
    visible: 'Y',
    mandatory: 'N',
    minLength: '',
    maxLength: '',
    type: '',
    active: 'Y',
    shipmentCategory: 'BOTH',
    regExp: '',
    ...rule,
  };
}

/** Kinds of tax document: the code, its name and its form. */
const TAX_DOCUMENTS: Partial<Record<string, readonly (readonly [code: string, name: string, regExp: string])[]>> = {
  BR: [
    ['CPF', 'CPF', '^\\d{11}$'],
    ['CNP', 'CNPJ', '^\\d{14}$'],
  ],
  CN: [
    ['DUN', 'Unified Social Credit Identifier', '^[0-9A-Z]{18}$'],
    ['RGP', 'Customs Registration Number', '^[0-9A-Z]{10}$'],
  ],
  IN: [
    ['GST', 'GSTIN', '^\\d{2}[A-Z]{5}\\d{4}[A-Z][0-9A-Z]Z[0-9A-Z]$'],
    ['PAN', 'PAN', '^[A-Z]{5}\\d{4}[A-Z]$'],
  ],
  KR: [['PCC', 'Personal Customs Clearance Code', '^P\\d{12}$']],
  MX: [['RFC', 'RFC', '^[A-Z&]{3,4}\\d{6}[0-9A-Z]{3}$']],
};

/** Which tax numbers an address in a country asks for, of private people and of businesses. */
export function taxDocumentSettings(countryCd: string) {
  // DE gets 'Y' for VAT and 'N' for documents, with an empty registrationTypeList. BR gets the
  // reverse, with CPF and CNPJ in the list.
  const vat = WITH_VAT_ID.includes(countryCd) ? 'Y' : 'N';
  const documents = TAX_DOCUMENTS[countryCd] ?? [];
  const document = documents.length ? 'Y' : 'N';
  const chinese = countryCd === 'CN' ? 'Y' : 'N';
  // The order in TAX_DOCUMENTS matters, as the first document gives SDTaxIDSettings its name and
  // code: CPF for BR. The patterns there still cover every document of the country. Without
  // documents first is undefined, and the whole block is left out.
  const [first] = documents;
  return {
    taxIDPIISettings: {
      businessPartyRoleTypeCode: 'ANY',
      vatTaxIdFieldForSPBusiness: vat,
      vatTaxIdFieldForSPPrivate: countryCd === 'PT' ? 'Y' : 'N',
      vatTaxIdFieldForRVBusiness: vat,
      vatTaxIdFieldForRVPrivate: 'N',
      taxDocTypeDropdownForSPBusiness: document,
      taxDocTypeDropdownForSPPrivate: document,
      taxDocTypeDropdownForRVBusiness: document,
      taxDocTypeDropdownForRVPrivate: document,
      mandatoryForSPUSCI: chinese,
      mandatoryForRVUSCI: chinese,
      mandatoryForSPCRN: chinese,
      mandatoryForRVCRN: 'N',
    },
    registrationTypeList: documents.map(([code, name, regExp]) => ({ code, name, regExp, businessPartyRoleTypeCode: 'ANY' })),
    ...(first && {
      SDTaxIDSettings: {
        customerFacingCode: first[1],
        registrationTypeCode: first[0],
        mandatory: countryCd === 'BR' ? 'Y' : 'N',
        regExp: documents.map(([, , regExp]) => ({ regExp, countryCd })),
      },
    }),
  };
}
