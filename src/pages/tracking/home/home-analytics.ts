import { inject, Injectable } from '@angular/core';
import { ADOBE_MODULE_HOME_PAGE, ADOBE_SUBMODULE_HOMENEW } from '@app/core/constants/analytics';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import { ContextData } from '@app/platform/recorder';
import { Analytics } from '@app/telemetry/analytics';

/** Counts what is done on the home page. */
@Injectable({ providedIn: 'root' })
export class HomeAnalytics {
  private readonly analytics = inject(Analytics);

  triggerActionAnalytics(action: string, context?: ContextData): void {
    this.analytics.trackAction(action, {
      [AnalyticsConstants.CTX_DATA_MODULE]: ADOBE_MODULE_HOME_PAGE,
      [AnalyticsConstants.CTX_DATA_SUB_MODULE]: ADOBE_SUBMODULE_HOMENEW,
      ...context,
    });
  }
}
