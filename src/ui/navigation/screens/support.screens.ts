export interface SupportScreens {
  /** Asks to turn push messages on. */
  'notification-permission-drawer': { result: undefined };

  /** What the people of the user's country have to know. */
  'info-alert-drawer': { result: undefined };
}
