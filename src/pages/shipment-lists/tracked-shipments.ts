import * as AppConstants from '@app/core/constants/app-constants';
import { Shipment } from '@app/core/records/shipment';
import { transformTitleCase } from '@app/core/utils/string-util';
import { stageNamed } from '@app/services/tracking/shipment-stage';
import { hasStatus } from '@app/services/tracking/shipment-status';
import { Tone } from '@app/core/tone';
import { Category, Fact, ListedShipment, ShipmentCard } from './listed-shipment';

/** What the receiver has to do, or can. */
const ACTIONS: Partial<Record<string, { label: string; tone: Tone }>> = {
  [AppConstants.SHIPMENT_ACTION_REQUIRED_AR]: { label: 'tome_action_required_AR', tone: 'care' },
  [AppConstants.SHIPMENT_ACTION_REQUIRED_SR]: { label: 'tome_action_required_SR', tone: 'good' },
};
const REASONS: Partial<Record<string, string>> = {
  [AppConstants.SHIPMENT_ACTION_DESC_DTD]: 'tome_action_desc_DTD',
  [AppConstants.SHIPMENT_ACTION_DESC_SPC]: 'tome_action_desc_SPC',
};

/** A shipment to the user, listed by the day on which it comes. */
export function listedToMe(shipment: Shipment, today: string): ListedShipment<Shipment> {
  const { airWayBill, sender, eddDate, eddSortedDate } = shipment;
  const isOverdue = !!eddSortedDate && eddSortedDate < today;
  return {
    id: idOf(shipment),
    shipment,
    category: isOverdue ? named('common_intransit') : categoryOf(shipment, eddDate, 'common_delivery', 'tome_noDate'),
    card: {
      number: airWayBill,
      partnerLabel: 'shipmentDetailsFull_shipper',
      partner: transformTitleCase(sender),
      fact: factToMe(shipment, isOverdue),
      chip: ACTIONS[shipment.actionRequired ?? ''] ?? chipOf(shipment),
      link: shipment.actionRequired || isOver(shipment) ? 'common_view' : 'common_trackOrChange',
      isUrgent: shipment.actionDesc === AppConstants.SHIPMENT_ACTION_DESC_DTD,
    },
    canBeDeleted: true,
  };
}

/** A shipment from the user, listed by the day on which it was created. */
export function listedFromMe(shipment: Shipment): ListedShipment<Shipment> {
  const { airWayBill, receiver, eddDate = '', shipmentCreatedDate } = shipment;
  return {
    id: idOf(shipment),
    shipment,
    category: categoryOf(shipment, shipmentCreatedDate, 'shipping_date', 'common_notAvailable'),
    card: {
      number: airWayBill,
      partnerLabel: 'shipmentDetailsFull_receiver',
      partner: transformTitleCase(receiver),
      fact: isOver(shipment) ? whenOver(shipment) : { caption: 'deliveryservice_estimatedDelivery', day: eddDate },
      chip: chipOf(shipment),
      link: 'common_view',
    },
    canBeDeleted: isDelivered(shipment),
  };
}

function factToMe(shipment: Shipment, isOverdue: boolean): Fact | undefined {
  const { actionRequired, actionDesc, eddTime = '' } = shipment;
  if (isOver(shipment) && actionRequired !== AppConstants.SHIPMENT_ACTION_REQUIRED_AR) return whenOver(shipment);
  const reason = REASONS[actionDesc ?? ''] ?? (isOverdue && 'common_schedule');
  if (reason) return { words: [reason] };
  if (actionRequired) return undefined;
  return { caption: 'common_delivery', estimate: eddTime };
}

function whenOver(shipment: Shipment): Fact {
  const { deliveredDate = '', deliveredTime = '' } = shipment;
  return { caption: isDelivered(shipment) ? 'shipping_deliveryTime' : 'common_closed', day: deliveredDate, time: deliveredTime };
}

function categoryOf(shipment: Shipment, date: string | undefined, caption: string, withoutDate: string): Category {
  if (isDelivered(shipment)) return named('common_delivered');
  if (isClosed(shipment)) return named('common_closed');
  return date ? { shipmentsCategory: date.split('T')[0], shipmentsCategoryType: 'd', caption } : named(withoutDate);
}

/** None for a status that the app has no words for. */
function chipOf(shipment: Shipment): ShipmentCard['chip'] {
  const isBrokenOff = isClosed(shipment) && hasStatus(shipment, AppConstants.CHECK_POINT_STATUS_EXCEPTION);
  return isBrokenOff ? { label: 'common_closed', tone: 'wrong' } : stageNamed(shipment.status);
}

const named = (shipmentsCategory: string): Category => ({ shipmentsCategory, shipmentsCategoryType: 's' });
const idOf = ({ _id, airWayBill }: Shipment): string => `${_id} ${airWayBill}`;
const isClosed = ({ isNCCheckpoint }: Shipment): boolean => isNCCheckpoint?.toUpperCase() === AppConstants.INDICATOR_YES;
const isOver = (shipment: Shipment): boolean => isClosed(shipment) || (isDelivered(shipment) && !!shipment.deliveredDate);
const isDelivered = (shipment: Shipment): boolean => hasStatus(shipment, AppConstants.CHECK_POINT_STATUS_DELIVERED);
