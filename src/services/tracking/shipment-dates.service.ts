import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { SHIPMENT_TIME_12H, SHIPMENT_TIME_24H, SHIPMENT_TIME_SF2 } from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import * as DateUtil from '@app/core/utils/date-util';
import { withComma } from '@app/core/utils/punctuation';
import { Today } from '@app/platform/today';
import { getTimeTranslationKey, isClockTime } from './shipment-status';

/** Days and times of shipments as the user reads them. Follows the language and the day when it is read for a template. */
@Injectable({ providedIn: 'root' })
export class ShipmentDates {
  private readonly globals = inject(Globals);
  private readonly today = inject(Today);
  private readonly translate = inject(TranslateService);

  /** "Sat 27 Dec 2026", or "Tomorrow, 27 Dec 2026". */
  getParsedDate(text: string | undefined, inputFormat: DateUtil.InputFormat, style: DateUtil.DateStyle): string {
    const [first, day] = this.localeDate(text, inputFormat, style).split('@');
    const words = this.translate.instant(first);
    return day ? withComma(words, day, this.locale()[0]) : words;
  }

  /** "Sat 27 Dec 2026", but "Tomorrow, 27 Dec": a day so near needs no year. */
  getDay(text: string | undefined, inputFormat: DateUtil.InputFormat): string {
    const isNear = this.localeDate(text, inputFormat).includes('@');
    return this.getParsedDate(text, inputFormat, isNear ? 'short' : 'long');
  }

  /** "by 12:00" or "by end of day"; a window as it is. */
  getEstimatedTime(text: string): string {
    const time = this.getParsedTime(text);
    return isClockTime(text) ? this.translate.instant('tracking_by', { time }) : time;
  }

  /** The day of a checkpoint: "27 Dec". */
  getTrackingDate(text: string): string {
    return DateUtil.getLocaleDateTrackingDate(text, ...this.locale(), 2, 'short_v2');
  }

  /** "14:30", "2:30 pm" or "by end of day", as the user's language has it. */
  getParsedTime(text: string | undefined): string {
    const time = getTimeTranslationKey(text);
    const isOnClock = time === text;
    return isOnClock ? DateUtil.getParsedTime(time, ...this.locale(), this.kindOf(time)) : this.translate.instant(time);
  }

  private localeDate(text: string | undefined, inputFormat: DateUtil.InputFormat, style?: DateUtil.DateStyle): string {
    return DateUtil.getLocaleDate(text, ...this.locale(), inputFormat, style, this.today.day());
  }

  private kindOf(time: string): DateUtil.TimeKind {
    if (time.includes('T')) return SHIPMENT_TIME_SF2;
    const readsTwelveHours = !['th', 'ko'].includes(this.locale()[0]);
    return readsTwelveHours && /am|pm/i.test(time) ? SHIPMENT_TIME_12H : SHIPMENT_TIME_24H;
  }

  private locale(): [languageCd: string, countryCd: string] {
    const { userLanguageCode, userCountryCd } = this.globals.currentUser();
    return [userLanguageCode || 'en', userCountryCd ?? ''];
  }
}
