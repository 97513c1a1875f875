import { isSecureAddress } from '../browser/secure-address';

const PATIENCE = 6000;
const DAY = 24 * 60 * 60 * 1000;

/** A cookie that the app shares with a partner's host, through a hidden frame of that host. */
export class SharedCookie {
  private readonly frame = document.createElement('iframe');
  private readonly origin: string;
  /** The host's cookies; nothing when its frame doesn't answer. */
  private readonly remote: Promise<Record<string, unknown> | undefined>;

  constructor(
    baseUrl: string,
    private readonly namespace: string,
    private readonly name: string,
  ) {
    const setUp = { namespace, window_origin: location.origin, iframe_origin: baseUrl, debug: false };
    const url = URL.parse(`${baseUrl}/xdomain_cookie.html#${encodeURIComponent(JSON.stringify(setUp))}`);
    this.origin = url?.origin ?? '';
    this.remote = url && isSecureAddress(url) ? this.ask(url) : Promise.resolve(undefined);
  }

  /** The app's own value, else the host's. */
  async read(): Promise<string | undefined> {
    const own = document.cookie.split('; ').find((cookie) => cookie.startsWith(`${this.name}=`));
    const value = own?.slice(this.name.length + 1) || (await this.remote)?.[this.name];
    return typeof value === 'string' && /^[\w-]+$/.test(value) ? value : undefined;
  }

  async write(value: string, days: number): Promise<void> {
    document.cookie = `${this.name}=${value}; expires=${new Date(Date.now() + days * DAY).toUTCString()}`;
    if (!(await this.remote)) return;
    const cookie = { cookie_name: this.name, cookie_val: value, expires_days: days, secure_only: false };
    this.frame.contentWindow?.postMessage(JSON.stringify({ namespace: this.namespace, msg_type: 'xdsc_write', ...cookie }), this.origin);
  }

  /** Takes the frame out of the page. */
  close(): void {
    this.frame.remove();
  }

  private ask(url: URL): Promise<Record<string, unknown> | undefined> {
    return new Promise((resolve) => {
      const end = (cookies?: Record<string, unknown>) => {
        clearTimeout(timer);
        removeEventListener('message', hear);
        resolve(cookies);
      };
      const hear = ({ origin, data }: MessageEvent<unknown>) => {
        const message = origin === this.origin ? parsed(data) : undefined;
        if (message?.msg_type === 'xdsc_read' && message.namespace === this.namespace) end(message.cookies ?? {});
      };
      const timer = setTimeout(end, PATIENCE);
      addEventListener('message', hear);
      document.body.append(Object.assign(this.frame, { src: url.href, hidden: true }));
    });
  }
}

interface FrameMessage {
  msg_type?: unknown;
  namespace?: unknown;
  cookies?: Record<string, unknown>;
}

function parsed(data: unknown): FrameMessage | undefined {
  try {
    return typeof data === 'string' ? (JSON.parse(data) as FrameMessage) : undefined;
  } catch {
    return undefined;
  }
}
