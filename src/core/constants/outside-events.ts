// Messages of framed pages.
export const EVENT_IFRAME_MESSAGE = 'message';
export const EVENT_IFRAME_DATA_ACTION_DOWNLOAD = 'download';
/** A page that should ask for the system's browser gets this parameter, with EVENT_LAUNCHEXTBROWSER as its value. */
export const EVENT_PARAM_EVENTIDENTIFIER = 'eventIdentifier';
/** The address to open follows it. */
export const EVENT_LAUNCHEXTBROWSER = 'launchExtBrowser-';

// Addresses that the web portal wants opened follow these. The payment's begins like any other's: test it first.
export const EVENT_LAUNCHPAYMENTEXTBROWSER_PLIVEX = 'Plivex_LaunchExtBrowser_Payment_';
export const EVENT_LAUNCHPAYMENTEXTBROWSER_PAY_CLOSURE_PLIVEX = 'Plivex_LaunchExtBrowser_Pay_Closure_';
export const EVENT_LAUNCHEXTBROWSER_PLIVEX = 'Plivex_LaunchExtBrowser_';
