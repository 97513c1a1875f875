export interface SupportScreens {
  /** Asks to turn push messages on. */
  'notification-permission-drawer': { result: undefined };
}
