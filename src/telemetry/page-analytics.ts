import { inject } from '@angular/core';
import { CTX_DATA_MODULE, CTX_DATA_NAVIGATE_FROM, CTX_DATA_SUB_MODULE } from '@app/core/constants/analytics-constants';
import { ContextData } from '@app/platform/recorder';
import { Analytics } from './analytics';

export type PageAnalytics = Pick<Analytics, 'trackState' | 'trackAction'>;

/** Analytics for one screen: every hit names the screen's module and sub-module, and a state comes from "-" unless it says otherwise. */
export function injectPageAnalytics(module: string, subModule = module): PageAnalytics {
  const analytics = inject(Analytics);
  const place: ContextData = { [CTX_DATA_MODULE]: module, [CTX_DATA_SUB_MODULE]: subModule };
  return {
    trackState: (name, context) => analytics.trackState(name, { ...place, [CTX_DATA_NAVIGATE_FROM]: '-', ...context }),
    trackAction: (name, context) => analytics.trackAction(name, { ...place, ...context }),
  };
}
