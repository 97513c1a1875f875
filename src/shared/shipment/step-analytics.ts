import { ADOBE_MODULE_CREATE_SHIPMENT } from '@app/core/constants/analytics';
import { CTX_CREATE_SHIPMENT_MODE, CTX_DATA_NAVIGATE_FROM, CTX_DATA_NAVIGATE_FROM_OPTIONS } from '@app/core/constants/analytics-context';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { injectPageAnalytics, PageAnalytics } from '@app/telemetry/page-analytics';

export const createShipmentModeOf = (shipmentOnline: boolean): CreateShipmentMode => (shipmentOnline ? 'CLICKFLOW' : 'WALKFLOW');

/** What a state carries by itself, and some actions besides. */
export const FROM_HOMEPAGE = { [CTX_DATA_NAVIGATE_FROM]: CTX_DATA_NAVIGATE_FROM_OPTIONS.HOMEPAGE };

/** Analytics for one step of a shipment: every hit also names the way of shipping, and a state comes from the home page. */
export function injectStepAnalytics(subModule: string, isOnline: () => boolean): PageAnalytics {
  const analytics = injectPageAnalytics(ADOBE_MODULE_CREATE_SHIPMENT, subModule);
  const mode = () => ({ [CTX_CREATE_SHIPMENT_MODE]: createShipmentModeOf(isOnline()) });
  return {
    trackState: (name, context) => analytics.trackState(name, { ...FROM_HOMEPAGE, ...mode(), ...context }),
    trackAction: (name, context) => analytics.trackAction(name, { ...mode(), ...context }),
  };
}
