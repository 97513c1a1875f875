import { inject, Injectable } from '@angular/core';
import dayjs from '@app/core/utils/dayjs';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { DeviceInfo } from '@app/platform/device-info';
import { randomText } from '@app/services/session/crypto-util';

/** The backend wants exactly twelve characters. */
const MODULE = AppConstants.TRANSACTIONID_MODULE_SHIPMENTCREATION.slice(0, 12);

/** Numbers the requests of one attempt to create a shipment, so that the backend can tie them together. */
@Injectable({ providedIn: 'root' })
export class TransIdGenerator {
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private attempt = '';
  private guest = '';

  /** A new guest has begun a shipment. */
  setGuestUserId(): void {
    this.guest = randomText(4, AppConstants.TRANSACTIONID_CHAR_LIST);
  }

  /** A new attempt begins. */
  setTransactionID(): void {
    const { userCountryCd, userId } = this.globals.currentUser();
    if (!this.guest) this.setGuestUserId();
    const user = this.globals.isGuest() ? this.guest : (userId ?? '').slice(-4);
    const today = dayjs().format('YYYYMMDD');
    const parts = [MODULE, userCountryCd?.toUpperCase(), user, this.device.id.slice(-4), today, randomText(6)];
    this.attempt = parts.join('-');
  }

  /** The id of one request. A pickup may be booked without a shipment before it. */
  getFinalTransactionID(): string {
    if (!this.attempt) this.setTransactionID();
    return `${this.attempt}-${randomText(4)}`;
  }
}
