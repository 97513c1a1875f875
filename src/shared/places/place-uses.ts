import { PostcodeFormat } from '@app/core/records/postcode-format';
import { LATIN_IN_ADDRESSES, LATIN_IN_QUOTES } from './characters';
import { ADDRESS_OUTCOMES, OutcomeTables, QUOTE_OUTCOMES } from './place-outcomes';
import { allFormats, likelyFormats } from './postcodes';

/** All that differs between the place of a quote and the place in an address. */
export interface PlaceUse {
  /** The characters of countries without a script of their own. */
  latin: RegExp;
  /** Which country's settings may allow another script: the place's or the user's. */
  scriptOf: 'place' | 'user';
  /** Other characters get no suggestions. Where this is off, the reference data still judges them when the field is left. */
  refusesOtherCharacters: boolean;
  /** Milliseconds without typing until suggestions are asked for. */
  pause: number;
  /** Suggested cities name their suburb also where they name their postcode. */
  suggestsCityInFull: boolean;
  /** Nothing is verified while a mandatory field is shown as missing. */
  waitsForMissing: boolean;
  verifiesSuburbWithRegion: boolean;
  showsTicks: boolean;
  outcomes: OutcomeTables;
  /** The formats that the message about a malformed postcode names. */
  formatsFor(postcode: string, formats: readonly PostcodeFormat[]): string;
}

export const IN_QUOTE: PlaceUse = {
  latin: LATIN_IN_QUOTES,
  scriptOf: 'place',
  refusesOtherCharacters: true,
  pause: 100,
  suggestsCityInFull: false,
  waitsForMissing: true,
  verifiesSuburbWithRegion: false,
  showsTicks: true,
  outcomes: QUOTE_OUTCOMES,
  formatsFor: likelyFormats,
};

export const IN_ADDRESS: PlaceUse = {
  latin: LATIN_IN_ADDRESSES,
  scriptOf: 'user',
  refusesOtherCharacters: false,
  pause: 1000,
  suggestsCityInFull: true,
  waitsForMissing: false,
  verifiesSuburbWithRegion: true,
  showsTicks: false,
  outcomes: ADDRESS_OUTCOMES,
  formatsFor: (_, formats) => allFormats(formats),
};
