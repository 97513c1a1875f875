import { Indicator } from './indicator';
import { ServicePoint } from './service-point';

// Whatever copies an address from one record into another goes through these lists, so a new member gets everywhere.

/** A second phone number, in its parts. */
export const SECOND_PHONE = [
  'phoneNoOther',
  'phoneNoOtherCtryCd',
  'phoneNoOtherExtension',
  'phoneNoOtherIntlDlInTelNo',
  'phoneNoOtherType',
] as const;

export const NO_SECOND_PHONE = Object.fromEntries(SECOND_PHONE.map((name) => [name, ''])) as Record<(typeof SECOND_PHONE)[number], string>;

// prettier-ignore
export const TAX_TEXTS = ['taxID', 'taxDocTypeCode', 'taxDocNumber', 'USCINumber', 'USCICode', 'CRNNumber', 'CRNCode', 'EORINumber'] as const;

export const TAX_INDICATORS = [
  'isVatTaxID',
  'isTaxDocType',
  'taxDocIsRegex',
  'isUSCITax',
  'USCIIsRegex',
  'isCRNTax',
  'CRNIsRegex',
] as const;

type Texts<Names extends readonly string[]> = Partial<Record<Names[number], string>>;
type Indicators<Names extends readonly string[]> = Partial<Record<Names[number], Indicator>>;

export type TaxDetails = Texts<typeof TAX_TEXTS> & Indicators<typeof TAX_INDICATORS>;

/** What every kind of address may know about its person or company besides the place. */
export interface ContactDetails extends TaxDetails, Texts<typeof SECOND_PHONE> {
  phoneType?: string;
  extension?: string;
  businessContact?: Indicator;
  showState?: Indicator;
  svpDetails?: ServicePoint | '';
  unSanctionedClosed?: boolean;
}
