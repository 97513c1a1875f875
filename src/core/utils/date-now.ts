import dayjs, { Dayjs } from './dayjs';

/** Open ends of date ranges. */
export const future = dayjs().add(100, 'year').format('YYYY-MM-DD');
export const futurePlusOne = dayjs().add(101, 'year').format('YYYY-MM-DD');

/** Now, as a clock at a UTC offset such as "+08:00" shows it; without one, as the device's own does. */
function now(offset?: string): Dayjs {
  if (!offset) return dayjs();
  // Counted in UTC: Day.js shifts the device's own time, which is an hour off around a change of its clock.
  return dayjs().utc().add(dayjs().utcOffset(offset).utcOffset(), 'minute');
}

export const getToday = (offset?: string): string => now(offset).format('YYYY-MM-DD');
export const getYesterday = (): string => getDateNdays(-1);
export const getDateNdays = (days: number): string => now().add(days, 'day').format('YYYY-MM-DD');
/** The oldest day that the shipment lists keep. */
export const getLimitMinDate = (): string => getDateNdays(-21);
export const getCurrentDateOnly = (): string => now().format('DD/MM/YYYY');

export const getCurrentDate = (): string => new Date().toISOString();

/** Booking time of a rates request. */
export const getTodayBkgDtm = (offset?: string): string => now(offset).format('YYYY-MM-DD[T]HH:mm:ss');
/** Ready time of a rates request. The backend takes minute and second twice: 14:05:09 is "14:05:09:59". */
export const getTodayRdTm = (offset?: string): string => now(offset).format('HH:mm:ss:ms');
/** Time stamp of a row in the device database. */
export const getTodayDeviceOffset = (): string => now().format('YYYY-MM-DD HH:mm:ss');
export const getTodayDeviceOffset2 = (offset?: string): string => now(offset).format('YYYY-MM-DD[T]HH:mm:ss');
export const getTodayForFileName = (offset?: string): string => now(offset).format('YYYY-MM-DD_HH-mm-ss');

// The first quarter of the current hour, and the fourth, which is the next full hour.
export const getTodayDeviceOffsetFirstQuarter = (offset?: string): string => now(offset).format('YYYY-MM-DD[T]HH:15');
export const getTodayDeviceOffsetFourthQuarter = (offset?: string): string => now(offset).add(1, 'hour').format('YYYY-MM-DD[T]HH:00');
