import { Injectable } from '@angular/core';
import { FromMeShipmentCreation } from '@app/core/records/from-me-shipment';
import { Indicator } from '@app/core/records/indicator';
import { Shipment } from '@app/core/records/shipment';
import { getCurrentDate } from '@app/core/utils/date-now';
import { BaseDao } from '../../base.dao';
import { Statement } from '../../database';
import { SHIPMENTS } from '../../schema/user-tables';
import { updateOrInsert } from '../../statements';
import { checkHasStatus } from './has-status';

/** What only shipments to the user have. */
const INBOUND_COLUMNS: readonly string[] = ['vydLink', 'actionRequired', 'actionDesc', 'popInd'];
const OUTBOUND_COLUMNS = SHIPMENTS.columns.filter((column) => !INBOUND_COLUMNS.includes(column));

type ShipmentKey = Pick<Shipment, 'airWayBill' | '_id'>;
const THIS_SHIPMENT = 'airWayBill = ?1 AND (?2 IS NULL OR _id = ?2)';

/** Keeps the tracked shipments equal to the backend's two lists, which are always whole. */
@Injectable({ providedIn: 'root' })
export class ShipmentsDao extends BaseDao {
  /** Stores the list of shipments to the user; what it no longer holds goes. */
  saveOrUpdateToMe(shipments: readonly Shipment[]): Promise<'success'> {
    const rows = shipments.map((shipment) => ({
      ...shipment,
      ...readWhenDelivered(shipment),
      isShipmentToMe: 'Y',
      popInd: shipment.popInd || 'N',
    }));
    return this.replaceRows(SHIPMENTS, rows, removalOfUnlisted('Y', shipments));
  }

  /** Stores the list of shipments from the user, except those that still wait to be handed over. */
  saveOrUpdateFromMe(shipments: readonly FromMeShipmentCreation[]): Promise<'success'> {
    const rows = shipments
      .filter((shipment) => shipment.airWayBill && (!shipment.type || checkHasStatus(shipment) === 'Y'))
      .map((shipment) => ({ ...shipment, ...readWhenDelivered(shipment), isShipmentToMe: 'N' }));
    const stored = updateOrInsert(SHIPMENTS.name, ['_id', 'airWayBill'], OUTBOUND_COLUMNS, rows);
    return this.takeOver(shipments, [removalOfUnlisted('N', shipments)], stored);
  }

  /** Keeps the link under which the receiver can change the delivery, until the next list brings its own. */
  async saveVydLink(vydLink: string, airWayBill: string): Promise<'success'> {
    await this.database.run(`UPDATE TBL_SHIPMENTS SET vydLink = ? WHERE airWayBill = ? AND isShipmentToMe = 'Y'`, [vydLink, airWayBill]);
    return 'success';
  }

  markAsRead({ airWayBill, _id }: ShipmentKey): Promise<'success'> {
    return this.markRecordAsRead(SHIPMENTS.name, 'readStatus', THIS_SHIPMENT, [airWayBill, _id || null]);
  }

  deleteShipment({ airWayBill, _id }: ShipmentKey): Promise<'success'> {
    return this.deleteRecord(SHIPMENTS.name, THIS_SHIPMENT, [airWayBill, _id || null]);
  }

  /** Forgets what was delivered more than some days ago. */
  async cleanupShipments(days: number): Promise<'success'> {
    await this.database.run(`DELETE FROM TBL_SHIPMENTS WHERE upper(status) = 'DELIVERED' AND datetime(deliveredDate) <= date(?, ?)`, [
      getCurrentDate(),
      `-${days} day`,
    ]);
    return 'success';
  }
}

function readWhenDelivered({ status, readStatus }: Pick<Shipment, 'status' | 'readStatus'>): { readStatus?: Indicator } {
  return { readStatus: status === 'DELIVERED' ? 'Y' : readStatus };
}

function removalOfUnlisted(isShipmentToMe: 'Y' | 'N', listed: readonly { _id?: string; airWayBill?: string }[]): Statement {
  // A row without an id can't be found again: it goes and is stored anew.
  const keys = listed.filter(({ _id }) => _id).map(({ _id, airWayBill }) => [`${_id}`, `${airWayBill ?? ''}`]);
  return [
    `DELETE FROM TBL_SHIPMENTS WHERE isShipmentToMe = ?
      AND (ifnull(_id, ''), ifnull(airWayBill, '')) NOT IN (SELECT value ->> 0, value ->> 1 FROM json_each(?))`,
    [isShipmentToMe, JSON.stringify(keys)],
  ];
}
