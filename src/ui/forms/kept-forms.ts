import { DestroyRef, inject, Injectable } from '@angular/core';
import { EVENT_LOGOUT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { AppLife } from '@app/platform/app-life';
import { DeviceInfo } from '@app/platform/device-info';
import { FormStore } from '@app/platform/stores/form-store';
import { AlertUtil } from '../alert/alert.service';
import { Navigator } from '../navigation/navigator';
import { ScreenPath } from '../navigation/screens';

const HOUR = 3_600_000;

interface Options {
  /** What the form is open for, if that differs. Entries for something else wait until it is open for that again. */
  subject?: () => string;
  /** By then, another guest may have the phone, in milliseconds. */
  guestsTime?: number;
}

interface OpenForm extends Options {
  entries: () => unknown;
}

interface Kept<T> {
  entries: T;
  /** What the entries hold for. */
  setting: string;
  until: number;
}

/**
 * Keeps what stands in the open forms while the app is in the background, where the phone may end it. The next start has nothing else of them:
 * a form takes back what is its own when it opens.
 */
@Injectable({ providedIn: 'root' })
export class KeptForms {
  private readonly alerts = inject(AlertUtil);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly store = inject(FormStore);
  private readonly open = new Map<ScreenPath, OpenForm>();
  /** Forms that are being filled in again. That waits for answers, and until it has ended they have less than is kept of them. */
  private readonly comingBack = new Set<ScreenPath>();
  /** The keys of what this run of the app has kept. */
  private readonly kept = new Set<string>();
  private isKeeping = false;
  private isUserAwaited = false;

  constructor() {
    const life = inject(AppLife);
    life.onPause(() => void this.keepAll());
    life.onResume(() => {
      this.isKeeping = false;
      for (const key of this.kept) void this.attempt(this.store.remove(key));
      this.kept.clear();
    });
    inject(Events).subscribe(EVENT_LOGOUT, () => {
      this.isKeeping = false;
      this.open.clear(); // their pages close in a moment, and would be kept for the next guest until then
      this.kept.clear();
      if (!this.isUserAwaited) void this.attempt(this.store.clear());
      this.isUserAwaited = false;
    });
  }

  /** Before a sign-out that the user hasn't asked for: the same user gets the entries back after signing in again. */
  awaitUser(): Promise<unknown> {
    this.isUserAwaited = true;
    return this.keepAll();
  }

  add(path: ScreenPath, form: OpenForm, owner: DestroyRef): void {
    this.open.set(path, form);
    owner.onDestroy(() => {
      if (this.open.get(path) === form) this.open.delete(path);
    });
  }

  /** Has `fill` put back what stood in the form when the app was ended, once. False when there is nothing. */
  async giveBack<T>(path: ScreenPath, fill: (entries: T) => unknown): Promise<boolean> {
    const kept = await this.attempt(this.store.get<Kept<T>>(this.key(path)));
    if (!kept) return false;
    if (kept.until <= Date.now() || kept.setting !== this.setting()) {
      await this.forget(path);
      return false;
    }
    void this.alerts.showAlertToast('ui_entriesKept');
    this.comingBack.add(path);
    try {
      await fill(kept.entries);
    } finally {
      this.comingBack.delete(path);
      const form = this.open.get(path); // a page that was closed before it had them leaves them to the next
      if (form) await (this.isKeeping ? this.keep(path, form) : this.forget(path));
    }
    return true;
  }

  private keepAll(): Promise<unknown> {
    this.isKeeping = true;
    // from the last page on, since a later step hands its entries on to the first
    return Promise.all([...this.open].reverse().map(([path, form]) => this.attempt(this.keep(path, form))));
  }

  private async keep(path: ScreenPath, { entries: read, guestsTime = HOUR }: OpenForm): Promise<void> {
    if (this.comingBack.has(path)) return;
    const entries = await read();
    if (entries === undefined || !this.isKeeping) return; // the user is back already, or signed out
    const until = Date.now() + (this.globals.currentUser().userId ? 24 * HOUR : guestsTime);
    const kept: Kept<unknown> = { entries, setting: this.setting(), until };
    const key = this.key(path);
    this.kept.add(key);
    await this.store.set(key, kept);
  }

  /** Also when what a form was filled in for turns out to be done. */
  forget(path: ScreenPath, subject?: string): Promise<void> {
    return this.attempt(this.store.remove(this.key(path, subject)));
  }

  /** A phone without room for it still has the form itself. */
  private attempt<T>(work: Promise<T>): Promise<T | undefined> {
    return work.catch((error: unknown) => void console.error('The open forms could not be kept', error));
  }

  /** Whoever uses the phone until a user is back has entries of their own. */
  private key(path: ScreenPath, subject = this.open.get(path)?.subject?.()): string {
    return [path, this.globals.currentUser().userId, subject].join(' ').trim();
  }

  /** Another release may read entries in another way. */
  private setting(): string {
    return [this.globals.countryCd(), this.device.appVersion].join();
  }
}

/**
 * For the constructor of a page: has its entries outlast the end of the app. `entries` gives nothing while there are none. The function that this
 * returns gives them back, once, to the page that opens after the next start: `fill` puts them where they stood.
 */
export function injectKeptForm<T>(path: ScreenPath, entries: () => T | undefined | Promise<T | undefined>, options?: Options) {
  const forms = inject(KeptForms);
  forms.add(path, { entries, ...options }, inject(DestroyRef));
  return (fill: (entries: T) => unknown): Promise<boolean> => forms.giveBack(path, fill);
}

/** For the constructor of a later step, whose entries the first one keeps with its own: `write` hands them on, unless the user has gone on by now. */
export function handOnBeforeEnd(path: ScreenPath, write: () => void): void {
  const navigator = inject(Navigator);
  const isShown = () => navigator.address === `/${path}`;
  inject(KeptForms).add(path, { entries: () => void (isShown() && write()) }, inject(DestroyRef));
}
