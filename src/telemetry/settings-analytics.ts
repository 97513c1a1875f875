/*
 * Reports on one settings page through the page analytics. The sub-module that names the page is
 * also the name of the state sent when it opens, and a change goes out as its own action with a
 * success or fail status.
 */
import { ADOBE_MODULE_SETTINGS } from '@app/core/constants/analytics';
import {
  CTX_DATA_ERROR_MSG,
  CTX_DATA_NAVIGATE_FROM,
  CTX_DATA_NAVIGATE_FROM_OPTIONS,
  CTX_EDIT_STATUS,
  CTX_EDIT_STATUS_OPTION,
} from '@app/core/constants/analytics-context';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';

/** Analytics of one page of the settings: that it was opened, and how a change ended. */
export function injectSettingsAnalytics(subModule: string) {
  const { trackState, trackAction } = injectPageAnalytics(ADOBE_MODULE_SETTINGS, subModule);
  return {
    trackAction,
    // Replaces the "-" origin, because the caller's context is spread last.
    opened: () => trackState(subModule, { [CTX_DATA_NAVIGATE_FROM]: CTX_DATA_NAVIGATE_FROM_OPTIONS.SIDEMENU }),
    succeeded: (action: string) => trackAction(action, { [CTX_EDIT_STATUS]: CTX_EDIT_STATUS_OPTION.SUCCESS }),
    failed: (action: string, reason: string) =>
      trackAction(action, { [CTX_EDIT_STATUS]: CTX_EDIT_STATUS_OPTION.FAIL, [CTX_DATA_ERROR_MSG]: reason }),
  };
}
