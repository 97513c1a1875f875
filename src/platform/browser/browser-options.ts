/**
 * How an in-app browser looks and closes: the names and texts ("yes", "no") of the app's option sets, which are handed over
 * as they are. Names that aren't listed here have no meaning for this browser.
 */
export interface BrowserOptions {
  /** "yes": nothing is seen until the window is told to show itself. */
  hidden?: string;
  windowtitlecaption?: string;
  /** "yes": names the host that the page comes from. */
  urldomainaswindowtitle?: string;
  /** Words for the close button; "X" is its usual picture. */
  closebuttoncaption?: string;
  /** "yes": closing asks first, with the four texts that follow. */
  closebuttonconfirmation?: string;
  closebuttonconfirmationtitle?: string;
  closebuttonconfirmationmsg?: string;
  closebuttonconfirmationoktxt?: string;
  closebuttonconfirmationcanceltxt?: string;
  /** "yes": the user can't close it. */
  suppresscloseaction?: string;
  clearcache?: string;
  hardwareback?: string;
  [name: string]: string | undefined;
}
