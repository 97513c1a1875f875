/*
 * Turns a shipment created in the app into a list entry: the group comes from its status, the
 * number from its type, and the fact, advice and chip from a function that nextOf picks. Walk-ins
 * have one such function; the others are looked up in NEXT by three joined flags. The same lookup
 * answers whether a pickup is still unbooked.
 */
import * as AppConstants from '@app/core/constants/app-constants';
import { PickupDropOffShipment } from '@app/core/records/shipment-creation';
import { transformTitleCase } from '@app/core/utils/string-util';
import { ListedShipment, ShipmentCard } from './listed-shipment';

/** A shipment that the user created in the app and that still waits to be dropped off or picked up. */
export function listedCreated(shipment: PickupDropOffShipment): ListedShipment<PickupDropOffShipment> {
  const { _id, type, referenceNo, shipmentId, receiver, shipmentStatusId } = shipment;
  const isWalkIn = type === AppConstants.SHIPMENTCREATE_TYPE_WALKFLOW;
  return {
    id: `${_id} ${referenceNo} ${shipmentId}`,
    shipment,
    category: {
      shipmentsCategory: shipmentStatusId === 1 ? 'walkflow_toBeDroppedOff' : 'clickflow_toBePickedUp',
      shipmentsCategoryType: 's',
    },
    card: {
      ...(isWalkIn
        ? { numberLabel: 'shipping_refNumber', number: referenceNo }
        : { numberLabel: 'clickflow_fromme_trackNumber', number: shipmentId }),
      link: 'common_view',
      partnerLabel: 'shipmentDetailsFull_receiver',
      partner: transformTitleCase(receiver),
      ...nextOf(shipment)?.(shipment),
    },
    canBeDeleted: false,
  };
}

/** A courier is wanted, and none was booked. */
export function isPendingPickup(shipment: PickupDropOffShipment): boolean {
  // Compares function identity, so NYY must keep a function of its own; a walk-in gets walkIn and
  // is false whatever its flags.
  return nextOf(shipment) === NEXT.NYY;
}

type Next = (shipment: PickupDropOffShipment) => Pick<ShipmentCard, 'fact' | 'advice' | 'chip' | 'isUrgent'>;

const URGENT = { chip: { label: 'tome_action_required_AR', tone: 'care' }, isUrgent: true } as const;
const dropOff: Next = ({ dropOffDate = '' }) => ({ fact: { caption: 'shipping_dropOffBefore', day: dropOffDate } });

/** Online shipments by whether they are dropped off, are picked up, and still need a courier. */
const NEXT = {
  YNN: dropOff,
  NYN: ({ puDate = '' }) => ({ fact: { caption: 'schedule_pickup', day: puDate } }),
  NYY: () => ({
    fact: { caption: 'schedule_pickup', words: ['clickflow_fromme_noSetDate'] },
    advice: 'clickflow_fromme_pleaseSchedulePickup',
    ...URGENT,
  }),
} satisfies Record<string, Next>;

/**
 * Spreading false adds nothing, so the advice and the urgent chip appear only when
 * dropOffDatePassed says yes.
 */
const walkIn: Next = (shipment) => ({
  ...dropOff(shipment),
  ...(shipment.dropOffDatePassed === AppConstants.INDICATOR_YES && { advice: 'clickflow_dropOffWarning', ...URGENT }),
});

function nextOf({ type, dropOff, toBePickedUp, pendingPickupBooking }: PickupDropOffShipment): Next | undefined {
  if (type === AppConstants.SHIPMENTCREATE_TYPE_WALKFLOW) return walkIn;
  // N, Y and N give NYN, the card with the pickup date; YYN has no entry, so that card gets no
  // fact, advice or chip.
  return (NEXT as Partial<Record<string, Next>>)[`${dropOff}${toBePickedUp}${pendingPickupBooking}`];
}
