export interface NotificationsScreens {
  /** The kinds of notices, each with its unread count. */
  'notification-center': { inputs: undefined };

  /** Asks to turn push messages on. */
  'notification-permission-drawer': { result: undefined };

  /** What the people of the user's country have to know. */
  'info-alert-drawer': { result: undefined };
}
