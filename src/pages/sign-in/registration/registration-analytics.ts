import { inject } from '@angular/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Analytics } from '@app/telemetry/analytics';

/** Counts that a page of the registration is shown, and what is done there. To be made with the page. */
export class RegistrationAnalytics {
  private readonly analytics = inject(Analytics);
  private readonly place;

  constructor(page: string) {
    this.place = {
      [AnalyticsConstants.CTX_DATA_MODULE]: AppConstants.ADOBE_MODULE_REGISTRATION,
      [AnalyticsConstants.CTX_DATA_SUB_MODULE]: page,
    };
    this.analytics.trackState(page, { ...this.place, [AnalyticsConstants.CTX_DATA_NAVIGATE_FROM]: '-' });
  }

  trackAction(name: string, context = {}): void {
    this.analytics.trackAction(name, { ...this.place, ...context });
  }
}
