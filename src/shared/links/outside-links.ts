import { inject, Injectable } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { Failure } from '@app/core/failure';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { DeviceInfo } from '@app/platform/device-info';
import { Files } from '@app/platform/media/files';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** How the crash log names a document that couldn't be opened. */
export interface LoggedAs {
  module: string;
  error: string;
}

/** Opens links that come from settings, labels and the backend. Only web addresses are followed; the user is told when one can't be. */
@Injectable({ providedIn: 'root' })
export class OutsideLinks {
  private readonly alerts = inject(AlertUtil);
  private readonly browser = inject(InAppBrowser);
  private readonly device = inject(DeviceInfo);
  private readonly files = inject(Files);
  private readonly downloading = new Attempt();

  /** Shows a web page in the in-app browser, which hands "http://" to the system's own. Ends when it has closed. */
  async open(link: string): Promise<void> {
    const url = webAddress(link);
    const closedBy = url ? await this.browser.openLink(url.href).closed : 'failure';
    if (closedBy === 'failure') await this.alerts.showAlert('common_titleError', 'common_serverError');
  }

  /** For a link that may be a PDF: Android's web view can't show one, so there it is downloaded. */
  openDocument(link: string, loggedAs: LoggedAs): Promise<void> {
    return link.includes('.pdf') && this.device.platform === 'Android' ? this.openPDF(link, loggedAs) : this.open(link);
  }

  /** Downloads a PDF and opens it in the device's viewer. */
  openPDF(link: string, { module, error }: LoggedAs): Promise<void> {
    return this.downloading.run(() =>
      this.alerts.while(() => this.download(link)).catch((cause: unknown) => this.alerts.showSystemError(module, error, cause)),
    );
  }

  private async download(link: string): Promise<void> {
    const url = webAddress(link);
    if (!url) throw new Failure('address');
    const content = await this.files.download(url.href);
    await this.files.open(pdfName(url), new Blob([content], { type: 'application/pdf' }));
  }
}

export function webAddress(link: string): URL | undefined {
  const url = URL.parse(link.trim());
  return url && ['http:', 'https:'].includes(url.protocol) ? url : undefined;
}

function pdfName({ pathname }: URL): string {
  const name = pathname.slice(pathname.lastIndexOf('/') + 1).replace(/\.pdf$/i, '');
  return `${name.replace(/(%[\da-f]{2}|[^\w-])+/gi, '_').replace(/^_|_$/g, '') || 'document'}.pdf`;
}
