import { inject } from '@angular/core';
import { SchemaPathTree } from '@angular/forms/signals';
import { freeText } from '@app/shared/places/characters';
import { countrySchema } from '@app/shared/places/country-field.component';
import { DeclaredValueLimits } from '@app/shared/rates/declared-value-limits';
import { mandatory, rule } from '@app/ui/forms/rules';
import { hasOrigin, ItemLine, ItemTerms } from './item-line';

const aboveZero = (text: string) => !(Number(text) > 0) && 'clickflow_minError';

/** The rules of one line, within the schema of a form. */
export function itemSchema(line: SchemaPathTree<ItemLine>, terms: () => ItemTerms): void {
  const limits = inject(DeclaredValueLimits);

  mandatory(line.description);
  freeText(line.description);
  freeText(line.commCode);
  mandatory(line.qty);
  rule(line.qty, aboveZero);
  mandatory(line.unit);
  mandatory(line.netWeight);
  rule(line.netWeight, aboveZero);
  mandatory(line.unitAmt);
  rule(line.unitAmt, (text) => limits.problemWith(text, terms()));
  countrySchema(line.originCtryNm, ({ valueOf }) => hasOrigin(valueOf(line)));
}
