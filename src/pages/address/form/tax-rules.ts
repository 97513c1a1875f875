import { ADDRBOOK_CRN_TAX, ADDRBOOK_USCI_TAX } from '@app/core/constants/address-fields';
import { AddressTaxDetails, RegistrationType } from '@app/core/records/address-tax-details';
import { Need } from '@app/shared/places/place-rules.service';
import { FieldRules } from './field-rules';

/** What the backend has told about the tax numbers of a country. */
export interface CountryTax {
  countryCd: string;
  details: AddressTaxDetails;
  /** A mandatory VAT number can be declined with a box. */
  showVATTaxIdCheckbox: boolean;
}

/** What customs want on the shipment's lane. Where they haven't said, the country's settings hold. */
export interface Demands {
  /** Dutiable goods cross a border. */
  crossesCustoms?: boolean;
  vat?: boolean;
  eori?: boolean;
}

export interface TaxFacts {
  rules: FieldRules;
  tax?: CountryTax;
  demands: Demands;
  role: 'SP' | 'RV';
  isBusiness: boolean;
}

/** One of China's two numbers of a company. */
export interface Registration {
  need: Need;
  type?: RegistrationType;
  isMandatoryDutiable: boolean;
}

export interface TaxRules {
  vat: Need;
  offersVATCheckbox: boolean;
  document: Need;
  documentTypes: RegistrationType[];
  isDocumentMandatoryDutiable: boolean;
  eori: Need;
  USCI: Registration;
  CRN: Registration;
}

const NO_REGISTRATION: Registration = { need: 'hidden', isMandatoryDutiable: false };

export const NO_TAX_IDS: TaxRules = {
  vat: 'hidden',
  offersVATCheckbox: false,
  document: 'hidden',
  documentTypes: [],
  isDocumentMandatoryDutiable: false,
  eori: 'hidden',
  USCI: NO_REGISTRATION,
  CRN: NO_REGISTRATION,
};

const needIf = (isShown: boolean, isMandatory: boolean | undefined): Need =>
  isShown ? (isMandatory ? 'mandatory' : 'optional') : 'hidden';

/** Which tax numbers an address shows and needs: by the country's address fields, its tax settings, and the lane. */
export function taxRulesOf({ rules, tax, demands, role, isBusiness }: TaxFacts): TaxRules {
  const { taxIDPIISettings: switches = {}, registrationTypeList } = tax?.details ?? {};
  const types = registrationTypeList ?? [];
  const contact = isBusiness ? 'Business' : 'Private';
  const servesRole = (party: string | undefined) => party === role || party === 'ANY';

  const asksForDocument = (kind: 'Business' | 'Private') =>
    rules.taxDocument !== 'hidden' &&
    types.length > 0 &&
    servesRole(switches?.businessPartyRoleTypeCode) &&
    switches?.[`taxDocTypeDropdownFor${role}${kind}`] === 'Y';

  const registration = (name: 'USCI' | 'CRN', wanted: string): Registration => {
    if (tax?.countryCd !== 'CN' || !types.length) return NO_REGISTRATION;
    const type = types.find(({ code, businessPartyRoleTypeCode }) => code === wanted && servesRole(businessPartyRoleTypeCode));
    const isMandatoryDutiable = switches?.[`mandatoryFor${role}${name}`] === 'Y';
    return { type, isMandatoryDutiable, need: needIf(isBusiness && !!type, isMandatoryDutiable && demands.crossesCustoms) };
  };

  const showsVAT = rules.vatTaxID.need !== 'hidden' && switches?.[`vatTaxIdFieldFor${role}${contact}`] === 'Y';
  const vat = needIf(showsVAT, rules.vatTaxID.need === 'mandatory' || demands.vat);
  return {
    vat,
    offersVATCheckbox: vat === 'mandatory' && !!tax?.showVATTaxIdCheckbox,
    document: asksForDocument(contact) ? rules.taxDocument : 'hidden',
    documentTypes: types,
    isDocumentMandatoryDutiable: rules.taxDocument === 'mandatory' && (asksForDocument('Business') || asksForDocument('Private')),
    eori: needIf(isBusiness && rules.EORINumber.need !== 'hidden', demands.eori ?? rules.EORINumber.need === 'mandatory'),
    USCI: registration('USCI', ADDRBOOK_USCI_TAX),
    CRN: registration('CRN', ADDRBOOK_CRN_TAX),
  };
}
