import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import * as Contact from '@app/core/constants/contact';

/** Opening hours as the contact table keeps them. */
export interface WorkingHours {
  /** A day or a range of days: "Mon - Fri". */
  workingDays?: string;
  /** For the days of that range that have no hours of their own. */
  weekdayHours?: string;
  /** Monday to Sunday. */
  ownHours: readonly (string | undefined)[];
}

export interface WorkingDayGroup {
  workingDays: string;
  workingHours: string;
  isClosed: boolean;
}

const WEEK = [
  { code: Contact.CONTACTUS_MON, label: Contact.CONTACTUS_LBL_MONDAY },
  { code: Contact.CONTACTUS_TUE, label: Contact.CONTACTUS_LBL_TUESDAY },
  { code: Contact.CONTACTUS_WED, label: Contact.CONTACTUS_LBL_WEDNESDAY },
  { code: Contact.CONTACTUS_THU, label: Contact.CONTACTUS_LBL_THURSDAY },
  { code: Contact.CONTACTUS_FRI, label: Contact.CONTACTUS_LBL_FRIDAY },
  { code: Contact.CONTACTUS_SAT, label: Contact.CONTACTUS_LBL_SATURDAY },
  { code: Contact.CONTACTUS_SUN, label: Contact.CONTACTUS_LBL_SUNDAY },
];

export const withoutBlanks = (text?: string): string => text?.replaceAll(' ', '') ?? '';

/** Shortens a week of opening hours by joining neighbouring days with the same hours. */
@Injectable({ providedIn: 'root' })
export class WorkingHoursUtil {
  private readonly translate = inject(TranslateService);

  getWorkingDayGroup(week: WorkingHours): WorkingDayGroup[] {
    const groups: { first: string; last?: string; hours: string }[] = [];
    for (const { label, hours } of daysOf(week)) {
      const group = groups.at(-1);
      if (group?.hours === hours) group.last = label;
      else groups.push({ first: label, hours });
    }
    return groups
      .filter(({ hours }) => hours)
      .map(({ first, last, hours }) => ({
        workingDays: (last ? [first, last] : [first]).map((label) => this.translate.instant(label)).join(' - '),
        workingHours: this.translate.instant(hours),
        isClosed: hours === Contact.CONTACTUS_LBL_CLOSE,
      }));
  }

  /** The same in one text: "Monday - Friday:08:00-18:00,Sunday:Closed,". */
  getWorkingDayText(week: WorkingHours): string {
    return this.getWorkingDayGroup(week)
      .map(({ workingDays, workingHours }) => `${workingDays}:${workingHours},`)
      .join('');
  }
}

/** The seven days with their hours, beginning with the first working day. The range may run past Sunday. */
function daysOf({ workingDays, weekdayHours, ownHours }: WorkingHours): { label: string; hours: string }[] {
  const range = withoutBlanks(workingDays).split('-').map(indexOfDay);
  const [start] = range;
  const lastOffset = range.length === 2 ? (range[1] - start + WEEK.length) % WEEK.length : 0;
  return WEEK.map((_, offset) => {
    const day = (start + offset) % WEEK.length;
    return { label: WEEK[day].label, hours: hoursText(ownHours[day]) || (offset <= lastOffset ? hoursText(weekdayHours) : '') };
  });
}

/** An unknown day counts as Monday. */
function indexOfDay(text: string): number {
  const index = WEEK.findIndex(({ code }) => code === text.toUpperCase());
  return Math.max(index, 0);
}

function hoursText(hours?: string): string {
  const text = withoutBlanks(hours);
  return text.toUpperCase() === Contact.CONTACTUS_CLOSED ? Contact.CONTACTUS_LBL_CLOSE : text;
}
