import { inject, Injectable } from '@angular/core';
import { Capacitor, CapacitorHttp } from '@capacitor/core';
import { EVENT_LOGOUT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Failure } from '@app/core/failure';
import { fromBase64, toBase64 } from './base64';
import { safeFileName } from './safe-file-name';

const FOLDER = 'documents';

/** Documents and pictures: fetched from the web, kept, and opened in the device's viewer. */
@Injectable({ providedIn: 'root' })
export class Files {
  constructor() {
    inject(Events).subscribe(EVENT_LOGOUT, () => void this.forgetAll());
  }

  /** Fails with "download" and the HTTP status when the server has no such document. */
  async download(address: string, headers: Record<string, string> = {}): Promise<Blob> {
    if (!Capacitor.isNativePlatform()) {
      const response = await fetch(address, { headers });
      if (!response.ok) throw new Failure('download', response.status);
      return response.blob();
    }
    // the phone fetches it, since a web view may not read from other hosts
    const reply = await CapacitorHttp.get({ url: address, headers, responseType: 'blob' });
    const { status, headers: sent } = reply;
    if (status < 200 || status > 299) throw new Failure('download', status);
    return fromBase64(reply.data as string, sent['Content-Type'] ?? sent['content-type'] ?? '');
  }

  /**
   * Opens a document under a name with its ending. A phone keeps it in the app's own folder, in place of one of the same name;
   * a browser hands it to the downloads, which no pop-up blocker stops.
   */
  async open(name: string, content: Blob): Promise<void> {
    const fileName = safeFileName(name);
    if (!Capacitor.isNativePlatform()) return download(fileName, content);
    const [path, { FileViewer }] = await Promise.all([write(fileName, content), import('@capacitor/file-viewer')]);
    await FileViewer.openDocumentFromLocalPath({ path });
  }

  /** Gives the address at which a page can show the picture. A phone keeps it like a document, a browser in memory. */
  async keepPicture(name: string, picture: Blob): Promise<string> {
    if (!Capacitor.isNativePlatform()) return `data:${picture.type};base64,${await toBase64(picture)}`;
    return Capacitor.convertFileSrc(await write(safeFileName(name), picture));
  }

  /** Labels, invoices and proofs of delivery are the user's who signs out. */
  private async forgetAll(): Promise<void> {
    if (!Capacitor.isNativePlatform()) return;
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    const folder = { path: FOLDER, directory: Directory.Data };
    await Filesystem.rmdir({ ...folder, recursive: true }).catch(() => console.info('There were no documents to remove'));
  }
}

async function write(name: string, content: Blob): Promise<string> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const file = { path: `${FOLDER}/${name}`, data: await toBase64(content), directory: Directory.Data, recursive: true };
  return (await Filesystem.writeFile(file)).uri;
}

function download(name: string, content: Blob): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
