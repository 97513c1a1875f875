import { Injectable } from '@angular/core';
import { Capacitor, CapacitorHttp } from '@capacitor/core';
import { Failure } from '../core/failure';
import { fromBase64, toBase64 } from './base64';
import { safeFileName } from './safe-file-name';

/** Documents: fetched from the web, and opened in the device's viewer. */
@Injectable({ providedIn: 'root' })
export class Files {
  /** Fails with "download" and the HTTP status when the server has no such document. */
  async download(address: string, headers: Record<string, string> = {}): Promise<Blob> {
    if (!Capacitor.isNativePlatform()) {
      const response = await fetch(address, { headers });
      if (!response.ok) throw new Failure('download', response.status);
      return response.blob();
    }
    // the phone fetches it, since a web view may not read from other hosts
    const { status, data, headers: sent } = await CapacitorHttp.get({ url: address, headers, responseType: 'blob' });
    if (status < 200 || status > 299) throw new Failure('download', status);
    return fromBase64(data as string, sent['Content-Type'] ?? sent['content-type'] ?? '');
  }

  /**
   * Opens a document under a name with its ending. A phone keeps it in the app's own folder, in place of one of the same name;
   * a browser hands it to the downloads, which no pop-up blocker stops.
   */
  async open(name: string, content: Blob): Promise<void> {
    const fileName = safeFileName(name);
    if (!Capacitor.isNativePlatform()) return download(fileName, content);
    const [{ Directory, Filesystem }, { FileViewer }] = await Promise.all([
      import('@capacitor/filesystem'),
      import('@capacitor/file-viewer'),
    ]);
    const { uri } = await Filesystem.writeFile({ path: fileName, data: await toBase64(content), directory: Directory.Data });
    await FileViewer.openDocumentFromLocalPath({ path: uri });
  }
}

function download(name: string, content: Blob): void {
  const link = document.createElement('a');
  link.href = URL.createObjectURL(content);
  link.download = name;
  link.click();
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000);
}
