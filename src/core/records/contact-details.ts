import { Indicator } from './indicator';
import { ServicePoint } from './service-point';

/** What every kind of address may know about its person or company besides the place. */
export interface ContactDetails extends TaxDetails {
  phoneType?: string;
  extension?: string;
  phoneNoOther?: string;
  phoneNoOtherCtryCd?: string;
  phoneNoOtherExtension?: string;
  phoneNoOtherIntlDlInTelNo?: string;
  phoneNoOtherType?: string;
  businessContact?: Indicator;
  showState?: Indicator;
  svpDetails?: ServicePoint | '';
  unSanctionedClosed?: boolean;
}

export interface TaxDetails {
  taxID?: string;
  isVatTaxID?: Indicator;
  isTaxDocType?: Indicator;
  taxDocTypeCode?: string;
  taxDocNumber?: string;
  taxDocIsRegex?: Indicator;
  isUSCITax?: Indicator;
  USCINumber?: string;
  USCICode?: string;
  USCIIsRegex?: Indicator;
  isCRNTax?: Indicator;
  CRNNumber?: string;
  CRNCode?: string;
  CRNIsRegex?: Indicator;
  EORINumber?: string;
}
