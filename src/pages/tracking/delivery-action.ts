import * as AppConstants from '@app/core/constants/app-constants';
import { Shipment } from '@app/core/records/shipment';
import { hasStatus, isManageDeliveryEnabled } from '@app/services/tracking/shipment-status';

/** What the receiver can do about the delivery on the delivery site. */
export interface DeliveryAction {
  label: string;
  /** The site is opened in the browser that shows its certificate. */
  requireSecureBrowser: boolean;
}

export interface DeliveryRules {
  /** The country has its deliveries changed elsewhere. */
  isBareMetalCtry: boolean;
  /** False where an address is a must and the user has none. */
  enableManageDeliveryBtn: boolean;
}

export function deliveryActionOf(shipment: Shipment, rules: DeliveryRules): DeliveryAction | undefined {
  const isToMe = shipment.isShipmentToMe === AppConstants.IS_SHIPMENT_TOME;
  if (!isToMe || rules.isBareMetalCtry || !isManageDeliveryEnabled(shipment)) return undefined;
  if (isToBeCollected(shipment)) return { label: 'servicePointDetails_title', requireSecureBrowser: false };
  if (isToBePaid(shipment)) return { label: 'payException_title', requireSecureBrowser: true };
  return rules.enableManageDeliveryBtn ? { label: 'changedelivery_titleHeader', requireSecureBrowser: false } : undefined;
}

function isToBeCollected(shipment: Shipment): boolean {
  const { actionRequired, actionDesc } = shipment;
  return (
    hasStatus(shipment, AppConstants.CHECK_POINT_STATUS_READY_FOR_COLLECTION) &&
    actionRequired === AppConstants.SHIPMENT_ACTION_REQUIRED_SR &&
    actionDesc === AppConstants.SHIPMENT_ACTION_DESC_SPC
  );
}

function isToBePaid({ actionRequired, actionDesc }: Shipment): boolean {
  return actionRequired === AppConstants.SHIPMENT_ACTION_REQUIRED_AR && actionDesc === AppConstants.SHIPMENT_ACTION_DESC_DTD;
}
