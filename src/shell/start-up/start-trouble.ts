/*
 * Holds a failed start at the splash page until another try makes sense. `tell` turns the error
 * into a code, puts it into a signal from which `shown` derives icon, texts and button, and then
 * waits. `retry` or the online event ends the wait, the code is emptied and the page stops showing
 * the trouble. A caller has to await `tell` before it tries again, as the loop in StartUp does.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Failure, failureCode } from '@app/core/failure';
import { NetworkState } from '@app/platform/network-state';
import { DatabaseFailure } from '@app/storage/database.connection';
import { IconName } from '@app/ui/parts/icons';
import { OtherTabs } from '../outside/other-tabs';

export interface Trouble {
  icon: IconName;
  heading: string;
  text: string;
  button: string;
  /** Whether only new tables help. */
  canStartOver?: boolean;
}

const BACKEND = 'backend';
const LABELS = 'labels';
const HANDED_OVER = 'handed-over';

/** By the code of the failure. Texts are label keys, but for the one that tells that there are no labels. */
const TROUBLES: Partial<Record<string, Trouble>> = {
  offline: { icon: 'offline', heading: 'ui_offlineTitle', text: 'splash_offline', button: 'common_retry' },
  [BACKEND]: { icon: 'refresh', heading: 'splash_backendTitle', text: 'splash_backend', button: 'common_retry' },
  [LABELS]: { icon: 'refresh', heading: 'Trevik isn’t complete', text: 'Its texts couldn’t be loaded.', button: 'Try again' },
  'in-use': { icon: 'copy', heading: 'splash_inUseTitle', text: 'splash_inUse', button: 'common_retry' },
  [HANDED_OVER]: { icon: 'copy', heading: 'splash_handedOverTitle', text: 'splash_handedOver', button: 'common_retry' },
  unsupported: { icon: 'lock', heading: 'splash_unsupportedTitle', text: 'splash_unsupported', button: 'common_retry' },
  corrupt: { icon: 'warn', heading: 'splash_corruptTitle', text: 'splash_corrupt', button: 'common_retry', canStartOver: true },
};
const UNKNOWN: Trouble = { icon: 'warn', heading: 'common_titleError', text: 'common_serverError', button: 'common_retry' };

export const noLabels = () => new Failure(LABELS);
/**
 * A DatabaseFailure keeps its own code and so its own texts; whatever else went wrong counts as a
 * backend that gave no answer.
 */
export const noAnswer = (error: unknown) => (error instanceof DatabaseFailure ? error : new Failure(BACKEND, error));

/** What keeps the app from starting, for the splash page to tell. */
@Injectable({ providedIn: 'root' })
export class StartTrouble {
  private readonly events = inject(Events);
  private readonly network = inject(NetworkState);
  private readonly otherTabs = inject(OtherTabs);
  private readonly code = signal('');
  private end?: () => void;

  /**
   * The empty code stands for no trouble. A code that the table doesn't list falls back to
   * UNKNOWN, so it still gets a heading and a button.
   */
  readonly shown = computed(() => (this.code() ? (TROUBLES[this.code()] ?? UNKNOWN) : undefined));

  /** Tells it until the user wants another try, or one has become worthwhile by itself. */
  async tell(error: unknown): Promise<void> {
    const code = await this.codeOf(error);
    const { promise, resolve } = Promise.withResolvers<void>();
    // Set before the code is, so that the button finds a wait to end as soon as it shows.
    this.end = resolve;
    this.code.set(code);
    const backOnline = this.events.subscribe(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, resolve);
    await promise;
    // Without this, each failed try would leave one more subscription behind.
    backOnline.unsubscribe();
    this.code.set('');
  }

  retry(): void {
    this.end?.();
  }

  private async codeOf(error: unknown): Promise<string> {
    const code = failureCode(error);
    // The same failure reads differently without a network: 'backend' becomes 'offline'.
    if (code === BACKEND && !this.network.online()) return 'offline';
    return code === 'in-use' && (await this.otherTabs.handOver()) ? HANDED_OVER : code;
  }
}
