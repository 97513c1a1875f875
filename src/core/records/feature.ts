import { Indicator } from './indicator';

/** Something that the app offers in the user's country. */
export interface Feature {
  code: string;
  title?: string;
  /** "Y" for an entry of the side menu. */
  isMenu?: Indicator;
  active?: Indicator;
  icon?: string;
  isNew?: Indicator;
  seq?: string;
}
