import { inject } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { decimalText } from '@app/core/utils/decimal-text';
import { format, separatorConverter } from '@app/core/utils/string-util';

/** Writes a number, or its text with a point, as the user's country does: 1,234.50 or 1.234,50. */
export function injectNumberFormat(): (value: string | number, decimals: number) => string {
  const { decimalSeparator } = inject(Globals);
  return (value, decimals) => {
    const isComma = decimalSeparator() === 'comma';
    return format(separatorConverter(decimalText(value, decimals), isComma), isComma);
  };
}
