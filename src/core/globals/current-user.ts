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
  /** The language that the app is to speak as soon as it has the labels. */
  wantedLanguageCode?: string;
  /** What is left to do of a move to the user's country while something of it hasn't come. */
  unfinishedMove?: 'language and rules' | 'rules';
  /** "+" and the international dialling code of the user's country. */
  userInternationalDailInNo?: string;
  notifyShipment?: string;
  notifyPromotion?: string;
  notifyInfo?: string;
  /** Without it the next start signs the user out. */
  keepLoggedIn = true;
}
