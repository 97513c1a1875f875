import { Subscription } from '@app/core/events';

/** "loadstart", "loadstop" and "loaderror" come with the page's address, "message" with the text that the page sent. */
export type BrowserEvent = 'loadstart' | 'loadstop' | 'loaderror' | 'message';

/**
 * Who closed it: the user, with the close button ("closeButton") or by confirming the question after it ("closeDialog"), or
 * the app. "outside" means that the address went to the system's own browser, "failure" that no window could be opened.
 */
export type ClosedBy = 'closeButton' | 'closeDialog' | 'app' | 'outside' | 'failure';

/** What a window can be told to do. */
export interface BrowserControls {
  show(): void;
  close(): void;
  run(script: string): void;
  addStyle(css: string): void;
}

/** An open in-app browser. It belongs to nobody's screen: it lives until the user or the app closes it. */
export class BrowserWindow implements BrowserControls {
  private readonly ending = Promise.withResolvers<ClosedBy>();
  private readonly controls: Promise<BrowserControls>;
  private handlers: readonly { event: BrowserEvent; handle: (text: string) => void }[] = [];
  private ended = false;

  readonly closed = this.ending.promise;

  constructor(open: (window: BrowserWindow) => Promise<BrowserControls>) {
    this.controls = open(this);
    this.controls.catch((error: unknown) => {
      console.error('BrowserWindow: could not be opened', error);
      this.end('failure');
    });
  }

  on(event: BrowserEvent, handle: (text: string) => void): Subscription {
    const entry = { event, handle };
    this.handlers = [...this.handlers, entry];
    return { unsubscribe: () => (this.handlers = this.handlers.filter((other) => other !== entry)) };
  }

  /** Shows a window that was opened hidden. */
  show(): void {
    this.tell((controls) => controls.show());
  }

  /** Closes it; what still happens in the page until it is gone isn't told any more. */
  close(): void {
    this.handlers = [];
    this.tell((controls) => controls.close());
  }

  /** Runs a script in the page. Values in it must be written with JSON.stringify, so that they stay values. */
  run(script: string): void {
    this.tell((controls) => controls.run(script));
  }

  addStyle(css: string): void {
    this.tell((controls) => controls.addStyle(css));
  }

  /** For whoever plays the window: something happened in it. */
  report(event: BrowserEvent, text: string): void {
    for (const entry of this.handlers) if (entry.event === event) entry.handle(text);
  }

  /** For whoever plays the window: it is gone. */
  end(closedBy: ClosedBy): void {
    this.ended = true;
    this.handlers = [];
    this.ending.resolve(closedBy);
  }

  private tell(order: (controls: BrowserControls) => void): void {
    this.controls.then((controls) => {
      if (!this.ended) order(controls);
    }, ignore);
  }
}

const ignore = () => undefined;
