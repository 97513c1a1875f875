import * as Contact from '@app/core/constants/contact';
import { CONTACTUS_SEPERATOR_MODULE, CONTACTUS_SEPERATOR_OTHERSETTINGS } from '@app/core/constants/separators';
import { ContactUsDetail } from '@app/core/records/contact-us-detail';
import { withoutBlanks } from '../working-hours-util';

export interface ContactPhoneEntry {
  phoneNumber: string;
  /** The label of its kind; none for a number of no known kind. */
  kind?: string;
  /** What its description says in brackets. */
  descriptionAdd: string;
}

/** The first kind with a word that the description contains is the number's. */
const PHONE_KINDS = [
  { label: Contact.CONTACTUS_LBL_TOLLFREE, words: [Contact.HAS_TXT_TOLL] },
  { label: Contact.CONTACTUS_LBL_TSUPPORT, words: [Contact.HAS_TXT_TECHNICAL] },
  { label: Contact.CONTACTUS_LBL_CSHOTLINE, words: [Contact.HAS_TXT_CS, Contact.HAS_TXT_ESS, Contact.HAS_TXT_HOTLINE] },
  { label: Contact.CONTACTUS_LBL_PHONE, words: [Contact.HAS_TXT_PHONE, Contact.HAS_TXT_OVERSEAS, Contact.HAS_TXT_INTERNATIONAL] },
];
/** A number of technical support counts as customer service, but isn't called so. */
const SHOWN_IN_ORDER = [
  [Contact.CONTACTUS_LBL_CSHOTLINE, Contact.CONTACTUS_LBL_TSUPPORT],
  [Contact.CONTACTUS_LBL_PHONE],
  [Contact.CONTACTUS_LBL_TOLLFREE],
  [undefined],
];

export function phoneEntriesOf(phoneNumbers: ContactUsDetail['phoneNumbers']): ContactPhoneEntry[] {
  const entries = phoneNumbers.map(({ phoneNumber, description }) => ({
    phoneNumber,
    kind: PHONE_KINDS.find(({ words }) => words.some((word) => description?.toLowerCase().includes(word)))?.label,
    descriptionAdd: description?.match(/\([^(]*/)?.[0] ?? '',
  }));
  return SHOWN_IN_ORDER.flatMap((kinds: readonly (string | undefined)[]) => entries.filter(({ kind }) => kinds.includes(kind)));
}

/** An entry of the setting reads "category^flag"; a category without one shows its numbers. */
export function showsPhones(category: string, phoneNumberFromMenuDisplay = ''): boolean {
  const entry = entriesOf(phoneNumberFromMenuDisplay).find(([name]) => name && name.toUpperCase() === category.toUpperCase());
  return !entry || withoutBlanks(entry[1] ?? 'Y').toUpperCase() === 'Y';
}

/** An entry of the setting reads "category^category^…^page^flag"; the flag "D" hides its categories from who comes from that page. */
export function isHidden(category: string, page: string, contactusDisplay = ''): boolean {
  return entriesOf(contactusDisplay)
    .filter((fields) => fields.at(-2) === page && fields.at(-1) === Contact.CONTACTUS_DISABLED)
    .flatMap((fields) => fields.slice(0, fields.indexOf(page)))
    .some((field) => field.toUpperCase().includes(category.toUpperCase()));
}

function entriesOf(setting: string): string[][] {
  return setting.split(CONTACTUS_SEPERATOR_MODULE).map((entry) => entry.split(CONTACTUS_SEPERATOR_OTHERSETTINGS));
}
