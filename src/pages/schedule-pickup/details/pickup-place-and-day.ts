import { inject, Injectable, signal } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { HeldAddress, PickupAddressResult } from '@app/core/records/address-page';
import { CutOffInfo } from '@app/core/records/schedule-pickup';
import { getNextDayDate } from '@app/core/utils/date-convert';
import { getDateNdays, getToday, getTodayDeviceOffset2 } from '@app/core/utils/date-now';
import { ReferenceOperations } from '@app/services/backend/reference-operations.service';
import { PickupTimes } from '@app/shared/pickup/pickup-times';
import { pickupWindow } from '@app/shared/pickup/pickup-window';
import { AlertUtil } from '@app/ui/alert/alert.service';

const DEFAULT_CALENDAR_DAYS = 7;

/** Where and on which day the courier comes. Each change finds out what that place offers on that day. */
@Injectable()
export class PickupPlaceAndDay {
  private readonly alerts = inject(AlertUtil);
  private readonly globals = inject(Globals);
  private readonly latest = new Latest();
  private readonly reference = inject(ReferenceOperations);
  private readonly times = inject(PickupTimes);

  /** The account that cut-offs are asked for; none where somebody else pays. */
  pickupAccount?: string;

  /** With the UTC offset of the place. */
  readonly address = signal<HeldAddress | undefined>(undefined);
  /** YYYY-MM-DD */
  readonly dateSelected = signal(getToday());
  /** The pickup was moved from the day that the user chose. */
  readonly puNextBusinessDayDisplay = signal(false);

  /** The days that can be chosen. */
  calendar(): { firstDay: string; lastDay: string } {
    const days = Number(this.globals.generalSettings().shipmentCreationPickupCalendarDays) || DEFAULT_CALENDAR_DAYS;
    return { firstDay: getToday(), lastDay: getDateNdays(days - 1) };
  }

  /** The address form has found out its cut-off and its offset already; for any other address they are asked for. */
  setAddress(address: HeldAddress, found?: Pick<PickupAddressResult, 'cutOffInfo' | 'timezoneOffset'>): Promise<void> {
    const { ctryCd, ctyNm, suburb, postCd, ctryDivCd, ctryDivNm } = address.schedulePickup;
    this.address.set(address);
    this.times.clear();
    return this.alerts.while(async () => {
      const place = {
        countryCode: ctryCd,
        city: ctyNm,
        cityDistrict: suburb,
        postalCode: postCd,
        stateOrProvinceCode: ctryDivCd,
        stateOrProvinceName: ctryDivNm,
      };
      const timezoneOffset = found?.timezoneOffset ?? (await this.reference.getTimezoneOffsetByCountry(place));
      this.address.set({ ...address, schedulePickup: { ...address.schedulePickup, timezoneOffset } });
      await this.findWindow(found?.cutOffInfo);
    });
  }

  /** The chosen day, or today when that has passed while the page stood open. */
  dayToAsk(): string {
    const today = getToday(this.address()?.schedulePickup.timezoneOffset);
    if (this.dateSelected() < today) this.dateSelected.set(today);
    return this.dateSelected();
  }

  async setDate(day: string): Promise<void> {
    if (day === this.dateSelected()) return;
    this.dateSelected.set(day);
    await this.findWindow();
  }

  /** Looks for another window when it is too late for this one by now, and tells whether it was. */
  async renewWindow(): Promise<boolean> {
    const until = this.times.bookableUntil();
    if (!until || until >= getTodayDeviceOffset2(this.address()?.schedulePickup.timezoneOffset)) return false;
    await this.findWindow();
    return true;
  }

  /** When the chosen day is over, each later one is asked for once, to the calendar's end. */
  async findWindow(known?: CutOffInfo): Promise<void> {
    const call = this.latest.next();
    const address = this.address()?.schedulePickup;
    const wanted = this.dayToAsk();
    this.puNextBusinessDayDisplay.set(false);
    if (!address) return;

    let day = wanted;
    do {
      const cutOffInfo = (day === wanted && known) || (await this.times.getPostalCutOff(address, day, this.pickupAccount));
      if (!cutOffInfo || call.aborted) return;
      const offered = pickupWindow(cutOffInfo, getTodayDeviceOffset2(address.timezoneOffset));
      if (!offered && day === wanted) break;
      if (offered && !offered.isOver) {
        this.dateSelected.set(cutOffInfo.publishDt);
        this.puNextBusinessDayDisplay.set(cutOffInfo.publishDt !== wanted);
        return this.times.offer(cutOffInfo, offered);
      }
      day = getNextDayDate(cutOffInfo.publishDt > day ? cutOffInfo.publishDt : day);
    } while (day <= this.calendar().lastDay);
    this.times.clear('noPickup');
  }
}
