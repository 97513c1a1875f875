import { PlaceField } from './place';

/** What the check of one field ends with. "Region" stands for the state or province. */
export type Outcome =
  | 'good'
  /** Nothing can be said, and the field may stay. */
  | 'undecided'
  /** The backend didn't answer, and the field has to be checked again. */
  | 'failed'
  | 'postcodeMissing'
  // wrong by itself
  | 'unknown'
  | 'format'
  // wrong beside other fields
  | 'unknownHere'
  | 'postcodeAndCity'
  | 'suburbAndCity'
  | 'postcodeRegionAndCity'
  | 'suburbRegionAndCity';

/** What is known when the backend has answered about a field and its neighbours. */
export interface Facts {
  /** "unlisted" when the reference data doesn't know the field's text at all, so that nothing more was asked. */
  reply: 'confirmed' | 'corrected' | 'rejected' | 'failed' | 'unlisted';
  /** The country wants a state or province. */
  needsRegion: boolean;
  needsPostcode: boolean;
  /** The field that tells the parts of a city apart in this country. */
  by: 'postCode' | 'suburb' | 'none';
  // The fields that took part
  postcode: boolean;
  city: boolean;
  suburb: boolean;
  region: boolean;
  // Those of them that a rejection names
  wrongPostcode: boolean;
  wrongCity: boolean;
  wrongSuburb: boolean;
  wrongRegion: boolean;
  /** The backend's postcode has all the significant characters of the typed one's format. */
  fullPostcodeInReply: boolean;
}

/** The first row whose facts all hold decides. */
export type OutcomeTable = readonly (readonly [when: Partial<Facts>, outcome: Outcome])[];
export type OutcomeTables = Record<PlaceField, OutcomeTable>;

/** For a postcode that has one of the country's formats. */
const POSTCODE: OutcomeTable = [
  [{ reply: 'confirmed' }, 'good'],
  [{ reply: 'failed' }, 'failed'],
  [{ reply: 'corrected', needsRegion: true, city: true, region: true }, 'postcodeRegionAndCity'],
  [{ reply: 'corrected', needsRegion: true, city: true }, 'postcodeAndCity'],
  [{ reply: 'corrected', needsRegion: true }, 'format'],
  [{ reply: 'corrected', city: true, fullPostcodeInReply: true }, 'postcodeAndCity'],
  [{ reply: 'corrected', city: true }, 'format'],
  [{}, 'unknown'],
];

const CITY: OutcomeTable = [
  [{ reply: 'confirmed' }, 'good'],
  [{ reply: 'failed' }, 'failed'],
  [{ reply: 'corrected', needsRegion: true, by: 'postCode', postcode: true, region: true }, 'postcodeRegionAndCity'],
  [{ reply: 'corrected', needsRegion: true, by: 'postCode', postcode: true }, 'postcodeAndCity'],
  [{ reply: 'corrected', needsRegion: true, by: 'suburb', suburb: true, region: true }, 'postcodeRegionAndCity'],
  [{ reply: 'corrected', needsRegion: true, by: 'suburb', suburb: true }, 'suburbAndCity'],
  [{ reply: 'corrected', needsRegion: true, by: 'none' }, 'undecided'],
  [{ reply: 'corrected', needsRegion: false, by: 'postCode' }, 'postcodeAndCity'],
  [{ reply: 'corrected', needsRegion: false, by: 'suburb' }, 'suburbAndCity'],
  [{}, 'unknown'],
];

const SUBURB: OutcomeTable = [
  [{ reply: 'confirmed' }, 'good'],
  [{ reply: 'unlisted', needsRegion: true }, 'unknownHere'],
  [{ reply: 'unlisted' }, 'unknown'],
  [{ reply: 'corrected', needsRegion: true, city: true, region: true }, 'suburbRegionAndCity'],
  [{ reply: 'corrected', needsRegion: false, city: false }, 'unknown'],
  [{ reply: 'corrected' }, 'suburbAndCity'],
  [{ needsRegion: true, wrongRegion: true, wrongCity: true }, 'suburbRegionAndCity'],
  [{ wrongCity: true }, 'suburbAndCity'],
  [{ wrongSuburb: true }, 'unknown'],
  [{ needsRegion: true, wrongRegion: true }, 'unknown'],
];

const REGION: OutcomeTable = [
  [{ reply: 'confirmed' }, 'good'],
  [{ reply: 'unlisted' }, 'unknown'],
  [{ reply: 'corrected', city: true, postcode: true }, 'postcodeRegionAndCity'],
  [{ reply: 'corrected' }, 'unknown'],
  [{ by: 'none' }, 'undecided'],
  [{ by: 'postCode', wrongPostcode: true, wrongCity: true }, 'postcodeRegionAndCity'],
  [{ by: 'postCode', wrongPostcode: true }, 'unknown'],
  [{ by: 'suburb', wrongSuburb: true, wrongCity: true }, 'suburbRegionAndCity'],
  [{ by: 'suburb', wrongSuburb: true }, 'unknown'],
  [{ wrongCity: true }, 'unknown'],
  [{ wrongRegion: true }, 'unknown'],
];

export const QUOTE_OUTCOMES: OutcomeTables = { postCode: POSTCODE, city: CITY, suburb: SUBURB, state: REGION, province: REGION };

export const ADDRESS_OUTCOMES: OutcomeTables = {
  ...QUOTE_OUTCOMES,
  city: [
    [{ reply: 'corrected', by: 'postCode', postcode: false, needsPostcode: true }, 'postcodeMissing'],
    [{ reply: 'corrected', by: 'postCode', postcode: false }, 'unknown'],
    [{ reply: 'corrected', needsRegion: true, by: 'suburb', suburb: true, region: true }, 'suburbRegionAndCity'],
    ...CITY,
  ],
  suburb: [[{ reply: 'unlisted' }, 'unknown'], [{ reply: 'corrected', city: false }, 'unknown'], ...SUBURB],
};

export function outcomeIn(table: OutcomeTable, facts: Facts): Outcome {
  const holds = (when: Partial<Facts>) => Object.entries(when).every(([fact, value]) => facts[fact as keyof Facts] === value);
  return table.find(([when]) => holds(when))?.[1] ?? 'undecided';
}
