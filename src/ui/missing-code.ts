import { inject, Injectable, Injector, ProviderToken } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Failure } from '@app/core/failure';
import { AlertUtil } from './alert/alert.service';
import { injectSoon } from './inject-soon';

/** Whoever waits longer taps again, and wonders whether anything happens. */
const NOTICEABLE = 1000;

/** Code that takes longer may never come. */
const PATIENCE = 20_000;

/** For code that a tap needs and that can't be loaded: the connection is lost, or a newer release has replaced the files. */
@Injectable({ providedIn: 'root' })
export class MissingCode {
  private readonly injector = inject(Injector);

  /** Loads it as often as the user wants, and fails when they give up. */
  async load<T>(load: () => Promise<T>): Promise<T> {
    for (;;) {
      try {
        return await this.arrival(load());
      } catch (error) {
        if (!(await this.offer())) throw error;
      }
    }
  }

  /** Shows that something is on its way once that takes long, and fails when it doesn't come. */
  async arrival<T>(code: Promise<T>): Promise<T> {
    const arrival = Promise.race([code, late()]);
    const wait = () => this.injector.get(AlertUtil).while(() => arrival);
    const telling = setTimeout(() => void wait().catch(() => undefined), NOTICEABLE);
    return arrival.finally(() => clearTimeout(telling));
  }

  /** True when the user wants to try again. */
  async offer(): Promise<boolean> {
    const isWanted = await this.injector
      .get(AlertUtil)
      .confirm('common_notLoaded', 'common_notLoadedDesc', 'common_labelCancel', 'common_tryAgain')
      .catch(() => confirm(this.injector.get(TranslateService).instant('common_notLoaded'))); // the alert's own code is missing, too
    if (isWanted && (await isReplaced())) location.reload();
    return isWanted;
  }
}

/** A service for a tap, which ends in words when its code is missing. */
export function injectForTap<T>(load: () => Promise<ProviderToken<T>>): () => Promise<T> {
  const missing = inject(MissingCode);
  const service = injectSoon(load);
  return () => missing.load(service);
}

function late(): Promise<never> {
  return new Promise((_, fail) => setTimeout(() => fail(new Failure('late')), PATIENCE));
}

/** Whether the page would begin with other scripts by now. */
async function isReplaced(): Promise<boolean> {
  const scripts = [...document.querySelectorAll('script[type=module][src]')].map((script) => script.getAttribute('src') ?? '');
  const page = await fetch(document.baseURI, { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) }).then(
    (reply) => (reply.ok ? reply.text() : undefined),
    () => undefined,
  );
  return !!page && !scripts.every((script) => page.includes(script));
}
