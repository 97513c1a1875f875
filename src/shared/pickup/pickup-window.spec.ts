import { CutOffInfo } from '@app/core/records/schedule-pickup';
import { earliestClosingTime, getTimeArray, keptWindow, latestReadyTime, pickupWindow, timeOf, TimeWindow } from './pickup-window';

const DAY = '2026-12-15';
const at = (time: string, day = DAY) => `${day}T${time}`;
const read = ({ readyTime, closingTime }: TimeWindow) => `${timeOf(readyTime)}-${timeOf(closingTime)}`;

const cutOff = (differences: Partial<CutOffInfo> = {}): CutOffInfo => ({
  orgFcCd: 'BRU',
  orgFcId: 'BRU1',
  orgSrvACd: 'BRU',
  publishDt: DAY,
  serviceStrtTm: '08:00',
  serviceEndTm: '18:00',
  windowCutOffTimes: [
    { bkgCutoffTm: '09:00', puCutoffTm: '09:30', minPuBkgTimeDiff: '00:30' },
    { bkgCutoffTm: '17:00', puCutoffTm: '17:30', minPuBkgTimeDiff: '01:30' },
  ],
  ...differences,
});

describe('the window of a pickup', () => {
  it.each<[string, Partial<CutOffInfo>, string | undefined]>([
    ['10:07:12', {}, '10:15-18:00'],
    ['10:15:00', {}, '10:30-18:00'],
    ['10:52:00', {}, '11:00-18:00'],
    ['07:10:00', {}, '08:00-18:00'],
    ['10:50:00', { serviceStrtTm: '11:20' }, '11:15-18:00'],
    ['16:59:59', {}, '17:00-18:00'],
    ['17:00:00', {}, 'over'],
    ['23:50:00', {}, 'over'],
    ['09:00:00', { publishDt: '2026-12-14' }, 'over'],
    ['23:50:00', { publishDt: '2026-12-16', serviceStrtTm: '08:10', serviceEndTm: '18:05' }, '08:00-18:00'],
    ['17:20:00', { windowCutOffTimes: [] }, '17:30-18:00'],
    ['17:50:00', { windowCutOffTimes: [] }, 'over'],
    ['10:00:00', { serviceStrtTm: '', windowCutOffTimes: [] }, undefined],
  ])('at %s with %j is %s', (time, differences, expected) => {
    const offered = pickupWindow(cutOff(differences), at(time));

    expect(offered && (offered.isOver ? 'over' : read(offered))).toBe(expected);
  });

  it.each([
    ['stays, though its start has passed', '09:00', '17:00', DAY, '09:00-17:00'],
    ['ends with the service', '11:00', '19:00', DAY, '11:00-18:00'],
    ['does not begin before the service', '07:00', '17:00', DAY, '10:15-17:00'],
    ['makes room for what is left of the day when it has passed', '08:00', '09:30', DAY, '10:15-18:00'],
    ['does not begin in the past when it was meant for another day', '09:00', '17:00', '2026-12-17', '10:15-17:00'],
  ])('that was chosen earlier %s', (_, ready, closing, day, expected) => {
    const chosen = { readyTime: at(ready, day), closingTime: at(closing, day) };

    expect(read(keptWindow(chosen, { readyTime: at('10:15'), closingTime: at('18:00') }, cutOff()))).toBe(expected);
  });

  it('leaves the courier the time of the last cut-off entry', () => {
    expect([latestReadyTime(at('18:00'), cutOff()), earliestClosingTime(at('08:00'), cutOff())]).toEqual([at('16:30'), at('09:30')]);
  });

  it.each([
    [at('09:45'), at('10:00'), '09:45 10:00'],
    [at('14:30'), at('14:30'), '14:30'],
    [at('14:20'), at('15:10'), '14:30 14:45 15:00'],
    [at('00:30', '2026-12-16'), at('23:45'), ''],
  ])('is chosen in quarter hours from %s to %s', (start, end, expected) => {
    expect(getTimeArray(start, end).map(timeOf).join(' ')).toBe(expected);
  });
});
