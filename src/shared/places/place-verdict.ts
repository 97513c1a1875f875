import { PLACE_FIELDS, PlaceField, REFERENCE } from './place';
import { Checked } from './place-check';
import { Outcome } from './place-outcomes';
import { PlaceRules } from './place-rules.service';

/** What the user is told about a verified place. */
export interface Verdict {
  /** The one field that gets a message, and its label key. */
  problem?: { field: PlaceField; label: string };
  good: PlaceField[];
}

/** A wrong state makes the city wrong too, and a wrong city the postcode: the widest field is the one to mend. */
const WIDEST_FIRST: readonly PlaceField[] = ['province', 'state', 'suburb', 'city', 'postCode'];

/** Picks the one message to show. A field that is wrong by itself comes before a mismatch, and takes all ticks away. */
export function rearrangePELMOValidations(outcomes: Checked['outcomes'], rules: PlaceRules): Verdict {
  const labelOf = (field: PlaceField) => labels(field, rules)[outcomes[field]];
  const invalid = WIDEST_FIRST.find((field) => outcomes[field] === 'unknown' || outcomes[field] === 'format');
  const field = invalid ?? WIDEST_FIRST.find(labelOf);
  const label = field && labelOf(field);
  return {
    problem: field && label ? { field, label } : undefined,
    good: invalid ? [] : PLACE_FIELDS.filter((each) => outcomes[each] === 'good'),
  };
}

function labels(field: PlaceField, { needs }: PlaceRules): Partial<Record<Outcome, string>> {
  const isState = field !== 'province' && needs.state === 'mandatory';
  return {
    failed: 'common_serverError',
    unknown: REFERENCE[field].unknown,
    unknownHere: REFERENCE[field].unknown,
    format: 'ulvo_errorMsgFormat',
    postcodeAndCity: 'ulvo_errorMsgZipCity',
    suburbAndCity: 'ulvo_errorMsgSuburb',
    postcodeRegionAndCity: isState ? 'ulvo_errorMsgPostCdStateCity' : 'ulvo_errorMsgPostCdProvinceCity',
    suburbRegionAndCity: isState ? 'ulvo_errorMsgSuburbStateCity' : 'ulvo_errorMsgSuburbProvinceCity',
  };
}
