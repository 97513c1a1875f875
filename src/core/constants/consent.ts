/**
 * Gives three kinds of consent the texts that identify them.
 */
export const CONSENT_TYPE_PRIVACY = 'privacyConsent';
export const CONSENT_TYPE_MARKETING = 'marketingConsent';
export const CONSENT_TYPE_ADVERTISING = 'advertisingConsent';
