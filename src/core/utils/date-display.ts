import { signal } from '@angular/core';
import { DateLike } from './date-convert';
import { dateNames } from './date-locale';
import { getToday } from './date-now';
import dayjs, { Dayjs } from './dayjs';
import { getMomentsLanguageCode } from './language-code-util';
import { withComma } from './punctuation';

export const localDbFormat = 'YYYY-MM-DD';
const otherFormat = 'DD/MM/YYYY';
export const serverFormat1 = 'dddd, MMMM DD, YYYY';
export const serverFormat2 = 'YYYY-MM-DD[T]HH:mm:ss.SSS[Z]';
export const time24Format = 'HH:mm';
export const time12Format = 'hh:mm a';

/** How a country writes dates in one of its languages: a row of assets/data/dateFormat.json. */
export interface DateFormat {
  /** A country code, or "ALL" in the first row. */
  coutnryCd: string;
  /** The locale of dates in upper case, such as "ZH-HK", or "ALL" in the first row. */
  languageCd: string;
  dateMonthFormat: string;
  dateMonthWithDayFormat: string;
  dateMonthWithLongDayFormat: string;
  dateMonthYearFormat: string;
  dateMonthYearWithDayFormat: string;
  dateMonthYearWithDayFormatV2: string;
}

type Patterns = Omit<DateFormat, 'coutnryCd' | 'languageCd'>;

const DEFAULTS: Patterns = {
  dateMonthFormat: 'DD MMM',
  dateMonthWithDayFormat: 'ddd DD MMM',
  dateMonthWithLongDayFormat: 'dddd DD MMM',
  dateMonthYearFormat: 'DD MMM YYYY',
  dateMonthYearWithDayFormat: 'ddd DD MMM YYYY',
  dateMonthYearWithDayFormatV2: 'ddd, DD MMM YYYY',
};

/** How a text writes its date: "2026-03-04", "Wednesday, March 04, 2026", ISO 8601, "2026-03-04T10:00:00.000Z" or "04/03/2026". */
export const INPUT_FORMATS = { 1: localDbFormat, 2: serverFormat1, 3: 'ISO 8601', 4: serverFormat2, 5: otherFormat } as const;
export type InputFormat = keyof typeof INPUT_FORMATS;

export type DateStyle = 'long' | 'short' | 'short_TW' | 'short_longDay' | 'short_v2';
export type TimeKind = '12h' | '24h' | 'sf2';

type Text = string | null | undefined;

const NOT_AVAILABLE = 'common_notAvailable';

/** By the days from today. */
const NEAR_DAYS: Partial<Record<number, string>> = { '-1': 'common_yesterday', 0: 'common_today', 1: 'common_tomorrow' };

// A signal, so that dates on the screen follow when the list arrives.
const dateFormats = signal<readonly DateFormat[]>([]);

/** Takes the date formats of the countries; without them dates read as "Wed 04 Mar 2026". */
export function init(list: readonly DateFormat[]): void {
  dateFormats.set(list);
}

/** The row of a country and a locale of dates. Elsewhere a language has its own way, too; only English is written as in the first row. */
export function getDateFormatByCountryCode(countryCd: string, locale: string): DateFormat | undefined {
  const list = dateFormats();
  const inLanguage = list.filter(({ languageCd }) => languageCd === locale.toUpperCase());
  const inCountry = inLanguage.find(({ coutnryCd }) => coutnryCd === countryCd.toUpperCase());
  return inCountry ?? (locale === 'en' ? undefined : inLanguage[0]) ?? list[0];
}

/**
 * A date as the user's country writes it. Yesterday, today and tomorrow come with a label key before an "@"
 * ("common_today@04 Mar"), in the style "short_TW" as that alone ("common_today@"). No text gives "common_notAvailable",
 * one that isn't a date in the given form comes back as it is.
 */
export function getLocaleDate(
  text: Text,
  languageCd: string,
  countryCd: string,
  inputFormat: InputFormat,
  style?: DateStyle,
  today = getToday(),
): string {
  return show(text, languageCd, countryCd, inputFormat, (date, patterns, inLocale) => {
    const label = inputFormat === 5 ? undefined : NEAR_DAYS[date.startOf('day').diff(dayjs.utc(today), 'day')];
    if (!label) return inLocale(absolutePattern(patterns, style));
    return `${label}@${style === 'short_TW' ? '' : inLocale(relativePattern(patterns, style))}`;
  });
}

/** Like `getLocaleDate`, but today is a date like any other. */
export function getLocaleDateTrackingDate(
  text: Text,
  languageCd: string,
  countryCd: string,
  inputFormat: InputFormat,
  style?: DateStyle,
): string {
  return show(text, languageCd, countryCd, inputFormat, (_, patterns, inLocale) => {
    if (style === 'long') return inLocale(patterns.dateMonthYearWithDayFormat);
    return inLocale(style === 'short_v2' ? patterns.dateMonthFormat : patterns.dateMonthWithDayFormat);
  });
}

/** A time, or a range of two ("09:00 - 12:00"), in the user's language. What isn't one comes back as it is. */
export function getParsedTime(text: Text, languageCd: string, countryCd: string, kind: TimeKind): string {
  if (!text) return NOT_AVAILABLE;
  const locale = getMomentsLanguageCode(languageCd, countryCd);
  const times = kind === 'sf2' ? [readDateTime(text)] : partsOfRange(text).map(readTime);
  if (!times.every((time) => time !== undefined)) return text;
  return times.map((time) => write(time, locale, kind === '12h' ? time12Format : time24Format)).join(' - ');
}

/** "04 Mar" */
export function getMonthDayFromDate(date: DateLike, languageCd: string, countryCd: string): string {
  const locale = getMomentsLanguageCode(languageCd, countryCd);
  return write(dayjs(date), locale, patternsFor(countryCd, locale).dateMonthFormat);
}

/** "04 Mar 2026" in English; other languages keep their country's order. */
export function getDayWithYear(date: Dayjs, languageCd: string, countryCd: string): string {
  const locale = getMomentsLanguageCode(languageCd, countryCd);
  return write(date, locale, locale === 'en' ? 'DD MMM YYYY' : patternsFor(countryCd, locale).dateMonthYearFormat);
}

/** When a quote was made. */
export function getTodayDateTimeRates(languageCd: string, countryCd: string): string {
  const time = write(dayjs(), getMomentsLanguageCode(languageCd, countryCd), time24Format);
  return withComma(getDayWithYear(dayjs(), languageCd, countryCd), time, languageCd);
}

export function convertDateScheduleLangCd(date: DateLike, languageCd: string, countryCd: string): string {
  const locale = getMomentsLanguageCode(languageCd, countryCd);
  return write(dayjs(date), locale, patternsFor(countryCd, locale).dateMonthYearWithDayFormatV2);
}

/** Heads of a calendar's columns, Sunday first. */
export function getWeekdaysArrayLocalised(locale = 'en'): string[] {
  return dateNames(locale).weekdaysMin;
}

function show(
  text: Text,
  languageCd: string,
  countryCd: string,
  inputFormat: InputFormat,
  compose: (date: Dayjs, patterns: Patterns, inLocale: (pattern: string) => string) => string,
): string {
  if (!text?.trim()) return NOT_AVAILABLE;
  const locale = getMomentsLanguageCode(languageCd, countryCd);
  const date = read(text.trim(), inputFormat, locale);
  return date ? compose(date, patternsFor(countryCd, locale), (pattern) => write(date, locale, pattern)) : text;
}

function patternsFor(countryCd: string, locale: string): Patterns {
  return getDateFormatByCountryCode(countryCd, locale) ?? DEFAULTS;
}

function relativePattern(patterns: Patterns, style?: DateStyle): string {
  if (style === 'long') return patterns.dateMonthYearFormat;
  return style === 'short' ? patterns.dateMonthFormat : patterns.dateMonthWithDayFormat;
}

function absolutePattern(patterns: Patterns, style?: DateStyle): string {
  if (style === 'long') return patterns.dateMonthYearWithDayFormat;
  return style === 'short_longDay' ? patterns.dateMonthWithLongDayFormat : patterns.dateMonthWithDayFormat;
}

function write(date: Dayjs, locale: string, pattern: string): string {
  return date.locale(dateNames(locale)).format(pattern);
}

/** The day that a text names, whatever the device's time zone; the whole text must have the form. */
function read(text: string, inputFormat: InputFormat, locale: string): Dayjs | undefined {
  const date =
    inputFormat === 2
      ? (readNamedDay(text, locale) ?? readNamedDay(text, 'en'))
      : inputFormat === 3
        ? readIsoDay(text)
        : dayjs.utc(text, INPUT_FORMATS[inputFormat], true);
  return date?.isValid() ? date : undefined;
}

// dayjs doesn't read names of weekdays.
function readNamedDay(text: string, locale: string): Dayjs | undefined {
  const [, month, day, year] = /, (.+) (\d\d), (\d{4})$/.exec(text) ?? [];
  const index = dateNames(locale).months.findIndex((name) => name.toLowerCase() === month?.toLowerCase());
  if (index < 0) return undefined;
  const date = dayjs.utc(Date.UTC(+year, index, +day));
  return write(date, locale, serverFormat1).toLowerCase() === text.toLowerCase() ? date : undefined;
}

function readIsoDay(text: string): Dayjs | undefined {
  const [, year, month, day] =
    /^(\d{4})-?(\d\d)-?(\d\d)(?:[T ]\d\d(?::?\d\d){0,2}(?:[.,]\d+)?(?:Z|[+-]\d\d(?::?\d\d)?)?)?$/.exec(text) ?? [];
  return year ? dayjs.utc(`${year}-${month}-${day}`, localDbFormat, true) : undefined;
}

function partsOfRange(text: string): string[] {
  const separator = ['-', 'to', '–'].find((one) => text.includes(one));
  return separator ? text.split(separator) : [text];
}

/** A marker such as "pm" counts wherever it stands: "02:05 pm" is 14:05 also for who reads 24 hours. */
export function readTime(text: string): Dayjs | undefined {
  const [hour, minute = '0'] = text.match(/\d\d?/g) ?? [];
  const [, half] = /([ap])\.?\s?m\b/i.exec(text) ?? [];
  if (!hour) return undefined;
  return half ? clock((+hour % 12) + (/p/i.test(half) ? 12 : 0), +minute) : clock(+hour, +minute);
}

function readDateTime(text: string): Dayjs | undefined {
  const [, time] = /^\d{4}-\d\d-\d\dT(\d\d:\d\d)/.exec(text) ?? [];
  return time ? readTime(time) : undefined;
}

function clock(hour: number, minute: number): Dayjs | undefined {
  return hour < 24 && minute < 60 ? dayjs.utc(Date.UTC(2024, 0, 1, hour, minute)) : undefined;
}
