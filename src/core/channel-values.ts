import * as AppConstants from './constants/app-constants';

/** What travels on the channels of the event bus. One that isn't named here carries nothing, or a record of the pages that share it. */
export interface ChannelValues {
  [AppConstants.EVENT_SYNCH_COMPLETE]: [modules: readonly string[]];
  [AppConstants.REFRESH_INFO_ALERTS]: [open: boolean];

  [AppConstants.EVENT_FORCE_LOGOUT]: [reason: string];
  [AppConstants.EVENT_FORCE_LOGOUT_NEW]: [forced: true];
  [AppConstants.PAGE_DELETEACCOUNT_TOAST]: [origin: string];
  [AppConstants.EVENT_CHANGE_LABEL]: [languageCode: string];
  [AppConstants.LANGUAGE_NAME_REFRESH]: [languageName: string];
  [AppConstants.EVENT_COUNTRY_CHANGE]: [countryCode: string];
  /** Without a theme the saved one is applied. */
  [AppConstants.EVENT_SET_APP_THEME]: [theme?: string];
  /** With the seconds that the app was in the background. */
  [AppConstants.EVENT_TIMER_RESUME]: [seconds: number];
  [AppConstants.EVENT_SHIPMENTCREATION_OTPREVALIDATE]: [
    expiryUnit: string,
    flow: typeof AppConstants.VERIFY_SHIPMENT_FLOW | typeof AppConstants.VERIFY_SCHEDULEPICKUP_FLOW,
    verificationMethod: string,
  ];

  [AppConstants.EVENT_RELOADDASHBOARD]: [onHomeTab?: boolean];
  [AppConstants.EVENT_LAUNCH_INAPPREVIEW_PROMPT]: [module: string];
  [AppConstants.EVENT_LAUNCH_IFRAME_BROWSER]: [url: string];
  [AppConstants.EVENT_LAUNCH_IFRAME_BROWSER_INVORA]: [url: string];

  [AppConstants.EVENT_SETADOBEISCREATESHIPMENT]: [mode: string];
  [AppConstants.EVENT_RATESBACKTOSTEP1]: [{ _clear: boolean }];
  [AppConstants.EVENT_RESETSHIPMENTINSURANCE]: [{ insuranceTerms: boolean; insuredValue: number | null }];
  [AppConstants.EVENT_RESETEXTENDEDLIABILITY]: [{ insuranceTerms: boolean }];
  [AppConstants.EVENT_SHIPMENTCREATION_SETDECLAREDINSURED]: [{ declaredValue: number; insuredValue: number }];
}
