import { Indicator } from './indicator';

/** A language that the app offers in a country. */
export interface SupportedLanguage {
  _id: string;
  countryCd: string;
  name: string;
  /** The language's name in itself. */
  localName: string;
  code: string;
  isDefault: Indicator;
  seq: string;
}
