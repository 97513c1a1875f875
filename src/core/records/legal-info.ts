/** A legal document: its text, or the address of its page. */
export interface LegalInfo {
  _id: string;
  /** Or "ALL". */
  countryCd: string;
  languageCd: string;
  link?: string;
  legalTxt?: string;
  /** The kind of document, such as "TU" for the terms of use. */
  type: string;
  description?: string;
  seq?: string;
  title?: string;
  sortOrder: number;
}
