/*
 * Runs display, conversion and clock helpers through their common entry against a stopped clock
 * and the real list of country formats. Inputs are mostly texts and expectations are whole
 * strings, so a changed row in the JSON can fail a test here as well as changed code. The clock
 * and the list are state shared by the module, so they are set again before each test.
 */
import dateFormats from '../../assets/data/dateFormat.json';
import * as DateUtil from './date-util';

/** Wednesday, the 4th of March 2026, shortly before an hour ends. */
const NOW = new Date(2026, 2, 4, 23, 5, 9);

// The date is built from local parts, so the device reads 23:05:09 on 4 March in whatever time
// zone the tests run. That keeps "today" fixed and leaves less than an hour to midnight.
describe('dates', () => {
  beforeEach(() => {
    // The clock must stop before a test body runs, because getLocaleDate takes its default for
    // today at the call. The list is set anew since one test below empties it and the signal would
    // keep that for the next.
    vi.useFakeTimers({ now: NOW });
    DateUtil.init(dateFormats);
  });
  afterEach(() => vi.useRealTimers());

  // In 2026 central Europe changes its clocks on 29 March and 25 October, so these rows matter
  // most on a device set to such a zone. The expected value is plain UTC arithmetic: 20:00 plus
  // 480 minutes is 04:00 the next day, and 02:00 minus 210 minutes is 22:30 the day before.
  it.each([
    ['2026-03-28T20:00Z', '+08:00', '2026-03-29T04:00:00'],
    ['2026-03-29T02:00Z', '-03:30', '2026-03-28T22:30:00'],
    ['2026-10-24T20:00Z', '+08:00', '2026-10-25T04:00:00'],
    ['2026-10-24T20:00Z', '+00:00', '2026-10-24T20:00:00'],
  ])("are right elsewhere while the device's clock changes: %s at %s", (now, offset, expected) => {
    // Replaces the time from beforeEach for this row; the timers stay faked.
    vi.setSystemTime(new Date(now));
    expect(DateUtil.getTodayBkgDtm(offset)).toBe(expected);
  });

  // Each row holds the arguments of getLocaleDate and its result. New Zealand has no row and
  // English borrows none, so the first row of the list applies, while Lithuanian in Belgium takes
  // the first Lithuanian row. "Monday, March 10, 2026" comes back unchanged because writing the
  // parsed date again gives Tuesday. The text with "+08:00" keeps the 10th as written, although in
  // UTC that moment is still the 9th.
  it.each<[string, Parameters<typeof DateUtil.getLocaleDate>, string]>([
    ['today has its label', ['2026-03-04', 'en', 'BE', 1, 'short'], 'common_today@04 Mar'],
    ['the label alone', ['2026-03-05', 'en', 'BE', 1, 'short_TW'], 'common_tomorrow@'],
    ['yesterday with its year', ['2026-03-03', 'en', 'US', 1, 'long'], 'common_yesterday@Mar 03, 2026'],
    ['the form with slashes has no label', ['04/03/2026', 'en', 'BE', 5, 'short'], 'Wed 04 Mar'],
    ['any other day has its weekday', ['2026-03-10', 'en', 'US', 1, 'long'], 'Tue, Mar 10, 2026'],
    ['a country that has no row', ['2026-03-10', 'en', 'NZ', 1, 'long'], 'Tue 10 Mar 2026'],
    ['German', ['2026-03-10', 'de', 'DE', 1, 'short_longDay'], 'Dienstag, 10. März'],
    ['Chinese', ['2026-03-10', 'zh', 'HK', 1, 'long'], '2026年 3月 10日 週二'],
    ['Greek, by the code that the app has for it', ['2026-03-10', 'gr', 'GR', 1, 'long'], 'Τρί 10 Μαρ 2026'],
    ['a language as at home, wherever its reader lives', ['2026-03-04', 'lt', 'BE', 1, 'short'], 'common_today@kovo 4 d.'],
    ['months in full where a short one would be another word', ['2026-12-18', 'kk', 'KZ', 1, 'long'], '2026 ж. 18 желтоқсан, жм'],
    ['the marks of a language', ['2026-03-10', 'no', 'NO', 1, 'long'], 'tir. 10. mars 2026'],
    ['an English text for somebody who reads Polish', ['Tuesday, March 10, 2026', 'pl', 'PL', 2, 'long'], 'wt., 10 mar 2026'],
    ['a text in the language itself', ['wtorek, marca 10, 2026', 'pl', 'PL', 2, 'long'], 'wt., 10 mar 2026'],
    ['a weekday that the date is not', ['Monday, March 10, 2026', 'en', 'BE', 2, 'long'], 'Monday, March 10, 2026'],
    ['a day that does not exist', ['2026-02-30', 'en', 'BE', 1, 'long'], '2026-02-30'],
    ['more than a date', ['2026-03-10 or later', 'en', 'BE', 1, 'long'], '2026-03-10 or later'],
    ['the day where the parcel was, not in UTC', ['2026-03-10T01:30:00+08:00', 'en', 'BE', 3, 'long'], 'Tue 10 Mar 2026'],
    ['a time stamp', ['2026-03-10T23:59:59.000Z', 'en', 'BE', 4, 'long'], 'Tue 10 Mar 2026'],
    ['nothing', [' ', 'en', 'BE', 1, 'long'], 'common_notAvailable'],
  ])('reads and writes %s', (_, given, expected) => {
    expect(DateUtil.getLocaleDate(...given)).toBe(expected);
  });

  // The text is English and the reader French: French month names are tried first, then English
  // ones. The same day would get the label "common_today@" from getLocaleDate.
  it('shows today as a date like any other while tracking', () => {
    expect(DateUtil.getLocaleDateTrackingDate('Wednesday, March 04, 2026', 'fr', 'BE', 2, 'short')).toBe('mer. 04 mars');
  });

  // Covers both the fixed English order and the order from a country's row, and that Japanese
  // joins day and time without a comma.
  it.each([
    ['en', 'BE', '04 Mar 2026, 23:05', '04 Mar'],
    ['de', 'DE', '04. März 2026, 23:05', '04. März'],
    ['ja', 'JP', '2026年 3月 04日 23:05', '3月 04日'],
  ])('writes the day of a quote and of its booking in the order of the language %s', (language, country, quoted, booking) => {
    expect(DateUtil.getTodayDateTimeRates(language, country)).toBe(quoted);
    expect(DateUtil.getMonthDayFromDate(NOW, language, country)).toBe(booking);
  });

  // With an empty list there is not even a first row to fall back on, so the built-in patterns
  // apply, whatever the country.
  it('has a plain form until the formats of the countries are there', () => {
    DateUtil.init([]);
    expect(DateUtil.convertDateScheduleLangCd('2026-03-10', 'en', 'US')).toBe('Tue, 10 Mar 2026');
  });

  // "12:15 am" becomes hour 0 through 12 % 12 and is written as 12 again; "5:30 PM" becomes 17:30.
  // One unreadable part, as in "09:00 - late", returns the whole text untouched. The kind "sf2"
  // takes the hour and minute as written, without shifting them from UTC.
  it.each<[string, DateUtil.TimeKind, string, string]>([
    ['09:00 - 12:00', '24h', 'en', '09:00 - 12:00'],
    ['9:00 am to 5:30 PM', '12h', 'en', '09:00 am - 05:30 pm'],
    ['10:00 am', '12h', 'gr', '10:00 π.μ.'],
    ['12:15 am', '12h', 'en', '12:15 am'],
    ['02:05 pm', '24h', 'ko', '14:05'],
    ['2026-03-04T14:05:00.000Z', 'sf2', 'en', '14:05'],
    ['after lunch', '24h', 'en', 'after lunch'],
    ['09:00 - late', '24h', 'en', '09:00 - late'],
    ['', '24h', 'en', 'common_notAvailable'],
  ])('shows the time "%s" (%s, %s) as "%s"', (text, kind, languageCd, expected) => {
    expect(DateUtil.getParsedTime(text, languageCd, 'BE', kind)).toBe(expected);
  });

  // The expected text moves the instant by eight hours and reads it in UTC, so it doesn't depend
  // on the device's zone. The first 19 characters end at the seconds.
  it('tells the backend the time at the place of the pickup', () => {
    const offset = DateUtil.parseUTCOffset('+8:00');
    const there = new Date(NOW.getTime() + 8 * 3_600_000).toISOString();
    expect(DateUtil.getTodayBkgDtm(offset)).toBe(there.slice(0, 19));
    expect(['+5:30', '-:45', '+08:00', '-10:30'].map(DateUtil.parseUTCOffset)).toEqual(['+05:30', '-0:45', '+08:00', '-10:30']);
  });

  // The first quarter is minute 15 of the current hour, and the fourth rolls from 23:05 to
  // midnight of the next day. 10:59 goes down to 10:45, not up to 11:00. The difference is first
  // minus second in seconds, with the odd 40 seconds dropped.
  it('counts quarters of an hour, also across midnight', () => {
    expect(DateUtil.getTodayDeviceOffsetFirstQuarter()).toBe('2026-03-04T23:15');
    expect(DateUtil.getTodayDeviceOffsetFourthQuarter()).toBe('2026-03-05T00:00');
    expect(DateUtil.getNearestTime('2026-03-04T10:59')).toBe('2026-03-04T10:45');
    expect(DateUtil.getTimeDifference('2026-03-04T10:00', '2026-03-04T10:15:40')).toBe(-900);
  });

  it('takes today neither for past nor for ahead', () => {
    expect(['03/03/2026', '04/03/2026'].map(DateUtil.hasPassedToday)).toEqual([true, false]);
    // The arrow function passes the day alone; map would otherwise hand over the index as a second
    // argument.
    expect(['2026-03-04T23:59', '2026-03-05'].map((day) => DateUtil.pickupGetPUType(day))).toEqual(['S', 'A']);
  });

  // Hours stay without a leading zero. 11, 12 and 13 take "th" in spite of their last digit.
  it('announces maintenance with minutes of two digits', () => {
    const text = DateUtil.getServerMaintenanceDateFormat('2026-03-21T09:05', '2026-03-21T11:30');
    expect(text).toBe('Saturday, 21st March from 9:05 to 11:30');
    expect([1, 2, 3, 4, 11, 12, 13, 22, 30, 31].map(DateUtil.getDateNthFormat).join()).toBe('st,nd,rd,th,th,th,th,nd,th,st');
  });

  // Single letters repeat in English and French, so two are used; the Chinese ones already differ.
  it.each([
    ['en', 'Su Mo Tu We Th Fr Sa'],
    ['fr', 'di lu ma me je ve sa'],
    ['zh-hk', '日 一 二 三 四 五 六'],
  ])('heads a calendar in %s with names that differ', (locale, names) => {
    expect(DateUtil.getWeekdaysArrayLocalised(locale).join(' ')).toBe(names);
  });
});
