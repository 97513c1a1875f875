/*
 * Words the time strings of notifications as time passed or as a day, in the language and country
 * that Globals holds at each call.
 */
import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { getDayWithYear } from '@app/core/utils/date-display';
import dayjs, { Dayjs } from '@app/core/utils/dayjs';
import { getMomentsLanguageCode } from '@app/core/utils/language-code-util';
import { OWN_DATE_NAMES } from '@app/core/utils/own-date-names';

const UNITS = ['year', 'month', 'day', 'hour', 'minute'] as const;

/** The dates of notifications in the user's language; empty for what is no date. */
@Injectable({ providedIn: 'root' })
export class NoticeDates {
  private readonly globals = inject(Globals);

  /** "5 hours ago", or the day in a language for which Chrome would write "-5 h". */
  timeSince(time?: string): string {
    const date = read(time);
    if (!date) return '';
    const locale = getMomentsLanguageCode(this.language(), this.globals.countryCd());
    if (locale in OWN_DATE_NAMES) return this.dayOf(time);
    // The largest unit with a whole difference other than zero wins: 80 hours ago give 0 years, 0
    // months and -3 days, so the unit is day.
    const unit = UNITS.find((unit) => date.diff(dayjs(), unit));
    // Under a minute no unit is found, and 'auto' words 0 seconds as "now"; 'always' keeps "1 day
    // ago" from becoming "yesterday".
    const format = new Intl.RelativeTimeFormat([locale, 'en'], { numeric: unit ? 'always' : 'auto' });
    return unit ? format.format(date.diff(dayjs(), unit), unit) : format.format(0, 'second');
  }

  /** "04 Mar 2026" */
  dayOf(time?: string): string {
    const date = read(time);
    return date ? getDayWithYear(date, this.language(), this.globals.countryCd()) : '';
  }

  private language(): string {
    return this.globals.currentUser().userLanguageCode || 'en';
  }
}

function read(time?: string): Dayjs | undefined {
  // dayjs(undefined) would be the present moment; null makes an invalid date, so a missing time
  // gives undefined.
  const date = dayjs(time ?? null);
  return date.isValid() ? date : undefined;
}
