/** Opens a link in the device's own browser. */
export const ANCHOR_TARGET_SYSTEM = '_system';

/** How pages in the app's browser look and close. Who needs another title or dark mode changes a copy. */
export const INAPPBROWSER_OPTIONS_ANDROID = {
  location: 'yes',
  hidden: 'no',
  hideurlbar: 'yes',
  zoom: 'no',
  hardwareback: 'yes',
  mediaPlaybackRequiresUserAction: 'no',
  shouldPauseOnSuspend: 'no',
  closebuttoncaption: 'X',
  closebuttoncolor: '#000000',
  closebuttonconfirmation: 'no',
  closebuttonconfirmationtitle: 'Exit',
  closebuttonconfirmationmsg: 'Are you sure?',
  closebuttonconfirmationoktxt: 'Ok',
  closebuttonconfirmationcanceltxt: 'Cancel',
  navigationbuttoncolor: '#000000',
  windowtitlecaption: ' ',
  disallowoverscroll: 'no',
  toolbar: 'yes',
  toolbarcolor: '#cc3226',
  enableViewportScale: 'yes',
  allowInlineMediaPlayback: 'no',
  presentationstyle: 'fullscreen',
  fullscreen: 'yes',
  hidespinner: 'no',
  transitionstyle: 'fliphorizontal',
  toolbarposition: 'top',
  hidenavigationbuttons: 'yes',
  showlockbutton: 'no',
  urldomainaswindowtitle: 'no',
  isdynamicwindowtitlecaption: 'no',
} as const;

/** Names the host, and shows its certificate on a tap. */
export const INAPPBROWSER_OPTIONS_ANDROID_SECURE = {
  ...INAPPBROWSER_OPTIONS_ANDROID,
  showlockbutton: 'yes',
  urldomainaswindowtitle: 'yes',
  popupclosebuttontext: 'Close',
  connectionnotsecuretitle: 'Connection is not secure',
  connectionnotsecuredesc: 'The site you are accessing does not appear to be secure.',
  connectionsecuretitle: 'Connection is secure',
  hostnamelbl: 'Hostname',
  subjectlbl: 'Subject',
  issuerlbl: 'Issuer',
  versionlbl: 'Version',
  sigalglbl: 'Signature algorithm',
  validfromlbl: 'Valid from',
  validtolbl: 'Valid until',
} as const;

/** Payment pages start without what earlier ones left. */
export const INAPPBROWSER_OPTIONS_ANDROID_PAYMENT = { ...INAPPBROWSER_OPTIONS_ANDROID, clearcache: 'yes' } as const;
export const INAPPBROWSER_OPTIONS_ANDROID_PAYMENT_SECURE = { ...INAPPBROWSER_OPTIONS_ANDROID_SECURE, clearcache: 'yes' } as const;
