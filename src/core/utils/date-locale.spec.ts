/*
 * Checks month and weekday names against one Wednesday in March, both beside a day, as dayjs
 * formats them, and in a calendar head, where Russian turns "марта" back into "март".
 */
import { dateNames, monthAndYear } from './date-locale';
import dayjs from './dayjs';

const DAY = dayjs('2026-03-04');

describe('names of days and months', () => {
  it.each([
    ['de', 'Mittwoch 4 März', 'März 2026'],
    ['ru', 'среда 4 марта', /^март 2026/],
    ['ja', '水曜日 4 3月', '2026年3月'],
    ['th', 'วันพุธ 4 มีนาคม', /^มีนาคม .*2026/],
    ['sq', 'e mërkurë 4 mars', 'mars 2026'],
    ['kk', 'сәрсенбі 4 наурыз', 'наурыз 2026'],
  ])('follow the language %s, also in the head of a calendar', (locale, day, head) => {
    expect(DAY.locale(dateNames(locale)).format('dddd D MMMM')).toBe(day);
    expect(monthAndYear(DAY, locale)).toMatch(head);
  });

  it('are names, even in languages that write a short month as a number', () => {
    expect(['bg', 'cs', 'lt'].map((locale) => DAY.locale(dateNames(locale)).format('MMM'))).toEqual(['март', 'bře', 'kovo']);
  });

  // A repeated name would shrink its set below 12 or 7. Short months equal the long ones here, and
  // two columns must not share a head.
  it.each(['bs', 'is', 'kk', 'mk', 'sq'])('can be told apart when short in %s, for which the app brings its own', (locale) => {
    const { monthsShort, weekdaysMin } = dateNames(locale);
    expect([new Set(monthsShort).size, new Set(weekdaysMin).size]).toEqual([12, 7]);
  });
});
