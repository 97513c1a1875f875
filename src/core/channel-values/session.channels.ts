import * as Channels from '../constants/channels';
import { VERIFY_SCHEDULEPICKUP_FLOW, VERIFY_SHIPMENT_FLOW } from '../constants/verification';

/** Sign-in, language, country, theme, connection, time in the background. */
export interface SessionChannels {
  [Channels.EVENT_LOGIN]: [];
  [Channels.EVENT_LOGOUT]: [];
  [Channels.EVENT_FORCE_LOGOUT_NEW]: [forced: true];
  [Channels.PAGE_DELETEACCOUNT_TOAST]: [origin: string];
  [Channels.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_RESTART]: [];
  [Channels.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP]: [];
  [Channels.EVENT_CHANGE_LABEL]: [languageCode: string];
  [Channels.LANGUAGE_NAME_REFRESH]: [languageName: string];
  [Channels.EVENT_COUNTRY_CHANGE]: [countryCode: string];
  /** Without a theme the saved one is applied. */
  [Channels.EVENT_SET_APP_THEME]: [theme?: string];
  [Channels.EVENT_NETWORK_ONLINE]: [];
  [Channels.EVENT_NETWORK_OFFLINE]: [];
  [Channels.EVENT_TRIGGER_ONLINE_EVENTS]: [];
  /** With the seconds that the app was in the background. */
  [Channels.EVENT_TIMER_RESUME]: [seconds: number];
  [Channels.EVENT_SHIPMENTCREATION_OTPREVALIDATE]: [
    expiryUnit: string,
    flow: typeof VERIFY_SHIPMENT_FLOW | typeof VERIFY_SCHEDULEPICKUP_FLOW,
    verificationMethod: string,
  ];
}
