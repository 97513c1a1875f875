/*
 * Plays a BrowserWindow with the plugin's web view. Listeners are registered first, then the view
 * is opened, and its id releases the events that were held back until then. Events become reports
 * to the window, the returned controls become calls to the plugin, and the close event ends the
 * window with whatever closedBy holds by then.
 */
import { InAppBrowser, OpenWebViewOptions, ToolBarType } from '@capgo/capacitor-inappbrowser';
import { BrowserOptions } from './browser-options';
import { BrowserControls, BrowserWindow, ClosedBy } from './browser-window';

/** Pages post their messages to their parent, which in a window of its own is the page itself. */
const PASS_MESSAGES_ON = `
  if (!window.passesMessagesOn) {
    window.passesMessagesOn = true;
    addEventListener('message', ({ source, data }) => {
      if (source === window) mobileApp.postMessage({ detail: { message: typeof data === 'string' ? data : JSON.stringify(data) } });
    });
  }`;

/** The in-app browser of a phone: a web view of its own, which shares nothing with the app's. */
export async function openPhoneWindow(window: BrowserWindow, address: string, options: BrowserOptions): Promise<BrowserControls> {
  // Stays unsettled when opening fails, so no handler runs; BrowserWindow then ends with
  // "failure", which removes the listeners.
  const opened = Promise.withResolvers<string>();
  // The last address that was told, for the load and error reports, whose handlers take none from
  // their events.
  let current = address;
  // The close button is assumed unless the confirm event or close() has set something else before
  // the close event comes.
  let closedBy: ClosedBy = 'closeButton';

  // Listeners hear the events of every web view, so those with another id are passed over.
  const mine =
    <E extends { id?: string }>(handle: (event: E) => void) =>
    (event: E) =>
      void opened.promise.then((id) => event.id === id && handle(event));
  const run = async (code: string) => InAppBrowser.executeScript({ id: await opened.promise, code });

  const listeners = await Promise.all([
    InAppBrowser.addListener(
      'urlChangeEvent',
      mine(({ url }) => {
        current = url;
        window.report('loadstart', url);
      }),
    ),
    InAppBrowser.addListener(
      'browserPageLoaded',
      mine(() => {
        // Repeated after each load, because a new document has lost the listener; the flag in the
        // script keeps it from being added twice to the same one.
        void run(PASS_MESSAGES_ON);
        window.report('loadstop', current);
      }),
    ),
    InAppBrowser.addListener(
      'pageLoadError',
      mine(() => window.report('loaderror', current)),
    ),
    InAppBrowser.addListener(
      'messageFromWebview',
      mine(({ detail }) => window.report('message', String(detail?.['message']))),
    ),
    InAppBrowser.addListener(
      'confirmBtnClicked',
      mine(() => (closedBy = 'closeDialog')),
    ),
    InAppBrowser.addListener(
      'closeEvent',
      mine(() => window.end(closedBy)),
    ),
  ]);
  // also when it couldn't be opened
  void window.closed.then(() => listeners.forEach((listener) => void listener.remove()));

  // Must come before the opening, or the page could still load from the old cache.
  if (options.clearcache === 'yes') await InAppBrowser.clearCache();
  const { id } = await InAppBrowser.openWebView(translate(address, options));
  opened.resolve(id);
  return {
    show: () => void InAppBrowser.show({ id }),
    close: () => {
      // Set before the call, so that the close event finds it.
      closedBy = 'app';
      void InAppBrowser.close({ id });
    },
    run: (script) => void run(script),
    // JSON.stringify makes the CSS a string literal, so quotes and line breaks in it can't end the
    // script's string early.
    addStyle: (css) =>
      void run(`document.head.append(Object.assign(document.createElement('style'), { textContent: ${JSON.stringify(css)} }))`),
  };
}

function translate(address: string, options: BrowserOptions): OpenWebViewOptions {
  // Read at each opening, so the toolbar takes the colours that the app has at that moment.
  const look = getComputedStyle(document.body);
  const title = options.windowtitlecaption?.trim() ?? '';
  // Takes away the toolbar and the way back together, since either could let the user out.
  const fixed = options.suppresscloseaction === 'yes';
  return {
    url: address,
    title: options.urldomainaswindowtitle === 'yes' ? new URL(address).host : title,
    hidden: options.hidden === 'yes',
    toolbarType: fixed ? ToolBarType.BLANK : ToolBarType.COMPACT,
    toolbarColor: look.getPropertyValue('--paper').trim(),
    toolbarTextColor: look.getPropertyValue('--ink').trim(),
    activeNativeNavigationForWebview: options.hardwareback === 'yes',
    disableGoBackOnNativeApplication: fixed,
    handleDownloads: true,
    closeModal: options.closebuttonconfirmation === 'yes',
    closeModalTitle: options.closebuttonconfirmationtitle,
    closeModalDescription: options.closebuttonconfirmationmsg,
    closeModalOk: options.closebuttonconfirmationoktxt,
    closeModalCancel: options.closebuttonconfirmationcanceltxt,
  };
}
