import { inject, Injectable } from '@angular/core';
import { EVENT_LAUNCH_INAPPREVIEW } from '@app/core/constants/app-constants';
import { Events, Subscription } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';

/** Leaves the phone's back button to the page that provides this, so that it can ask for a review when the user goes. */
@Injectable()
export class ReviewTrigger {
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private subscription?: Subscription;

  registerInAppReviewAction(goBack: () => void): void {
    this.unregisterInAppReviewAction();
    this.subscription = this.events.subscribe(EVENT_LAUNCH_INAPPREVIEW, goBack);
    this.globals.tempData.triggerInAppReview.set(true);
  }

  unregisterInAppReviewAction(): void {
    if (!this.subscription) return;
    this.subscription.unsubscribe();
    this.subscription = undefined;
    this.globals.tempData.triggerInAppReview.set(false);
  }
}
