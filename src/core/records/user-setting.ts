import { Indicator } from './indicator';

/** The user's settings as stored; empty for a user without any. */
export interface UserSetting {
  _id?: string;
  languageCd?: string;
  notifyShipment?: Indicator;
  notifyPromotion?: Indicator;
  notifyInfo?: Indicator;
  /** Logo and signature for paperless invoices. */
  logo?: string;
  logoFileName?: string;
  logoMimeType?: string;
  signature?: string;
  signatureFileName?: string;
  signatureMimeType?: string;
  signatureName?: string;
  signatureTitle?: string;
  /** When the app last asked for a review in the store. */
  lastInAppReviewPromptDt?: string;
}
