/*
 * Checks how a picker's limit is shifted in time, and the lookups between labels, statuses and the
 * English texts that are sent.
 */
import { getEnglishPURemarks, getPURemarksTranslationKey, getPUStatusTranslationKey, setNewDateTimePickerCutoff } from './pickup-util';

// Minutes other than 0 win over the interval: 17:00 plus "01:30" with 20 minutes is 17:20. An
// empty interval shifts by nothing.
describe('limits of a time picker', () => {
  it.each([
    ['2024-05-02T17:00', '-', '01:30', 0, '2024-05-02T15:30'],
    ['2024-05-02T23:30', '+', '00:45', 0, '2024-05-03T00:15'],
    ['2024-05-02T17:00', '+', '01:30', 20, '2024-05-02T17:20'],
    ['2024-05-02T17:00', '+', '', 0, '2024-05-02T17:00'],
  ] as const)('%s %s %s or %i minutes is %s', (from, sign, interval, minutes, limit) => {
    expect(setNewDateTimePickerCutoff(from, sign, interval, minutes)).toBe(limit);
  });
});

it('a pickup says in every language where the parcel waits and how it stands', () => {
  expect(['schedule_front', 'Ring twice'].map(getEnglishPURemarks)).toEqual(['Front door', 'Ring twice']);
  // Sent texts are matched exactly, so "front door" in small letters counts as the user's own
  // words.
  expect(['Front door', 'front door'].map(getPURemarksTranslationKey)).toEqual(['schedule_front', 'schedule_other']);
  expect(['In progress', 'LOST'].map(getPUStatusTranslationKey)).toEqual(['schedule_progress', '']);
});
