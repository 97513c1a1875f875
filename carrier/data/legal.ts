/*
 * Holds the legal texts as plain paragraphs and turns them into the flat list of records that
 * legalInfo returns for one country. A document's position in the array gives its seq, and its
 * type goes into the record ids and the link, so moving or renaming an entry changes what callers
 * see. Six documents make twelve records, and a thirteenth carries the legal notice worded for the
 * country.
 */
import { countryName } from './countries.ts';

interface LegalDocument {
  /**
   * Has to be unique, since both record ids and the path of the page are built from it.
   */
  type: string;
  title: string;
  paragraphs: string[];
}

/** In the order in which the app lists them. */
export const LEGAL_DOCUMENTS: readonly LegalDocument[] = [
  {
    type: 'AC',
    title: 'Accessibility',
    paragraphs: [
      'The app works with screen readers, by keyboard and with large text.',
      'Something stands in your way? Write to us: we answer within two working days.',
    ],
  },
  {
    type: 'TU',
    title: 'Terms of use',
    paragraphs: [
      'You can follow parcels, ask for prices, create shipments and have them picked up.',
      'A price is an offer until the shipment is created. Goods that may not be carried are refused.',
    ],
  },
  {
    type: 'PN',
    title: 'Privacy notice',
    paragraphs: [
      'We use your contact details and those of your receivers to carry your shipments, and for nothing else without your consent.',
      'They are deleted when you delete your profile.',
    ],
  },
  {
    type: 'FA',
    title: 'Fraud awareness',
    paragraphs: [
      'We never ask for your password or for a payment in a text message.',
      'A link looks strange? Don’t open it: type the waybill number into the app instead.',
    ],
  },
  {
    type: 'DR',
    title: 'Dispute resolution',
    paragraphs: ['Tell us about lost or damaged parcels within 30 days. If we don’t agree, an independent office decides.'],
  },
  { type: 'LN', title: 'Legal notice', paragraphs: ['Trevik, 1 Harbour Street, Antwerp, Belgium. The app is offered by Trevik itself.'] },
];

/** Each document once as a link to its page and once as text, for both ways of showing them. */
export function legalInfo(countryCd: string, origin: string) {
  const entries = LEGAL_DOCUMENTS.flatMap(({ type, title, paragraphs }, index) => {
    const entry = { countryCd: 'ALL', languageCd: 'en', type, description: title, seq: String(index + 1) };
    return [
      { ...entry, _id: `${type}-link`, link: `${origin}/static/legal/documents/${type}`, legalTxt: '' },
      { ...entry, _id: `${type}-text`, link: '', legalTxt: paragraphs.map((text) => `<p>${text}</p>`).join('') },
    ];
  });
  // Found by its id: without a document of type LN no record for the country is added.
  const notice = entries.find(({ _id }) => _id === 'LN-text');
  // Keeps the type, title and seq "6" of the general notice. The fields below the spread have to
  // follow it, or the general values would overwrite them.
  const own = notice && {
    ...notice,
    _id: `LN-text-${countryCd}`,
    countryCd,
    legalTxt: `${notice.legalTxt}<p>In ${countryName(countryCd)} we are represented by our own office.</p>`,
  };
  return own ? [...entries, own] : entries;
}
