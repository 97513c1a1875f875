import { Injectable } from '@angular/core';
import { ServicePoint } from '@app/core/records/service-point';
import { PickupDropOffShipment, ShipmentCreation } from '@app/core/records/shipment-creation';
import { getToday } from '@app/core/utils/date-now';
import { BaseDao } from '../../base.dao';
import { SHIPMENT_RETRIEVAL_LIMIT } from '../../db-schema';
import { containing } from '../../search';
import { CHILD_LISTS, ChildList, MAIN } from './created-shipment-fields';
import { selected } from './mapping';

type ListName = keyof typeof CHILD_LISTS;
type ListedKey = Pick<PickupDropOffShipment, 'referenceNo' | 'shipmentId'>;
type StoredShipment = Omit<ShipmentCreation, ListName>;

/** What ties a child row to its shipment. */
const KEYS = ['_id', 'referenceNo', 'shipmentId', 'hasStatus'];

const DISPLAYED = `
  ifnull(_id, '') AS _id, type, referenceNo, shipmentId, receiverName AS receiver, dropOffDate, puDate,
  readStatus, isSchedulePickup, iif(pendingPickupBooking = 'Y', 'Y', 'N') AS pendingPickupBooking, iif(dropOff = 'Y', 'Y', 'N') AS dropOff,
  iif(toBePickedUp = 'Y', 'Y', 'N') AS toBePickedUp`;

const WHOLE = selected(MAIN, ['hasStatus', 'changedAt', 'senderMobileWithIDD', 'receiverMobileWithIDD']);

const PAGE = waitingShipments(DISPLAYED, `?3 = '' OR referenceNo GLOB ?3 OR receiverName GLOB ?3 OR shipmentId GLOB ?3`);
const ONE_WAITING = waitingShipments(WHOLE, `iif(?3 <> '', referenceNo = ?3, shipmentId = nullif(?4, ''))`);
const ONE_TRACKED = `
  SELECT ${WHOLE}, 'N' AS dropOffDatePassed FROM TABLE_SHIPMENTCREATION
  WHERE hasStatus = 'Y' AND shipmentId = ? AND _id = ?`;

/** Reads the shipments that the app created: those that still wait for a drop-off or a pickup as lists, and single ones whole. */
@Injectable({ providedIn: 'root' })
export class CreatedShipmentListsDao extends BaseDao {
  /** Up to 50 shipments to drop off and 50 to be picked up, the latest first. */
  getShipmentCreationDataDisplayMain(offset: number, search = ''): Promise<PickupDropOffShipment[]> {
    return this.records(PAGE, [offset, getToday(), search && containing(search)]);
  }

  /** The waiting shipment that a row of the list stands for, with all its lists. */
  async getShipmentCreationDataMain({ referenceNo, shipmentId }: ListedKey): Promise<ShipmentCreation[]> {
    return this.whole(await this.database.all(ONE_WAITING, [0, getToday(), referenceNo ?? '', shipmentId]));
  }

  /** The created shipment behind a tracked one, with all its lists. */
  async getShipmentCreationTrackingData(shipmentId: string, id: string): Promise<ShipmentCreation[]> {
    return this.whole(await this.database.all(ONE_TRACKED, [shipmentId, id]));
  }

  /** Unread ones that still wait. */
  getFromMeShipmentCreationCount(): Promise<number> {
    return this.count(MAIN.table, `readStatus = 'N' AND hasStatus = 'N'`);
  }

  private whole(shipments: StoredShipment[]): Promise<ShipmentCreation[]> {
    return Promise.all(
      shipments.map(async (shipment) => ({
        ...shipment,
        ...(await this.lists(shipment)),
        senderServicepointDetails: readServicePoint(shipment.senderServicepointDetails),
        receiverServicepointDetails: readServicePoint(shipment.receiverServicepointDetails),
      })),
    );
  }

  private async lists(shipment: StoredShipment): Promise<Pick<ShipmentCreation, ListName>> {
    const lists = Object.entries<ChildList>(CHILD_LISTS).map(async ([name, list]) => [name, await this.list(list, shipment)] as const);
    const { schedulePickupData, ...others } = Object.fromEntries(await Promise.all(lists));
    return { ...others, schedulePickupData: schedulePickupData.at(-1) ?? {} };
  }

  /** A list that can't be read is empty: the rest of the shipment is still worth showing. */
  private async list({ table, sortedBy, record, ...mapping }: ChildList, { referenceNo, shipmentId }: StoredShipment): Promise<object[]> {
    const key = referenceNo ? 'referenceNo' : 'shipmentId';
    if (!table.columns.includes(key)) return [];
    const query = `SELECT ${selected({ table, ...mapping }, KEYS)} FROM ${table.name} WHERE ${key} = ? ORDER BY ${table.name}.${sortedBy}, rowid`;
    try {
      const rows = await this.records<Record<string, unknown>>(query, [referenceNo || shipmentId]);
      return record ? rows.map(record) : rows;
    } catch (error) {
      console.error(`${table.name} can't be read`, error);
      return [];
    }
  }
}

/** Shipments to drop off, then those to be picked up, each part with its own page. Binds the offset, then today's date. */
function waitingShipments(columns: string, condition: string): string {
  const part = (selection: string, shipmentStatusId: number, dropOffDatePassed: string) => `
    SELECT * FROM (
      SELECT ${columns}, ${shipmentStatusId} AS shipmentStatusId, ${dropOffDatePassed} AS dropOffDatePassed FROM TABLE_SHIPMENTCREATION
      WHERE hasStatus = 'N' AND (${selection}) AND (${condition})
      ORDER BY TABLE_SHIPMENTCREATION.shipmentCreationDate DESC, rowid LIMIT ${SHIPMENT_RETRIEVAL_LIMIT} OFFSET ?1
    )`;
  return [
    part(`type = 'WalkFlow' OR type = 'ClickFlow' AND dropOff = 'Y'`, 1, `iif(date(dropOffDate) < ?2, 'Y', 'N')`),
    part(`type = 'ClickFlow' AND toBePickedUp = 'Y'`, 2, `'N'`),
  ].join(' UNION ALL ');
}

function readServicePoint(text: unknown): ServicePoint | '' {
  try {
    return typeof text === 'string' && text ? (JSON.parse(text) as ServicePoint) : '';
  } catch {
    return '';
  }
}
