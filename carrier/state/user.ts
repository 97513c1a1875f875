export interface Consent {
  privacyConsent?: string;
  marketingConsent?: string;
  advertisingConsent?: string;
}

export interface UserSettings {
  languageCd: string;
  notifyShipment: string;
  notifyPromotion: string;
  notifyInfo: string;
  /** Logo and signature for paperless invoices, and when the app last asked for a review. */
  [more: string]: string;
}

export interface User {
  _id: string;
  /** In lower case. */
  email: string;
  /** In international form. */
  mobilePhoneNo: string;
  firstNm: string;
  lastNm: string;
  countryCd: string;
  settings: UserSettings;
  consent: Consent;
  /** Hashes, that of the present one first. */
  passwords: string[];
  hasExpiredPassword?: boolean;
  /** Wrong passwords since the last right one. */
  mistakes: number;
  blockedUntil: number;
  /** The link in the e-mail, as long as nobody has followed it. */
  link?: { token: string; expires: number; mistakes: number };
  /** An account that the app may not be used with. */
  isNotAdmitted?: boolean;
  /** The billing portal: an account of its own there, or one without invoices. */
  billing?: 'open' | 'empty';
}
