import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { retryPause } from '@app/core/retry-pause';
import { Scheduler } from '@app/core/scheduler';
import { HttpService, REFRESH_MARGIN } from '@app/services/backend/http.service';
import { isRenewalRefused } from '@app/services/backend/request-failures';
import { SecurityService } from '@app/services/session/security.service';
import { FirstDashboard } from '../outside/first-dashboard';
import { SignOut } from '../sign-out';

/** Between two attempts, so that a token that can't be renewed, or expires at once, isn't asked for without end. */
const SHORTEST_DELAY = 60_000;
/** While the backend can't renew it. */
const LONGEST_PAUSE = 3_600_000;
/** A browser's timer can't wait longer, and would go off at once. */
const LONGEST_DELAY = 2 ** 31 - 1;

/**
 * Renews the access token of a signed-in user shortly before it expires. A tab that waits for another has let nobody in: the user that it
 * knows of may have left meanwhile, and that refusal would sign out the next one.
 */
@Injectable({ providedIn: 'root' })
export class AccessTokenTimer {
  private readonly globals = inject(Globals);
  private readonly http = inject(HttpService);
  private readonly security = inject(SecurityService);
  private readonly signOut = inject(SignOut);
  private readonly latest = new Latest();
  private readonly scheduler = new Scheduler();
  /** How often in a row the token has been as old as before. */
  private inVain = 0;

  constructor() {
    const events = inject(Events);
    events.subscribe(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP, () => this.stop());
    events.subscribe(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_RESTART, () => this.start());
    void inject(FirstDashboard)
      .loaded()
      .then(() => this.start());
  }

  private start(shortestDelay = 0): void {
    this.stop();
    const untilDue = this.security.getAccessTokenRefreshTimeout(REFRESH_MARGIN);
    this.inVain = shortestDelay && !untilDue ? this.inVain + 1 : 0;
    const delay = Math.max(shortestDelay + retryPause(this.inVain, SHORTEST_DELAY, LONGEST_PAUSE), untilDue);
    const call = this.latest.next();
    this.scheduler.after(Math.min(delay, LONGEST_DELAY), () => void this.renew(call));
  }

  private stop(): void {
    this.latest.next();
    this.scheduler.stopAll();
  }

  private async renew(call: AbortSignal): Promise<void> {
    if (this.globals.isGuest()) return; // asked only now: the tokens of a sign-in come before the user is let in
    const isRefused = await this.http.reValidateJWTAccessToken().then(() => false, isRenewalRefused);
    if (call.aborted) return; // somebody else may have signed in
    if (isRefused) await this.signOut.endRefused();
    else this.start(SHORTEST_DELAY);
  }
}
