import { ADOBE_MODULE_SCHEDULE_PICKUP } from '@app/core/constants/analytics';
import {
  CTX_DATA_ERROR_MSG,
  CTX_DATA_NAVIGATE_FROM,
  CTX_DATA_NAVIGATE_FROM_OPTIONS,
  CTX_SCHEDULE_PICK_UP_STATUS,
  CTX_SCHEDULE_PICK_UP_STATUS_OPTION,
} from '@app/core/constants/analytics-context';
import { PickupOutcome } from '@app/core/records/pickup-order';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';

/** Analytics for one page of the booking. Its state counts as reached from the side menu, whoever opened it. */
export function injectPickupAnalytics(subModule: string) {
  const analytics = injectPageAnalytics(ADOBE_MODULE_SCHEDULE_PICKUP, subModule);
  return {
    trackState: () => analytics.trackState(subModule, { [CTX_DATA_NAVIGATE_FROM]: CTX_DATA_NAVIGATE_FROM_OPTIONS.SIDEMENU }),
    trackAction: analytics.trackAction,
    trackOutcome(action: string, outcome: PickupOutcome): void {
      const { SUCCESS, FAIL } = CTX_SCHEDULE_PICK_UP_STATUS_OPTION;
      const error = 'error' in outcome ? { [CTX_DATA_ERROR_MSG]: outcome.error } : undefined;
      analytics.trackAction(action, { [CTX_SCHEDULE_PICK_UP_STATUS]: error ? FAIL : SUCCESS, ...error });
    },
  };
}
