import { compilePattern } from '@app/core/utils/pattern';
import { printedNumber } from '@app/core/utils/printed-number';
import { validateVATTaxIDEntryForCountry } from '@app/core/utils/shipping-util';
import type { AddressForm } from './address-form';
import { TaxIds } from './address-values';

export type TaxNumberName = Exclude<keyof TaxIds, 'VATTaxIDCheckbox' | 'taxDocTypeCode'>;

/** A tax number as the country wants it, however it was typed; nothing when it isn't one. */
export function wantedTaxNumber(form: AddressForm, name: TaxNumberName, text: string): string | undefined {
  const pattern = patternOf(form, name);
  const fits = (number: string) =>
    name === 'vatTaxID'
      ? validateVATTaxIDEntryForCountry(number, form.ctryCd(), form.flow().locationType ?? '', pattern)
      : (compilePattern(pattern)?.test(number) ?? true);
  return text && printedNumber(text, fits);
}

function patternOf(form: AddressForm, name: TaxNumberName): string | undefined {
  if (name === 'taxNumber') return form.documentType()?.regExp;
  if (name === 'USCINumber') return form.taxRules().USCI.type?.regExp;
  if (name === 'CRNNumber') return form.taxRules().CRN.type?.regExp;
  return form.rules()[name].pattern;
}
