import { SCHEDULE_PICKUP_TYPE_A, SCHEDULE_PICKUP_TYPE_S } from '../constants/pickup';
import { getToday } from './date-now';
import dayjs from './dayjs';

/** A date, or a text such as "2026-03-04" or "2026-03-04T10:00"; taken in the device's time zone. */
export type DateLike = Date | string;

export const getNextDayDate = (date: DateLike): string => dayjs(date).add(1, 'day').format('YYYY-MM-DD');
/** From "DD/MM/YYYY" to "YYYY-MM-DD". */
export const formatShippingDate = (text: string): string => text.split('/').reverse().join('-');
/** From "YYYY-MM-DD" to "DD/MM/YYYY". */
export const setShipmentDates = (text = ''): string => text.split('-').reverse().join('/');
/** A shipping date ("DD/MM/YYYY") that has passed while the app stood open becomes today, by the clock at the UTC offset or else the device's. */
export const notBeforeToday = (shippingDate: string, offset?: string): string =>
  formatShippingDate(shippingDate) < getToday(offset) ? setShipmentDates(getToday(offset)) : shippingDate;

// Texts of requests and documents, in English.
export const getManifestDateToday = (date: DateLike): string => dayjs(date).format('DD MMM YYYY');
/** The backend expects the blank at the end. */
export const getManifestTimeToday = (date: DateLike): string => dayjs(date).format('HH:mm:ss [GMT]ZZ ');
export const getInvoiceDateToday = (date: DateLike): string => dayjs(date).format('YYYY-MM-DD[T]HH:mm:ss');
export const getVATInvoiceDate = (date: DateLike): string => dayjs(date).format('YYYY-MM-DD');

/** Back to the last quarter of an hour: 10:59 becomes 10:45. */
export function getNearestTime(date: DateLike): string {
  const time = dayjs(date);
  return time.subtract(time.minute() % 15, 'minute').format('YYYY-MM-DD[T]HH:mm');
}

/** Whether a text is a day with a time ("2026-03-04T10:00"), and not "Invalid Date" or a time without its day. */
export const isDayAndTime = (text: string): boolean => /^\d{4}-\d\d-\d\dT\d\d:\d\d/.test(text);

/** Seconds from the earlier to the later time, both to the minute. */
export function getTimeDifference(later: string, earlier: string): number {
  return dayjs(later).startOf('minute').diff(dayjs(earlier).startOf('minute'), 'second');
}

/** "+5:30" becomes "+05:30". */
export const parseUTCOffset = (offset = ''): string => offset.replace(/^([+-])(\d?:\d\d)$/, (_, sign, rest) => `${sign}0${rest}`);

/** How the backend calls a pickup: one of today, or one ahead. Today is that at the UTC offset, or else the device's. */
export function pickupGetPUType(date: DateLike, offset?: string): string {
  return dayjs(date).format('YYYY-MM-DD') > getToday(offset) ? SCHEDULE_PICKUP_TYPE_A : SCHEDULE_PICKUP_TYPE_S;
}

export const shipmentEDDPassDate = (date: DateLike): boolean => dayjs(date).isBefore(dayjs(), 'day');
export const hasPassedToday = (text: string): boolean => shipmentEDDPassDate(formatShippingDate(text));

/** "Wednesday, 4th March from 9:05 to 11:30" */
export function getServerMaintenanceDateFormat(start: DateLike, end: DateLike): string {
  const from = dayjs(start);
  const day = `${from.date()}${getDateNthFormat(from.date())}`;
  return `${from.format('dddd')}, ${day} ${from.format('MMMM')} from ${from.format('H:mm')} to ${dayjs(end).format('H:mm')}`;
}

export function getDateNthFormat(day: number): string {
  if (day >= 4 && day <= 20) return 'th';
  return ['th', 'st', 'nd', 'rd'][day % 10] ?? 'th';
}
