/*
 * Feeds small sets of English and Dutch texts to the check of translations and looks at the faults
 * it reports. The Dutch set is complete and gives no faults, so a case can spoil one text and
 * expect that key alone to be named. Keys that are still missing are asked for separately, and so
 * are the texts of a variety.
 */
import { faultsOfLanguage, faultsOfVariety, missingKeys } from '../../scripts/translation-faults';

/**
 * These samples carry what a translation must keep: placeholders in double and in single braces, a
 * link with its class and "#1", and a limit with a decimal point.
 */
const english = {
  a_hello: 'Hello, {{name}}',
  a_call: 'Please call us on {phoneNumber} for more',
  a_terms: 'I accept the <a class="terms" href="#1">terms</a>',
  clickflow_Min_Width: 'Minimum width: 0.1',
};

const dutch = {
  a_hello: '{{name}}, hallo',
  a_call: 'Bel {phoneNumber} voor meer',
  a_terms: 'Ik ga akkoord met de <a class="terms" href="#1">voorwaarden</a>',
  clickflow_Min_Width: 'Minimale breedte: 0.1',
};

describe('the check of translations', () => {
  it('accepts marks in another order', () => {
    expect(faultsOfLanguage(dutch, english)).toEqual([]);
  });

  it.each([
    ['a surplus key', 'a_more', 'Meer'],
    ['an empty text', 'a_hello', ' '],
    ['a translated placeholder', 'a_hello', 'Hallo {{naam}}'],
    ['a placeholder with a brace too few', 'a_hello', 'Hallo {{name}'],
    ['a lost mark that code replaces', 'a_call', 'Bel ons'],
    ['a link without its class', 'a_terms', 'De <a href="#1">voorwaarden</a>'],
    ['a link without its mark', 'a_terms', 'De <a class="terms" href="#">voorwaarden</a>'],
    ['an open tag', 'a_terms', 'De <a class="terms" href="#1">voorwaarden'],
    ['a limit with a decimal comma', 'clickflow_Min_Width', 'Minimale breedte: 0,1'],
    ['a sentence left in English', 'a_call', english.a_call],
  ])('finds %s', (_, key, text) => {
    // The wrong text is laid over the good set. The list must hold exactly one message, so a
    // second report on the same text would fail the case as well.
    expect(faultsOfLanguage({ ...dutch, [key]: text }, english)).toEqual([expect.stringContaining(`"${key}"`)]);
  });

  // A missing key is no fault. It is listed by missingKeys alone, in the order of the English set.
  it('tells texts that are still to be translated from wrong ones', () => {
    const some = { a_hello: 'Dag {{name}}' };
    expect(faultsOfLanguage(some, english)).toEqual([]);
    expect(missingKeys(some, english)).toEqual(['a_call', 'a_terms', 'clickflow_Min_Width']);
  });

  it('finds a text that a variety only repeats', () => {
    expect(faultsOfVariety({ a_hello: dutch.a_hello }, dutch, english)).toEqual([expect.stringContaining('"a_hello"')]);
  });
});
