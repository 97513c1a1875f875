import { inject } from '@angular/core';
import { Globals } from '@app/core/globals/globals';

export interface NumericRules {
  /** How many digits may follow the separator; none: a whole number, whose leading zeros stay. */
  decimals: number;
  /** The user's country writes 1,5 and not 1.5. */
  comma?: boolean;
  /** The other separator is taken for the right one instead of being refused. */
  overwriteDecimal?: boolean;
}

/**
 * Keeps a field to a number in the notation of the user's country: `[clean]="weight"` with `weight = injectNumericInput(2)`.
 * One function serves any number of fields.
 */
export function injectNumericInput(decimals: number | (() => number) = 0): (text: string, before: string) => string {
  const globals = inject(Globals);
  return (text, before) =>
    numericText(text, before, {
      decimals: typeof decimals === 'number' ? decimals : decimals(),
      comma: globals.decimalSeparator() === 'comma',
      overwriteDecimal: globals.overwriteDecimal(),
    });
}

/** What a field holds after an edit: the new text tidied up, or the text before when the new one is no number. */
export function numericText(text: string, before: string, { decimals, comma, overwriteDecimal }: NumericRules): string {
  const [separator, other] = comma ? [',', '.'] : ['.', ','];
  const allowed = decimals ? new RegExp(`^\\d*([${separator}]\\d{0,${decimals}})?$`) : /^\d*$/;
  const unspaced = text.replace(/\s/g, '');
  const meant = overwriteDecimal ? unspaced.replace(other, separator) : unspaced;
  if (allowed.test(meant)) return decimals ? withoutIdleZeros(meant, separator) : meant;
  // a text that came in wrong can at least be shortened until it is right
  return !allowed.test(before) && text.length < before.length ? text : before;
}

function withoutIdleZeros(text: string, separator: string): string {
  if (!/^0\d/.test(text)) return text;
  const [whole, decimals = ''] = text.split(separator);
  const short = decimals.replace(/0+$/, '');
  return whole.replace(/^0+(?=\d)/, '') + (short && separator + short);
}

/** Whether a field's number is above a limit; an empty field isn't. */
export function checkMaxError(text: string, max: number): boolean {
  return Number(text.replace(',', '.')) > max;
}
