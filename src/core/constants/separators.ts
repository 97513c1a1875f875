/*
 * Country and general settings pack lists into one text: these characters split them.
 */

/** Entries of a list setting, and the fields of an entry; the latter also splits plain lists. */
export const CONTACTUS_SEPERATOR_MODULE = '|';
export const CONTACTUS_SEPERATOR_OTHERSETTINGS = '^';

/** Chat teams, the fields of a team, and the locales in its locale field. */
export const CHAT_SEPERATOR_MODULE = '|';
export const CHAT_SEPERATOR_OTHERSETTINGS = '^';
export const CHAT_SEPERATOR_LOCALE = '~';

/** Countries that show maps differently. */
export const GOOGLE_MAPS_DISPLAY_DISABLED_LIST_SEPARATOR_COUNTRY = '^';
