import { PostcodeFormat } from '@app/core/records/postcode-format';
import { LocObj } from '@app/core/records/rates';
import { CODES, Place, PlaceField, placeOf } from './place';
import { PlaceRules } from './place-rules.service';
import { PlaceUse } from './place-uses';
import { postcodeToKeep } from './postcodes';
import { Suggestion } from './suggesting-field.component';
import { Found } from './suggestions';

export interface PlacePick {
  field: PlaceField;
  /** The text for which it was suggested. */
  typed: string;
  place: Place;
}

const isRegion = (field: PlaceField) => field === 'state' || field === 'province';

/** The rows to offer. A state comes once for each of its places, and is offered once. */
export function suggestionsOf(field: PlaceField, found: Found<LocObj>, rules: PlaceRules, use: PlaceUse): Suggestion<PlacePick>[] {
  const parts = partsShown(field, rules, use);
  const textOf = (place: Place) => parts.flatMap((part) => place[part] || []).join(' ');
  const rows = found.list
    .map(placeOf)
    .filter((place) => place[field])
    .map((place) => ({ text: textOf(place), value: { field, typed: found.text, place } }));
  const isFirst = (text: string, index: number) => rows.findIndex((row) => row.text.toUpperCase() === text.toUpperCase()) === index;
  return isRegion(field) ? rows.filter(({ text }, index) => isFirst(text, index)) : rows;
}

function partsShown(field: PlaceField, { needs }: PlaceRules, use: PlaceUse): (keyof Place)[] {
  if (isRegion(field)) return [field, CODES[field]];
  if (field !== 'city') return [field, 'city'];
  const details = (['suburb', 'postCode'] as const).filter((other) => needs[other] !== 'hidden');
  return ['city', ...(use.suggestsCityInFull ? details : details.slice(-1))];
}

/** A picked state or province fills its own field, any other pick the whole place. */
export function afterPick(before: Place, { field, typed, place }: PlacePick, formats: readonly PostcodeFormat[]): Place {
  if (isRegion(field)) return { ...before, [field]: place[field], [CODES[field]]: place[CODES[field]] };
  return { ...place, postCode: field === 'postCode' ? postcodeToKeep(typed, place.postCode, formats) : place.postCode };
}

/** What an earlier pick has filled in unseen belongs to another place once the user types over it. */
export function afterTyping(before: Place, field: PlaceField, rules: PlaceRules | undefined): Place {
  return withoutHidden(isRegion(field) ? { ...before, [CODES[field]]: '' } : before, rules);
}

export function withoutHidden(whole: Place, rules: PlaceRules | undefined): Place {
  const place = { ...whole };
  for (const field of ['postCode', 'suburb', 'state', 'province'] as const) {
    if (rules?.needs[field] !== 'hidden') continue;
    place[field] = '';
    if (isRegion(field)) place[CODES[field]] = '';
  }
  return place;
}
