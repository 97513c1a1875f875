import dayjs from 'dayjs';

/** Couriers work from Monday to Friday. */
export const SERVICE = { serviceStrtTm: '09:00', serviceEndTm: '18:00' };
export const WINDOW = { bkgCutoffTm: '16:00', puCutoffTm: '17:30', minPuBkgTimeDiff: '01:30' };

/** No courier comes on Christmas Day and New Year's Day. Whoever asks for them is suggested no other day. */
export const isHoliday = (day: string): boolean => /-(12-25|01-01)$/.test(day);

/** "YYYY-MM-DDTHH:mm" at an offset like "+5:30". */
export function timeAt(offset = '+0:00', now: Date): string {
  const [hours, minutes] = offset.slice(1).split(':').map(Number);
  const ahead = (hours * 60 + minutes) * (offset.startsWith('-') ? -1 : 1);
  return dayjs(now).add(ahead, 'minute').toISOString().slice(0, 16);
}

/** The first day on which a courier can come, from the asked one on; `there` is the time at the place. */
export function firstDay(asked: string, there: string): string {
  let day = dayjs(asked);
  const isOver = () => `${day.format('YYYY-MM-DD')}T${WINDOW.bkgCutoffTm}` <= there;
  while (day.day() % 6 === 0 || isHoliday(day.format('YYYY-MM-DD')) || isOver()) day = day.add(1, 'day');
  return day.format('YYYY-MM-DD');
}

/** Whether a courier can still be booked for a visit; `there` is the time at the place. */
export function comes({ puDate, readyTime, closeTime }: Record<'puDate' | 'readyTime' | 'closeTime', string>, there: string): boolean {
  const isVisit = /^\d{4}-\d\d-\d\d$/.test(puDate) && readyTime < closeTime;
  return isVisit && !isHoliday(puDate) && firstDay(puDate, there) === puDate && `${puDate}T${closeTime}` > there;
}

export function workingDaysAfter(first: string, count: number): string {
  let day = dayjs(first);
  for (let left = count; left > 0; left -= day.day() % 6 === 0 ? 0 : 1) day = day.add(1, 'day');
  return day.format('YYYY-MM-DD');
}
