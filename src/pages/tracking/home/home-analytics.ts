import { Injectable } from '@angular/core';
import { ADOBE_MODULE_HOME_PAGE, ADOBE_SUBMODULE_HOMENEW } from '@app/core/constants/analytics';
import { ContextData } from '@app/platform/recorder';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';

/** Counts what is done on the home page. */
@Injectable({ providedIn: 'root' })
export class HomeAnalytics {
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_HOME_PAGE, ADOBE_SUBMODULE_HOMENEW);

  triggerActionAnalytics(action: string, context?: ContextData): void {
    this.analytics.trackAction(action, context);
  }
}
