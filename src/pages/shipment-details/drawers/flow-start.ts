import { inject } from '@angular/core';
import { ADOBE_MODULE_CREATE_SHIPMENT, ADOBE_SUBMODULE_WALK_CLICK_FLOW_POPOVERS } from '@app/core/constants/analytics';
import { ACTION_START_CLICK_FLOW, ACTION_START_WALK_FLOW } from '@app/core/constants/analytics-actions';
import { EVENT_SETADOBEISCREATESHIPMENT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';

/** Tells analytics and the first step which way of shipping the user has started. */
export function injectFlowStart(): (mode: CreateShipmentMode) => void {
  const analytics = injectPageAnalytics(ADOBE_MODULE_CREATE_SHIPMENT, ADOBE_SUBMODULE_WALK_CLICK_FLOW_POPOVERS);
  const events = inject(Events);
  return (mode) => {
    analytics.trackAction(mode === 'CLICKFLOW' ? ACTION_START_CLICK_FLOW : ACTION_START_WALK_FLOW);
    events.publish(EVENT_SETADOBEISCREATESHIPMENT, mode);
  };
}
