import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { AccountNumberOption, newSchedulePickup, SchedulePickup } from '@app/core/records/schedule-pickup';
import { getCurrentDate } from '@app/core/utils/date-now';
import { BaseDao } from '../base.dao';
import { SHIPMENT_RETRIEVAL_LIMIT } from '../db-schema';
import { SHIPMENT_SCHEDULEPICKUP } from '../schema/user-tables';
import { containing } from '../search';

const READ_COLUMNS = SHIPMENT_SCHEDULEPICKUP.columns.filter((column) => column !== 'createdDt' && column !== 'updatedDt');

/** What narrows a list, and the values of its placeholders. */
type Filter = readonly [condition: string, ...values: string[]];
const ALL: Filter = ['true'];
const withBookingNo = (text: string): Filter => ['bookingNo GLOB ?', containing(text)];

const pageOf = (condition: string) => `
  SELECT ${READ_COLUMNS.join(', ')} FROM TBL_SHIPMENTSCHEDULEPICKUP WHERE ${condition}
  ORDER BY puDate DESC, readyTime, rowid LIMIT ${SHIPMENT_RETRIEVAL_LIMIT} OFFSET ?`;

/** The courier pickups that the user has booked, read in pages: the latest date first, on one date the earliest time. */
@Injectable({ providedIn: 'root' })
export class ShipmentSchedulePickupDao extends BaseDao {
  private readonly globals = inject(Globals);

  /** Adds pickups, or stores them anew; others stay. */
  saveOrUpdateSchedulePickup(pickups: readonly Partial<SchedulePickup>[]): Promise<'success'> {
    return this.storeRows(SHIPMENT_SCHEDULEPICKUP, pickups);
  }

  getMyShipmentSchedulePickup(offset: number): Promise<SchedulePickup[]> {
    return this.page(offset, ALL);
  }

  getMyShipmentSchedulePickupByAccNo(offset: number, accNumber: string): Promise<SchedulePickup[]> {
    return this.page(offset, ['accNumber = ?', accNumber]);
  }

  /** The text may stand anywhere in the booking number. */
  getMyShipmentSchedulePickupByBookingNo(offset: number, text: string): Promise<SchedulePickup[]> {
    return this.page(offset, withBookingNo(text));
  }

  getMyShipmentSchedulePickupByBookingNoAccNo(offset: number, text: string, accNumber: string): Promise<SchedulePickup[]> {
    const [condition, ...values] = withBookingNo(text);
    return this.page(offset, [`${condition} AND accNumber = ?`, ...values, accNumber]);
  }

  /** The day is YYYY-MM-DD; a stored one may have a time behind it. */
  getPickupsOn(day: string): Promise<SchedulePickup[]> {
    return this.page(0, ['substr(puDate, 1, 10) = ?', day]);
  }

  /** How many pickups of the page each account has, the most first. */
  getMyShipmentSchedulePickupAccNoCount(offset: number): Promise<AccountNumberOption[]> {
    return this.accounts(offset, ALL);
  }

  getMyShipmentSchedulePickupAccNoCountSearch(offset: number, text: string): Promise<AccountNumberOption[]> {
    return this.accounts(offset, withBookingNo(text));
  }

  /** Deletes the pickups from before the days that the app keeps. */
  cleanupShipments(): Promise<'success'> {
    const { dataCleanupDays } = this.globals.generalSettings();
    return this.deleteRecord(SHIPMENT_SCHEDULEPICKUP.name, `date(puDate) < date(?, ?)`, [getCurrentDate(), `-${dataCleanupDays} day`]);
  }

  deleteShipment(bookingNo: string): Promise<'success'> {
    return this.deleteRecord(SHIPMENT_SCHEDULEPICKUP.name, 'bookingNo = ?', [bookingNo]);
  }

  private async page(offset: number, [condition, ...values]: Filter): Promise<SchedulePickup[]> {
    const pickups = await this.database.all<object>(pageOf(condition), [...values, offset]);
    return pickups.map(newSchedulePickup);
  }

  private async accounts(offset: number, [condition, ...values]: Filter): Promise<AccountNumberOption[]> {
    const accounts = await this.database.all<Omit<AccountNumberOption, 'accNumberSelected'>>(
      `SELECT accNumber, count(*) AS accNumberCount FROM (${pageOf(condition)})
       WHERE accNumber <> '' GROUP BY accNumber ORDER BY accNumberCount DESC`,
      [...values, offset],
    );
    return accounts.map((account) => ({ ...account, accNumberSelected: false }));
  }
}
