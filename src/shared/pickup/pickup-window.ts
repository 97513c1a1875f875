import { CutOffInfo, SchedulePickup } from '@app/core/records/schedule-pickup';
import { getNearestTime, getNextDayDate, pickupGetPUType } from '@app/core/utils/date-convert';
import { leftToRight } from '@app/core/utils/left-to-right';
import { setNewDateTimePickerCutoff } from '@app/core/utils/pickup-util';

// All times here are the pickup place's own, as YYYY-MM-DDTHH:mm. In that form the order of the texts is the order of time.

/** From when the shipment is ready, and until when the courier can come. */
export interface TimeWindow {
  readyTime: string;
  closingTime: string;
}

/** The widest window that a day still offers. */
export interface OfferedWindow extends TimeWindow {
  /** It begins after the booking cut-off, or nothing is left of it. */
  isOver: boolean;
}

const QUARTER = '00:15';

const plus = (time: string, duration: string) => setNewDateTimePickerCutoff(time, '+', duration);
const gapOf = ({ windowCutOffTimes }: CutOffInfo) => windowCutOffTimes.at(-1)?.minPuBkgTimeDiff || '00:00';
const serviceStart = ({ publishDt, serviceStrtTm }: CutOffInfo) => getNearestTime(`${publishDt}T${serviceStrtTm || '00:00'}`);

/** The service hours on quarter hours, from the next one after `now` on. Nothing on a day on which no courier comes. */
export function pickupWindow(cutOffInfo: CutOffInfo, now: string): OfferedWindow | undefined {
  const { publishDt, serviceStrtTm, serviceEndTm, windowCutOffTimes } = cutOffInfo;
  const { bkgCutoffTm, puCutoffTm } = windowCutOffTimes.at(-1) ?? {};
  const end = serviceEndTm || puCutoffTm;
  if (!end || !(serviceStrtTm || puCutoffTm)) return undefined;

  const start = serviceStart(cutOffInfo);
  const nextQuarter = plus(getNearestTime(now), QUARTER);
  const readyTime = publishDt <= now && nextQuarter > start ? nextQuarter : start;
  const closingTime = getNearestTime(`${publishDt}T${end}`);
  return { readyTime, closingTime, isOver: readyTime >= closingTime || readyTime > `${publishDt}T${bkgCutoffTm || end}` };
}

/** Whether no courier can be booked for that day any more. A day without windows is over once it has begun. */
export const isDayOver = (cutOffInfo: CutOffInfo, now: string): boolean =>
  pickupWindow(cutOffInfo, now)?.isOver ?? cutOffInfo.publishDt <= now;

/** The first day to ask for when the known one is over, or none is known. */
export const nextDayToAsk = (known: CutOffInfo | undefined, now: string, wanted: string): string =>
  [known ? getNextDayDate(known.publishDt) : '', now.slice(0, 10), wanted].toSorted()[2];

const LONGEST_HOLIDAYS = 7;

/** Asks for one day after the other while no courier comes at all, as on holidays. */
export async function passHolidays<Answer extends CutOffInfo | undefined>(
  firstDay: string,
  now: string,
  ask: (day: string) => Promise<Answer>,
): Promise<Answer> {
  let [day, answer] = [firstDay, await ask(firstDay)];
  for (let left = LONGEST_HOLIDAYS; left > 0 && answer && !pickupWindow(answer, now); left--) {
    day = getNextDayDate(day);
    answer = await ask(day);
  }
  return answer;
}

/** Until when a window can be booked: a courier needs to know beforehand, and has to come before it closes. */
export function bookableUntil({ closingTime }: Pick<TimeWindow, 'closingTime'>, { publishDt, windowCutOffTimes }: CutOffInfo): string {
  const cutOff = windowCutOffTimes.at(-1)?.bkgCutoffTm;
  return cutOff && `${publishDt}T${cutOff}` < closingTime ? `${publishDt}T${cutOff}` : closingTime;
}

/**
 * The times that the user chose earlier, as far as they still fit. On the day they were chosen for, the ready time may have passed, but not
 * the whole window.
 */
export function keptWindow(chosen: TimeWindow, offered: TimeWindow, cutOffInfo: CutOffInfo): TimeWindow {
  const [ready, closing] = [chosen.readyTime, chosen.closingTime].map((time) => `${cutOffInfo.publishDt}T${timeOf(time)}`);
  if (closing <= offered.readyTime) return offered;
  const earliest = ready === chosen.readyTime ? serviceStart(cutOffInfo) : offered.readyTime;
  const readyTime = earliest <= ready && ready < offered.closingTime ? ready : offered.readyTime;
  const fits = readyTime < closing && closing <= offered.closingTime;
  return { readyTime, closingTime: fits ? closing : offered.closingTime };
}

/** The last ready time that leaves the courier enough time. */
export const latestReadyTime = (closingTime: string, cutOffInfo: CutOffInfo): string =>
  setNewDateTimePickerCutoff(closingTime, '-', gapOf(cutOffInfo));

export const earliestClosingTime = (readyTime: string, cutOffInfo: CutOffInfo): string => plus(readyTime, gapOf(cutOffInfo));

/** The quarter hours from one time to another, both included. */
export function getTimeArray(start: string, end: string): string[] {
  const times = [];
  for (let time = getNearestTime(start); time <= end; time = plus(time, QUARTER)) if (time >= start) times.push(time);
  return times;
}

/** What a pickup's record says of its day, with times as HH:mm. */
export function visitIn({ readyTime, closingTime }: TimeWindow, cutOffInfo: CutOffInfo, timezoneOffset?: string): Partial<SchedulePickup> {
  return {
    puDate: cutOffInfo.publishDt,
    puType: pickupGetPUType(cutOffInfo.publishDt, timezoneOffset),
    readyTime: timeOf(readyTime),
    closeTime: timeOf(closingTime),
    puCutOffTime: cutOffInfo.windowCutOffTimes.at(-1)?.puCutoffTm ?? '',
    facilityCd: cutOffInfo.orgFcCd,
    serviceAreaCd: cutOffInfo.orgSrvACd,
  };
}

/** "14:00 – 17:00" */
export const hoursOf = ({ readyTime, closeTime }: SchedulePickup): string =>
  leftToRight(`${readyTime.slice(0, 5)}\u00a0–\u00a0${closeTime.slice(0, 5)}`);

/** "HH:mm" */
export const timeOf = (dateTime: string): string => dateTime.slice(11, 16);
