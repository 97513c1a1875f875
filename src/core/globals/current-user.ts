export class CurrentUser {
  userId?: string;
  userEmail?: string;
  userMobileNo?: string;
  userFirstName?: string;
  userLastName?: string;
  /** Two capitals. */
  userCountryCd?: string;
  userLanguageCode?: string;
  /** "+" and the international dialling code of the user's country. */
  userInternationalDailInNo?: string;
  notifyShipment?: string;
  notifyPromotion?: string;
  notifyInfo?: string;
  /** Without it the next start signs the user out. */
  keepLoggedIn = true;
}

/** The account whose e-mail address waits to be verified. */
export class EmailVerificationSettings {
  ctryCd?: string;
  langCd?: string;
  email?: string;
  mobileNo?: string;
}
