import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { dateNames } from '@app/core/utils/date-locale';
import dayjs, { Dayjs } from '@app/core/utils/dayjs';
import { getMomentsLanguageCode } from '@app/core/utils/language-code-util';

const UNITS = ['year', 'month', 'day', 'hour', 'minute'] as const;

/** The dates of notifications in the user's language; empty for what is no date. */
@Injectable({ providedIn: 'root' })
export class NoticeDates {
  private readonly globals = inject(Globals);

  /** "5 hours ago" */
  timeSince(time?: string): string {
    const date = read(time);
    if (!date) return '';
    const unit = UNITS.find((unit) => date.diff(dayjs(), unit));
    const format = new Intl.RelativeTimeFormat([this.locale(), 'en'], { numeric: unit ? 'always' : 'auto' });
    return unit ? format.format(date.diff(dayjs(), unit), unit) : format.format(0, 'second');
  }

  /** "04 Mar 2026" */
  dayOf(time?: string): string {
    return read(time)?.locale(dateNames(this.locale())).format('DD MMM YYYY') ?? '';
  }

  private locale(): string {
    return getMomentsLanguageCode(this.globals.currentUser().userLanguageCode || 'en', this.globals.countryCd());
  }
}

function read(time?: string): Dayjs | undefined {
  const date = dayjs(time ?? null);
  return date.isValid() ? date : undefined;
}
