import { ADOBE_MODULE_REGISTRATION } from '@app/core/constants/app-constants';
import { injectPageAnalytics, PageAnalytics } from '@app/telemetry/page-analytics';

/** Counts that a page of the registration is shown, and gives the analytics for what is done there. */
export function injectRegistrationAnalytics(page: string): PageAnalytics {
  const analytics = injectPageAnalytics(ADOBE_MODULE_REGISTRATION, page);
  analytics.trackState(page);
  return analytics;
}
