/*
 * Declares when each field of the address form is hidden, when it is mandatory and what it
 * refuses. addressSchema() hands the parts of the form to one function each, and these attach
 * conditions that read AddressForm whenever they are evaluated, so the rules follow a change of
 * flow or country without being set up again. lengths() calls inject(), so the schema has to be
 * built in an injection context.
 */
import { inject } from '@angular/core';
import { FieldContext, hidden, SchemaPath, SchemaPathTree } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { compilePattern } from '@app/core/utils/pattern';
import { validateEmail, validateNonASCIIInput } from '@app/core/utils/string-util';
import { freeText, refusedIn } from '@app/shared/places/characters';
import { countrySchema } from '@app/shared/places/country-field.component';
import { placeSchema } from '@app/shared/places/place-entry';
import { Need } from '@app/shared/places/place-rules.service';
import { mandatory, MISSING, noEmoji, Problem, rule } from '@app/ui/forms/rules';
import type { AddressForm } from './address-form';
import { AddressValues, TaxIds } from './address-values';
import { FieldRule, LINES } from './field-rules';
import { TaxNumberName, wantedTaxNumber } from './tax-numbers';

type Paths = SchemaPathTree<AddressValues>;

/**
 * Counts characters without the dialling code: four are refused, five pass.
 */
const SHORTEST_PHONE = 5;
export const TOO_LONG = 'address_tooLong';

/** The rules of the address form. Whatever doesn't show is hidden here too, so that it can't refuse the form. */
export function addressSchema(address: Paths, form: AddressForm): void {
  personSchema(address, form);
  locationSchema(address, form);
  contactSchema(address, form);
  taxSchema(address.tax, form);

  hidden(address.nickName, { when: () => !form.flow().isAddressbook && !form.bookAction() });
  // Needs no condition of its own: a hidden nickname can't refuse the form, so this counts only in
  // the address book or when the address is to be saved there.
  mandatory(address.nickName);
  freeText(address.nickName, TYPED);
}

function personSchema({ name, companyNm }: Paths, form: AddressForm): void {
  hidden(name, { when: () => !form.flow().hasPerson });
  mandatory(name);
  lengths(name, () => form.rules().name);
  rule(name, notLatin);
  rule(name, (text) => breaks(text, form.rules().name.pattern) && 'error_address_name');

  hidden(companyNm, { when: () => !form.flow().hasPerson });
  // Ticking the business box makes the company mandatory, except in the billing flow.
  mandatory(companyNm, { when: () => form.model().addBusinessContact && form.flow().name !== 'billing' });
  lengths(companyNm, () => form.rules().companyNm);
  freeText(companyNm, TYPED);
}

function locationSchema(address: Paths, form: AddressForm): void {
  hidden(address.selectedSVP, { when: () => !form.isShipAtServicePoint() });
  mandatory(address.selectedSVP);

  // The opposite of the condition for the service point above: either the point or the country
  // shows, not both.
  hidden(address.ctryNm, { when: () => form.isShipAtServicePoint() });
  countrySchema(address.ctryNm, form.validCountry);

  for (const line of LINES) {
    // The rules are read inside the callback. Taken out into a constant, they would stay those of
    // the first country.
    hidden(address[line], { when: () => !form.showsLocation() || form.rules()[line].need === 'hidden' });
    mandatory(address[line], { when: () => form.rules()[line].need === 'mandatory' });
    lengths(address[line], () => form.rules()[line]);
    freeText(address[line], TYPED);
  }
  hidden(address.place, { when: () => !form.showsLocation() });
  placeSchema(address.place, () => form.place);
}

function contactSchema({ emailAddress, primary, secondary }: Paths, form: AddressForm): void {
  const isHidden = () => !form.flow().hasPerson || !form.validCountry();
  hidden(emailAddress, { when: isHidden });
  mandatory(emailAddress, { when: () => form.flow().needsEmail || (form.flow().name === 'to' && form.isResidential()) });
  rule(emailAddress, noEmoji);
  // Checked without outer spaces, since the record is trimmed as well. A blank text passes here
  // and is left to the rule for mandatory fields.
  rule(emailAddress, (text) => !!text.trim() && !validateEmail(text.trim()) && 'editemail_invalidEmailError');

  hidden(primary, { when: isHidden });
  hidden(secondary, { when: () => isHidden() || !form.flow().hasSecondPhone || !form.model().hasSecondary });
  // either of two numbers will do
  mandatory(primary.number, {
    // Outside the address book, the primary number may stay empty only while the secondary shows
    // and has a number. In the address book neither is demanded.
    when: ({ stateOf, valueOf }) => !form.flow().isAddressbook && (stateOf(secondary).hidden() || !valueOf(secondary.number)),
  });
  for (const { type, number, extension } of [primary, secondary]) {
    rule(number, noEmoji);
    rule(number, (text) => !!text && text.length < SHORTEST_PHONE && 'register_invalidphone');
    // An extension belongs to type 'TEL' alone; the record drops it for other types too.
    hidden(extension, { when: ({ valueOf }) => valueOf(type) !== 'TEL' });
    rule(extension, noEmoji);
  }
}

function taxSchema(tax: SchemaPathTree<TaxIds>, form: AddressForm): void {
  const { taxRules, lookUps } = form;
  /** At a service point no number has to be given. */
  const needed = (path: SchemaPath<string>, need: () => Need, problem: () => Problem | false | undefined = () => false) => {
    const isMandatory = () => need() === 'mandatory' && !form.isShipAtServicePoint();
    hidden(path, { when: () => need() === 'hidden' });
    // Trimming makes a text of spaces count as missing. `problem` is asked first, and MISSING
    // stands in when it has nothing to say.
    rule(path, (text) => isMandatory() && !text.trim() && (problem() || MISSING));
    mandatory(path, { when: isMandatory });
  };

  // An unticked box hides the VAT number, so it can't be demanded, and the record then sends it
  // empty.
  const isDeclined = () => taxRules().offersVATCheckbox && !form.model().tax.VATTaxIDCheckbox;
  needed(
    tax.vatTaxID,
    () => (isDeclined() ? 'hidden' : taxRules().vat),
    () => lookUps.demands().vat && 'alert_vattax_required_desc',
  );
  /** Its length counts as it is sent. */
  const taxNumber = (name: TaxNumberName, problem: Problem = 'clickflow_taxNumberErr') => {
    rule(tax[name], noEmoji);
    // wantedTaxNumber() gives undefined for a number it refuses, and only then does the problem
    // show. The length rule below falls back on the typed text in that case.
    rule(tax[name], (text) => wantedTaxNumber(form, name, text) === undefined && problem);
    if (name === 'vatTaxID' || name === 'EORINumber')
      lengths(
        tax[name],
        () => form.rules()[name],
        (text) => wantedTaxNumber(form, name, text) ?? text,
      );
  };

  freeText(tax.vatTaxID, TYPED);
  taxNumber('vatTaxID', 'error_invalid_vat');

  needed(tax.taxDocTypeCode, () => taxRules().document);
  // A code may be filled in and still match no document type of the country. The rule above sees
  // only whether there is a code, so this one asks for the type itself.
  rule(tax.taxDocTypeCode, () => taxRules().document === 'mandatory' && !form.isShipAtServicePoint() && !form.documentType() && MISSING);
  // Without a document type the number is hidden, so it can't be demanded before a type is known.
  needed(tax.taxNumber, () => (form.documentType() ? taxRules().document : 'hidden'));
  taxNumber('taxNumber');

  needed(
    tax.EORINumber,
    () => taxRules().eori,
    () => lookUps.demands().eori && 'alert_eori_required_desc',
  );
  rule(tax.EORINumber, notLatin);
  taxNumber('EORINumber');

  // A function, so that the flow and the country name are those at the time of the check.
  const customsHint = () => ({
    label: form.flow().name === 'from' ? 'clickflow_taxIDAlertDescFrom' : 'clickflow_taxIDAlertDescTo',
    params: { ctryCd: form.model().ctryNm },
  });
  for (const name of ['USCI', 'CRN'] as const) {
    needed(tax[`${name}Number`], () => taxRules()[name].need, customsHint);
    taxNumber(`${name}Number`);
  }
}

/** Nobody can be blamed for the letters that a suggestion, a map or the address book has filled in. */
const TYPED = { when: ({ state }: FieldContext<string>) => state.dirty() };

const notLatin = (text: string) => refusedIn(text, validateNonASCIIInput);
/**
 * False for an empty text and where no pattern results; only a pattern that was tried and failed
 * counts as broken.
 */
const breaks = (text: string, pattern: string | undefined) => !!text && compilePattern(pattern)?.test(text) === false;

function lengths(path: SchemaPath<string>, ruleOf: () => FieldRule, sent = (text: string) => text): void {
  // Fetched while the schema is built, because the rule itself runs later, when inject() may not
  // be called.
  const translate = inject(TranslateService);
  const label = 'minimum_characters_error_msg';
  rule(path, (typed) => {
    const text = sent(typed);
    // With a minimum of 3 and a maximum of 10, twelve characters are too long and two too short,
    // while an empty text passes and is left to the mandatory rule. Without a maximum, no length
    // is too long.
    const { minLength: shortest, maxLength = Infinity } = ruleOf();
    if (text.length > maxLength) return { label: TOO_LONG, params: { maxLength } };
    // The placeholder has single braces, which ngx-translate doesn't fill by default, so the
    // number is put in by hand.
    return !!text && text.length < shortest && { label, message: translate.instant(label).replace('{minLength}', String(shortest)) };
  });
}
