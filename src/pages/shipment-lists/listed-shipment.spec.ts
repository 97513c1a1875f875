/*
 * Pins down what the list cards say, by running plain records through the three mapping functions
 * and comparing a few fields of the result. The tracked fixtures build on one another by
 * spreading, so a change to COMING reaches nearly every tracked case. The tables cover shipments
 * to the user and those created in the app, while shipments from the user share one test with
 * several expectations.
 */
import { Shipment } from '@app/core/records/shipment';
import { PickupDropOffShipment } from '@app/core/records/shipment-creation';
import { listedCreated } from './created-shipments';
import { Fact, ListedShipment } from './listed-shipment';
import { listedFromMe, listedToMe } from './tracked-shipments';

/**
 * Handed to listedToMe as the current day, so the late and coming cases do not depend on the
 * clock.
 */
const TODAY = '2026-03-10';
const COMING = { status: 'IN TRANSIT', isNCCheckpoint: 'N', eddDate: '2026-03-12', eddSortedDate: '2026-03-12', eddTime: '12:00' } as const;
/**
 * Differs from COMING only in its dates, both before TODAY. Such a shipment is expected under
 * common_intransit instead of under a day, with common_schedule in place of an estimate.
 */
const LATE = { ...COMING, eddDate: '2026-03-01', eddSortedDate: '2026-03-09' } as const;
/**
 * The sorted date lies a hundred years after TODAY, so grouping by it would fail the tests: they
 * expect the group common_delivered and the day from deliveredDate.
 */
const DELIVERED = {
  ...COMING,
  status: 'DELIVERED',
  eddSortedDate: '2126-03-10',
  deliveredDate: '2026-03-08',
  deliveredTime: '09:30',
} as const;
/**
 * Status and isNCCheckpoint change together here, so the cases built on this do not tell which of
 * the two makes a shipment count as closed.
 */
const RETURNED = { ...DELIVERED, status: 'RETURNED', isNCCheckpoint: 'Y' } as const;
const DONE: Fact = { caption: 'shipping_deliveryTime', day: '2026-03-08', time: '09:30' };

/**
 * The given fields are spread last, so a row can override the defaults.
 */
const tracked = (fields: Partial<Shipment>): Shipment => ({ _id: 'id', airWayBill: '1', isShipmentToMe: 'Y', ...fields });
/**
 * Reduces an entry to its group, fact and chip label, in the order of the expected arrays; a card
 * without a chip gives undefined.
 */
const said = ({ category, card }: ListedShipment) => [category.shipmentsCategory, card.fact, card.chip?.label];

describe('a card in the lists', () => {
  // The combined rows fix the precedence: with duties due, a late shipment stays under
  // common_intransit and a closed one under common_closed, yet both show the duties text and the
  // chip for AR.
  it.each<[string, Partial<Shipment>, string, Fact | undefined, string | undefined]>([
    ['coming', COMING, '2026-03-12', { caption: 'common_delivery', estimate: '12:00' }, 'common_intransit'],
    [
      'by end of day',
      { ...COMING, eddTime: 'By End of Day' },
      '2026-03-12',
      { caption: 'common_delivery', estimate: 'By End of Day' },
      'common_intransit',
    ],
    [
      'within a window',
      { ...COMING, eddTime: '09:00 - 12:00' },
      '2026-03-12',
      { caption: 'common_delivery', estimate: '09:00 - 12:00' },
      'common_intransit',
    ],
    [
      'undated',
      { ...COMING, eddDate: undefined, eddSortedDate: undefined },
      'tome_noDate',
      { caption: 'common_delivery', estimate: '12:00' },
      'common_intransit',
    ],
    ['late', LATE, 'common_intransit', { words: ['common_schedule'] }, 'common_intransit'],
    [
      'duties due',
      { ...COMING, actionRequired: 'AR', actionDesc: 'DTD' },
      '2026-03-12',
      { words: ['tome_action_desc_DTD'] },
      'tome_action_required_AR',
    ],
    [
      'late with duties due',
      { ...LATE, actionRequired: 'AR', actionDesc: 'DTD' },
      'common_intransit',
      { words: ['tome_action_desc_DTD'] },
      'tome_action_required_AR',
    ],
    [
      'to be collected',
      { ...COMING, actionRequired: 'SR', actionDesc: 'SPC' },
      '2026-03-12',
      { words: ['tome_action_desc_SPC'] },
      'tome_action_required_SR',
    ],
    ['delivered', DELIVERED, 'common_delivered', DONE, 'common_delivered'],
    ['returned', RETURNED, 'common_closed', { ...DONE, caption: 'common_closed' }, 'shipmentdetail_returned'],
    [
      'closed with duties due',
      { ...RETURNED, actionRequired: 'AR', actionDesc: 'DTD' },
      'common_closed',
      { words: ['tome_action_desc_DTD'] },
      'tome_action_required_AR',
    ],
  ])('tells of one to the user that is %s', (_, fields, category, fact, chip) => {
    expect(said(listedToMe(tracked(fields), TODAY))).toEqual([category, fact, chip]);
  });

  it.each<[string, Partial<Shipment>, string, boolean]>([
    ['coming', COMING, 'common_trackOrChange', false],
    ['held for duties', { ...COMING, actionRequired: 'AR', actionDesc: 'DTD' }, 'common_view', true],
    ['delivered', DELIVERED, 'common_view', false],
  ])('says what a tap does, and stands out only for duties, when the shipment is %s', (_, fields, link, isUrgent) => {
    // Matches a part of the card only, so other card fields may change without failing this test.
    expect(listedToMe(tracked(fields), TODAY).card).toMatchObject({ link, isUrgent });
  });

  it('lists those from the user by the day they were created, and never calls a closed one delivered', () => {
    const from = (fields: Partial<Shipment>) => listedFromMe(tracked({ shipmentCreatedDate: '2026-03-07T08:00:00', ...fields }));

    // The time is cut from the creation date, so 2026-03-07T08:00:00 gives the group 2026-03-07,
    // while the estimated day, 2026-03-12, moves into the fact.
    expect(said(from(COMING))).toEqual([
      '2026-03-07',
      { caption: 'deliveryservice_estimatedDelivery', day: '2026-03-12' },
      'common_intransit',
    ]);
    expect(said(from(DELIVERED))).toEqual(['common_delivered', DONE, 'common_delivered']);
    expect(said(from(RETURNED))).toEqual(['common_closed', { ...DONE, caption: 'common_closed' }, 'shipmentdetail_returned']);
    // In the order coming, delivered, returned: only the delivered one may be deleted.
    expect([COMING, DELIVERED, RETURNED].map((fields) => from(fields).canBeDeleted)).toEqual([false, true, false]);
  });

  it.each<[string, Partial<PickupDropOffShipment>, Fact | undefined, string | undefined]>([
    ['to hand in', { type: 'WalkFlow', dropOffDatePassed: 'N' }, { caption: 'shipping_dropOffBefore', day: '2026-03-15' }, undefined],
    [
      'handed in too late',
      { type: 'WalkFlow', dropOffDatePassed: 'Y' },
      { caption: 'shipping_dropOffBefore', day: '2026-03-15' },
      'clickflow_dropOffWarning',
    ],
    ['labelled, to hand in', { dropOff: 'Y', toBePickedUp: 'N' }, { caption: 'shipping_dropOffBefore', day: '2026-03-15' }, undefined],
    ['awaiting the courier', { dropOff: 'N', toBePickedUp: 'Y' }, { caption: 'schedule_pickup', day: '2026-03-11' }, undefined],
    [
      'lacking a courier',
      { dropOff: 'N', toBePickedUp: 'Y', pendingPickupBooking: 'Y' },
      { caption: 'schedule_pickup', words: ['clickflow_fromme_noSetDate'] },
      'clickflow_fromme_pleaseSchedulePickup',
    ],
    ['in any other state', { dropOff: 'Y', toBePickedUp: 'Y' }, undefined, undefined],
  ])('tells of one created in the app that is %s', (_, fields, fact, advice) => {
    // The row's fields come last and can replace the defaults. With dropOff Y and toBePickedUp N,
    // the default N for the booking completes the key YNN, which gives the drop-off date; the
    // WalkFlow rows need no such flags.
    const created = { type: 'ClickFlow', pendingPickupBooking: 'N', dropOffDate: '2026-03-15', puDate: '2026-03-11', ...fields };
    const { card } = listedCreated(created as PickupDropOffShipment);

    // Both values are undefined for the row with Y and Y, whose key YYN matches no entry.
    expect([card.fact, card.advice]).toEqual([fact, advice]);
  });
});
