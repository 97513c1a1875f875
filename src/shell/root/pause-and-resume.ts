/*
 * Notes the time when the app is paused and, on resume, publishes the seconds that have passed,
 * for countdowns to catch up. The token renewal stops with the pause and starts again on resume if
 * a user is signed in.
 */
import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { AppLife } from '@app/platform/app-life';
import { SecurityService } from '@app/services/session/security.service';

/** Tells how long the app was in the background, and renews no tokens there. */
@Injectable({ providedIn: 'root' })
export class PauseAndResume {
  private readonly events = inject(Events);
  private readonly security = inject(SecurityService);
  private startTime?: number;

  constructor() {
    const life = inject(AppLife);
    life.onPause(() => this.setPlatformPaused());
    life.onResume(() => this.setPlatformResume());
  }

  private setPlatformPaused(): void {
    this.startTime = Date.now();
    this.events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_STOP);
  }

  private setPlatformResume(): void {
    // A resume without a pause before it publishes no time. An absence of 90,500 ms is told as
    // 90.5.
    if (this.startTime !== undefined) this.events.publish(AppConstants.EVENT_TIMER_RESUME, (Date.now() - this.startTime) / 1000);
    // Forgotten at once, or a second resume in a row would count the same absence again.
    this.startTime = undefined;
    if (this.security.userAlreadyLogin()) this.events.publish(AppConstants.EVENT_ACCESSTOKEN_REFRESH_SCHEDULER_RESTART);
  }
}
