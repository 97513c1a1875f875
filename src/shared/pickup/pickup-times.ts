import { computed, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { failureCode } from '@app/core/failure';
import { CutOffInfo, SchedulePickup } from '@app/core/records/schedule-pickup';
import { SchedulePickupService } from '@app/services/pickups/schedule-pickup.service';
import { rateErrorLabel } from '@app/shared/rates/rate-errors';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { bookableUntil, keptWindow, latestReadyTime, timeOf, TimeWindow, visitIn } from './pickup-window';

interface Times {
  cutOffInfo: CutOffInfo;
  offered: TimeWindow;
  chosen: TimeWindow;
}

/** The window of the pickup that a page is about: what its day offers, and what the user chose. */
@Injectable()
export class PickupTimes {
  private readonly alerts = inject(AlertUtil);
  private readonly overlays = inject(Overlays);
  private readonly pickups = inject(SchedulePickupService);
  private readonly translate = inject(TranslateService);
  private readonly times = signal<Times | undefined>(undefined);

  /** What the user has chosen. It holds on another day and at another address, too, as far as it fits; without it, all that the day offers does. */
  readonly wanted = signal<TimeWindow | undefined>(undefined);
  readonly chosen = computed(() => this.times()?.chosen);
  /** Why there is no window: no courier comes on that day, or the carrier didn't say when. */
  readonly trouble = signal<'noPickup' | 'noAnswer' | undefined>(undefined);

  /** "09:00 - 17:30" */
  readonly text = computed(() => {
    const chosen = this.chosen();
    return chosen ? `${timeOf(chosen.readyTime)} - ${timeOf(chosen.closingTime)}` : '';
  });

  /** YYYY-MM-DDTHH:mm by the place's clock; nothing without a window. */
  readonly bookableUntil = computed(() => {
    const times = this.times();
    return times && bookableUntil(times.chosen, times.cutOffInfo);
  });

  /** The shipment is ready too late to leave on that day. */
  readonly cutOffTimeExceeded = computed(() => {
    const times = this.times();
    const cutOff = times?.cutOffInfo.windowCutOffTimes.at(-1)?.puCutoffTm;
    return !!times && !!cutOff && timeOf(times.chosen.readyTime) > cutOff;
  });

  offer(cutOffInfo: CutOffInfo, offered: TimeWindow): void {
    const wanted = this.wanted();
    this.trouble.set(undefined);
    this.times.set({ cutOffInfo, offered, chosen: wanted ? keptWindow(wanted, offered, cutOffInfo) : offered });
  }

  clear(trouble?: 'noPickup' | 'noAnswer'): void {
    this.trouble.set(trouble);
    this.times.set(undefined);
  }

  /** Asks the carrier when a courier can come. Without an answer the user is told, and there is no window. */
  async getPostalCutOff(address: SchedulePickup, publishDate: string, accountNo?: string): Promise<CutOffInfo | undefined> {
    const { ctryCd: originCountryCode, ctyNm: originCity, postCd: originZip, ctryDivNm: originCtyDist, timezoneOffset } = address;
    const place = { originCountryCode, originCity, originZip, originCtyDist, publishDate, accountNo, timezoneOffset };
    this.clear();
    try {
      return await this.alerts.while(() => this.pickups.getPostalLocationCutoff(place));
    } catch (error) {
      this.clear('noAnswer');
      void this.alerts.showAlert('rates_infoUnavailableTitle', rateErrorLabel(failureCode(error), this.translate));
      return undefined;
    }
  }

  async selectPickupTime(): Promise<void> {
    const times = this.times();
    if (!times) return;
    const { cutOffInfo, offered } = times;
    const data = {
      cutOffInfo,
      ready_startTimePicker: offered.readyTime,
      ready_endTimePicker: latestReadyTime(offered.closingTime, cutOffInfo),
      closing_endTimePicker: offered.closingTime,
    };
    const chosen = await this.overlays.drawer('schedule-pickup-time-picker-drawer', { data });
    if (!chosen || this.times() !== times) return;
    this.wanted.set(chosen);
    this.times.set({ ...times, chosen });
  }

  /** What the pickup's record says of its day, with times as HH:mm; nothing without a window. */
  record(timezoneOffset?: string): Partial<SchedulePickup> {
    const times = this.times();
    return times ? visitIn(times.chosen, times.cutOffInfo, timezoneOffset) : {};
  }
}
