import { FEATURE_CODE_CREDITACCOUNT, FEATURE_CODE_SHIPDROPOFF, FEATURE_CODE_SHIPONLINE } from '@app/core/constants/features';
import { RATES_SHIPMENTCATEGORY_CLICKFLOW, RATES_SHIPMENTCATEGORY_WALKFLOW } from '@app/core/constants/shipment-flows';
import { RatesRequest } from '@app/core/records/rates';

/**
 * A way of sending that has prices of its own. Where pickup and drop-off cost the same, the modes differ by how the shipment is paid
 * (`shipOnline`, `counter`); elsewhere by how it reaches the carrier (`dropOff`, `pickup`).
 */
export type DeliveryMode = 'shipOnline' | 'counter' | 'dropOff' | 'pickup' | 'callForBooking';

export const MODE_LABELS: Record<DeliveryMode, string> = {
  shipOnline: 'clickflow_online',
  counter: 'clickflow_service_point',
  dropOff: 'shipping_dropOffSvcPt',
  pickup: 'shipping_onlinePickup',
  callForBooking: 'common_callForLowerCase',
};

/** Only these take a promo code. */
export const isPaidOnline = (mode: DeliveryMode | undefined): boolean => mode === 'shipOnline' || mode === 'pickup';

const DROP_OFF = FEATURE_CODE_SHIPDROPOFF.toUpperCase();

/** What tells a mode's request from the others. "CREDIT ACCOUNT" means that there is no account: the shipment is paid by card. */
export function modeFields(
  mode: DeliveryMode,
  { customerAccNo, shipmentCategory }: RatesRequest,
): Pick<RatesRequest, 'shipmentAccountType' | 'shipmentCategory'> {
  const online = customerAccNo ? FEATURE_CODE_SHIPONLINE.toUpperCase() : FEATURE_CODE_CREDITACCOUNT;
  const fields = {
    shipOnline: { shipmentAccountType: online, shipmentCategory: RATES_SHIPMENTCATEGORY_CLICKFLOW },
    counter: { shipmentAccountType: DROP_OFF, shipmentCategory: RATES_SHIPMENTCATEGORY_WALKFLOW },
    dropOff: { shipmentAccountType: DROP_OFF, shipmentCategory: shipmentCategory || 'ALL' },
    pickup: { shipmentAccountType: FEATURE_CODE_CREDITACCOUNT, shipmentCategory: RATES_SHIPMENTCATEGORY_CLICKFLOW },
    callForBooking: { shipmentAccountType: '', shipmentCategory: RATES_SHIPMENTCATEGORY_CLICKFLOW },
  } as const;
  return fields[mode];
}
