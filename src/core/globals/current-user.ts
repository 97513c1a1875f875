export class CurrentUser {
  userId?: string;
  userEmail?: string;
  /** Of the user who was signed in before. */
  formerEmail?: string;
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
