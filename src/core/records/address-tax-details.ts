import { Indicator } from './indicator';

/** Whose number: the shipper's, the receiver's or either's. */
export type PartyRole = 'SP' | 'RV' | 'ANY';

/** Which tax numbers a country wants to know of the parties of a shipment. */
export interface AddressTaxDetails {
  taxIDPIISettings?: {
    /** The party that the kinds of tax document serve. */
    businessPartyRoleTypeCode?: PartyRole;
    vatTaxIdFieldForSPBusiness?: Indicator;
    vatTaxIdFieldForSPPrivate?: Indicator;
    vatTaxIdFieldForRVBusiness?: Indicator;
    vatTaxIdFieldForRVPrivate?: Indicator;
    taxDocTypeDropdownForSPBusiness?: Indicator;
    taxDocTypeDropdownForSPPrivate?: Indicator;
    taxDocTypeDropdownForRVBusiness?: Indicator;
    taxDocTypeDropdownForRVPrivate?: Indicator;
    mandatoryForSPUSCI?: Indicator;
    mandatoryForRVUSCI?: Indicator;
    mandatoryForSPCRN?: Indicator;
    mandatoryForRVCRN?: Indicator;
  };
  registrationTypeList?: RegistrationType[];
  SDTaxIDSettings?: TaxIdSettings;
}

/** The number that an invoice to the country names. */
export interface TaxIdSettings {
  customerFacingCode: string;
  registrationTypeCode: string;
  mandatory: Indicator;
  regExp: { regExp: string; countryCd: string }[];
}

/** A kind of tax document. */
export interface RegistrationType {
  code: string;
  name: string;
  regExp: string;
  businessPartyRoleTypeCode: PartyRole;
}
