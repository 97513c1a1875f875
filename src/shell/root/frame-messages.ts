/*
 * Listens for messages posted to the window and acts on those whose origin passes isOwnPage. An
 * object shaped like a download is fetched, announced by toasts and opened; a string with the
 * launch prefix has its remainder opened in the system browser. The frame gets no reply, so
 * failures show in the console and, for a download, in a toast.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Failure } from '@app/core/failure';
import { isOwnPage } from '@app/core/frame-sender';
import { homeOrigin } from '@app/core/settings';
import { Files } from '@app/platform/media/files';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** What a framed page sends to have a document downloaded. */
interface Download {
  action: typeof AppConstants.EVENT_IFRAME_DATA_ACTION_DOWNLOAD;
  url: string;
  fileName: string;
  headers?: { Authorization?: string };
}

const STARTED = 3000;
const ENDED = 2000;

/** Does what the carrier's own pages ask for from inside their frames: download a document, open an address outside the app. */
@Injectable({ providedIn: 'root' })
export class FrameMessages {
  private readonly alerts = inject(AlertUtil);
  private readonly files = inject(Files);
  private readonly systemBrowser = inject(SystemBrowser);

  constructor() {
    inject(InAppBrowser); // hears its own pages before anybody else does
    addEventListener(AppConstants.EVENT_IFRAME_MESSAGE, ({ origin, data }: MessageEvent<unknown>) => {
      if (isOwnPage(origin)) this.answer(data);
    });
  }

  private async downloadFile({ url, fileName, headers }: Download): Promise<void> {
    // Keeps only what follows the last slash or backslash: '../../label.pdf' becomes 'label.pdf',
    // so a page can't choose a folder.
    const name = fileName.split(/[\\/]/).at(-1) ?? '';
    void this.alerts.showAlertToast(['file_downloading', { name }], STARTED);
    try {
      // webPage is called inside the try, so a refused address ends in the same toast as a failed
      // download. Of the page's headers only Authorization is passed on.
      const document = await this.files.download(webPage(url), headers?.Authorization ? { Authorization: headers.Authorization } : {});
      void this.alerts.showAlertToast(['file_downloaded', { name }], ENDED);
      // Has its own catch: a document that can't be opened was still downloaded, and the outer
      // catch would tell the user otherwise.
      await this.files.open(name, document).catch((error: unknown) => console.error('The document was not opened', error));
    } catch (error) {
      console.error('The document was not downloaded', error);
      void this.alerts.showAlertToast(['file_notDownloaded', { name }], ENDED);
    }
  }

  private answer(data: unknown): void {
    if (isDownload(data)) void this.downloadFile(data);
    if (typeof data !== 'string' || !data.startsWith(AppConstants.EVENT_LAUNCHEXTBROWSER)) return;
    const address = data.slice(AppConstants.EVENT_LAUNCHEXTBROWSER.length);
    this.systemBrowser.open(address).catch((error: unknown) => console.error('The address was not opened', error));
  }
}

function isDownload(data: unknown): data is Download {
  // Destructuring null would throw, hence the empty object; a string has none of these properties
  // and is turned down below.
  const { action, url, fileName } = (data ?? {}) as Partial<Download>;
  return action === AppConstants.EVENT_IFRAME_DATA_ACTION_DOWNLOAD && typeof url === 'string' && typeof fileName === 'string';
}

function webPage(address: string): string {
  const url = URL.parse(address);
  // Passes https on whatever host, and homeOrigin whatever its scheme. URL.parse gives null for a
  // relative address, which is refused too.
  if (url?.protocol !== 'https:' && url?.origin !== homeOrigin) throw new Failure('address');
  return url.href;
}
