import { Indicator } from './indicator';

/** One way in which the user wants to hear from the carrier. */
export interface CommPreference {
  _id?: string;
  /** The channel, such as "PSH" for push messages. */
  commPrefType: string;
  isActive: Indicator;
  countryCd?: string;
  isChecked?: boolean;
  /** More is told about the channel: push messages, among the app's own preferences. */
  isInfo?: boolean;
}
