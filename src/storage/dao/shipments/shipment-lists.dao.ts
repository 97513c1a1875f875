import { Injectable } from '@angular/core';
import { Indicator } from '@app/core/records/indicator';
import { Shipment } from '@app/core/records/shipment';
import { future, futurePlusOne, getLimitMinDate, getToday, getYesterday } from '@app/core/utils/date-util';
import { transformTitleCase } from '@app/core/utils/string-util';
import { BaseDao } from '../../base.dao';
import { SHIPMENT_RETRIEVAL_LIMIT } from '../../db-schema';
import { SHIPMENTS } from '../../schema/user-tables';
import { containing } from '../../search';

// What the placeholders of a list stand for.
const TODAY = '?1';
const OLDEST_DAY = '?2';
const AFTER_ALL_DATES = '?3';
const AFTER_ALL_DELIVERED = '?4';
const OFFSET = '?5';
const SEARCH = '?6';

const CLOSED_UNDELIVERED = `status IS NOT 'DELIVERED' AND isNCCheckpoint = 'Y'`;

const COLUMNS = (
  '_id readStatus sender airWayBill status details eddDate eddTime deliveredDate deliveredTime receiver orgSrvCd destSrvCd isShipmentToMe ' +
  'senderAddress3 senderCtryCd senderCtyNm senderCtyDist senderZip receiverAddress1 receiverAddress2 receiverAddress3 receiverCtryCd ' +
  'receiverCtyNm receiverCtyDist receiverZip receiverServicePointName checkPoint vydLink isNCCheckpoint eta'
).split(' ');

const TO_ME = listStatement({
  direction: 'Y',
  columns: [...COLUMNS, 'actionRequired', 'actionDesc', 'earliestCheckPoint', 'earliestCheckPointDate', 'earliestCheckPointTime'],
  partner: 'sender',
  sortKey: 'eddSortedDate',
  sortedAs: `CASE
    WHEN ${CLOSED_UNDELIVERED} THEN ${AFTER_ALL_DELIVERED}
    WHEN status = 'OUT FOR DELIVERY' THEN ${TODAY}
    WHEN status = 'DELIVERED' THEN ${AFTER_ALL_DATES}
    ELSE eddDate END`,
});

const FROM_ME = listStatement({
  direction: 'N',
  columns: [...COLUMNS, 'shipmentCreatedDate'],
  partner: 'receiver',
  sortKey: 'sortedShipmentCreatedDate',
  sortedAs: `CASE
    WHEN ${CLOSED_UNDELIVERED} THEN ${AFTER_ALL_DELIVERED}
    WHEN status = 'DELIVERED' THEN ${AFTER_ALL_DATES}
    ELSE shipmentCreatedDate END`,
});

const ONE_SHIPMENT = `
  SELECT *, ${countryName('senderCtryCd')} AS senderCtryNm, ${countryName('receiverCtryCd')} AS receiverCtryNm FROM TBL_SHIPMENTS
  WHERE airWayBill = ?1 AND (?2 IS NOT 'Y' OR isShipmentToMe = 'Y') AND (?3 IS NULL OR _id = ?3) LIMIT 1`;

const UNREAD = `readStatus = 'N' AND (status IS NOT 'DELIVERED' OR date(deliveredDate) >= ?)`;

/** Reads the tracked shipments: the lists to and from the user, page by page, and how many are unread. */
@Injectable({ providedIn: 'root' })
export class ShipmentListsDao extends BaseDao {
  /** Shipments to the user by delivery date. Overdue ones share yesterday as their sort date. */
  async getMyShipmentsByEDD(offset: number, search = ''): Promise<Shipment[]> {
    const today = getToday();
    const yesterday = getYesterday();
    return (await this.page(TO_ME, offset, search)).map((shipment) => ({
      ...shipment,
      eddDate: shipment.status?.toUpperCase() === 'OUT FOR DELIVERY' ? today : shipment.eddDate,
      eddSortedDate: shipment.eddSortedDate && shipment.eddSortedDate < today ? yesterday : shipment.eddSortedDate,
    }));
  }

  /** Shipments from the user by the day they were created. */
  getMyShipmentsByCreatedDate(offset: number, search = ''): Promise<Shipment[]> {
    return this.page(FROM_ME, offset, search);
  }

  /** The stored shipment with this waybill number; with "Y" only one to the user, with an id only that one. */
  async getMyShipmentsDetailOffline(airWayBill: string, isShipmentToMe?: Indicator, id?: string): Promise<Shipment | undefined> {
    const [shipment] = await this.shipments(ONE_SHIPMENT, [airWayBill, isShipmentToMe, id || null]);
    return shipment;
  }

  /** Shipments to the user that aren't closed. */
  getToMeAllShipmentsCount(): Promise<number> {
    return this.count(SHIPMENTS, `isShipmentToMe = 'Y' AND isNCCheckpoint = 'N'`);
  }

  getUnreadCount(): Promise<number> {
    return this.count(SHIPMENTS, UNREAD, [getLimitMinDate()]);
  }

  getToMeShipmentsCount(): Promise<number> {
    return this.count(SHIPMENTS, `${UNREAD} AND isShipmentToMe = 'Y'`, [getLimitMinDate()]);
  }

  getFromMeShipmentsCount(): Promise<number> {
    return this.count(SHIPMENTS, `${UNREAD} AND isShipmentToMe = 'N'`, [getLimitMinDate()]);
  }

  private page(statement: string, offset: number, search: string): Promise<Shipment[]> {
    return this.shipments(statement, [getToday(), getLimitMinDate(), future, futurePlusOne, offset, search && containing(search)]);
  }

  private async shipments(statement: string, values: readonly unknown[]): Promise<Shipment[]> {
    const shipments = await this.records<Shipment>(statement, values);
    return shipments.map((shipment) => ({
      ...shipment,
      senderCtryNm: transformTitleCase(shipment.senderCtryNm),
      receiverCtryNm: transformTitleCase(shipment.receiverCtryNm),
      checkPointDescription: '',
    }));
  }
}

/** Sorts row numbers first and fetches only the page's 50 rows whole. A closed shipment that was delivered stays for three weeks. */
function listStatement(list: { direction: Indicator; columns: string[]; partner: string; sortKey: string; sortedAs: string }): string {
  const order = `${list.sortKey}, status IS 'DELIVERED', eddTime`;
  return `
    SELECT ${list.columns.join(', ')}, ${list.sortKey},
      ${countryName('senderCtryCd')} AS senderCtryNm, ${countryName('receiverCtryCd')} AS receiverCtryNm
    FROM (
      SELECT rowid AS place, ${list.sortedAs} AS ${list.sortKey} FROM TBL_SHIPMENTS
      WHERE isShipmentToMe = '${list.direction}'
        AND (status IS NOT 'DELIVERED' OR isNCCheckpoint <> 'Y' OR date(deliveredDate) >= ${OLDEST_DAY})
        AND (${SEARCH} = '' OR airWayBill GLOB ${SEARCH} OR ${list.partner} GLOB ${SEARCH})
      ORDER BY ${order}, rowid LIMIT ${SHIPMENT_RETRIEVAL_LIMIT} OFFSET ${OFFSET}
    ) JOIN TBL_SHIPMENTS ON TBL_SHIPMENTS.rowid = place
    ORDER BY ${order}, place`;
}

function countryName(code: string): string {
  return `(SELECT ifnull(nullif(cmsName, ''), CtryNm) FROM TBL_COUNTRIES WHERE CtryCd = ${code})`;
}
