/*
 * Checks the wording of NoticeDates in several languages, with the user's language set in Globals
 * for each case.
 */
import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import dayjs from '@app/core/utils/dayjs';
import { provideTestDevice } from '@app/testing/device';
import { NoticeDates } from './notice-dates';

function datesIn(userLanguageCode: string): NoticeDates {
  TestBed.configureTestingModule({ providers: [provideTestDevice()] });
  TestBed.inject(Globals).setUser({ userLanguageCode, userCountryCd: 'BE' });
  return TestBed.inject(NoticeDates);
}

describe('the dates of notifications', () => {
  it.each([
    ['en', 0, 'now'],
    ['en', 310, '5 hours ago'],
    ['de', 310, 'vor 5 Stunden'],
    ['de', 80 * 60, 'vor 3 Tagen'],
    ['bs', 80 * 60, '12 decembar 2026'],
  ])('say in %s that %d minutes have passed', (language, minutes, expected) => {
    // Whole units count and the rest is dropped: 310 minutes are 5 hours and 10 minutes, 4800 are
    // 80 hours, thus 3 days.
    expect(datesIn(language).timeSince(dayjs().subtract(minutes, 'minute').toISOString())).toBe(expected);
  });

  it("name the month in the user's language, and are empty without a date", () => {
    const dates = datesIn('fr');

    // A missing date and the unreadable 'soon' both end as an empty string, not as an error.
    expect([dates.dayOf('2026-03-04T12:00'), dates.dayOf(undefined), dates.timeSince('soon')]).toEqual(['04 mars 2026', '', '']);
  });
});
