import { signal } from '@angular/core';
import { isOwnPage } from '@app/core/frame-sender';
import { BrowserWindow } from './browser-window';

interface Report {
  frame?: 'loadstart' | 'loadstop' | 'loaderror';
  url?: string;
  title?: unknown;
}

/** All but taking the app's place. */
const ALLOWED = 'allow-scripts allow-same-origin allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox';

/** A page uses them under the app's name, without a question of its own. They end when the frame goes on to another site. */
const ALLOWED_TO_OWN_PAGES = 'camera; clipboard-write; fullscreen; geolocation; payment';

/** The app's end of what frame.js does in a framed page. It believes the page only while that comes from the origin that was opened. */
export class FrameLink {
  private readonly origin: string;
  private reported = false;
  /** The address that is on its way, as far as anybody has told. */
  private arriving?: string;

  /** What the page calls itself; empty while it hasn't said. */
  readonly title = signal('');

  constructor(
    private readonly frame: HTMLIFrameElement,
    private readonly window: BrowserWindow,
    address: string,
  ) {
    this.origin = new URL(address).origin;
    if (this.origin !== location.origin) frame.setAttribute('sandbox', ALLOWED);
    frame.setAttribute('allow', isOwnPage(this.origin) ? ALLOWED_TO_OWN_PAGES : 'fullscreen');
    frame.src = address;
    this.arriving = address;
    frame.addEventListener('load', () => {
      const loaded = this.arriving;
      setTimeout(() => this.speakFor(loaded), 200);
    });
  }

  send(order: 'run' | 'style', text: string): void {
    // a document from memory has no origin that could be named
    this.frame.contentWindow?.postMessage({ frame: order, text }, this.origin === 'null' ? '*' : this.origin);
  }

  /** Takes a message that the app's window got; false when it came from elsewhere. */
  hear({ source, origin, data }: MessageEvent<unknown>): boolean {
    if (!source || source !== this.frame.contentWindow) return false;
    if (origin === this.origin) this.receive(data);
    return true;
  }

  private receive(data: unknown): void {
    const { frame, url, title } = (data ?? {}) as Report;
    if (frame === 'loadstop' && typeof title === 'string') this.title.set(title);
    if (!frame) this.window.report('message', typeof data === 'string' ? data : JSON.stringify(data));
    else if (url) this.tell(frame, url);
  }

  private tell(event: 'loadstart' | 'loadstop' | 'loaderror', url: string): void {
    this.reported = true;
    this.arriving = event === 'loadstart' ? url : undefined;
    this.window.report(event, withoutContent(url));
  }

  /** Of a page that doesn't report itself only this is known: it has loaded. */
  private speakFor(address?: string): void {
    if (!address || address !== this.arriving) return;
    if (!this.reported) this.tell('loadstart', address);
    this.tell('loadstop', address);
  }
}

/** The address of a document from memory holds the whole document; only what follows it says something. */
function withoutContent(url: string): string {
  return url.replace(/^data:[^#]*/, 'about:document');
}
