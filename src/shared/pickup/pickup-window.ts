import { CutOffInfo } from '@app/core/records/schedule-pickup';
import { getNearestTime } from '@app/core/utils/date-convert';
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

/** Until when a window can be booked: a courier needs to know beforehand, and has to come before it closes. */
export function bookableUntil({ closingTime }: TimeWindow, { publishDt, windowCutOffTimes }: CutOffInfo): string {
  const cutOff = windowCutOffTimes.at(-1)?.bkgCutoffTm;
  return cutOff && `${publishDt}T${cutOff}` < closingTime ? `${publishDt}T${cutOff}` : closingTime;
}

/** The times that the user chose earlier, as far as they still fit. On the day they were chosen for, the ready time may have passed. */
export function keptWindow(chosen: TimeWindow, offered: TimeWindow, cutOffInfo: CutOffInfo): TimeWindow {
  const [ready, closing] = [chosen.readyTime, chosen.closingTime].map((time) => `${cutOffInfo.publishDt}T${timeOf(time)}`);
  const earliest = ready === chosen.readyTime ? serviceStart(cutOffInfo) : offered.readyTime;
  const readyTime = earliest <= ready && ready < offered.closingTime ? ready : offered.readyTime;
  const fits = readyTime < closing && offered.readyTime < closing && closing <= offered.closingTime;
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

/** "HH:mm" */
export const timeOf = (dateTime: string): string => dateTime.slice(11, 16);
