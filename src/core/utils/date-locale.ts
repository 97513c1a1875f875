import type { Dayjs } from './dayjs';
import { OWN_DATE_NAMES } from './own-date-names';

export type DateNames = ILocale & Required<Pick<ILocale, 'months' | 'weekdays' | 'weekdaysMin'>>;

type Names = Record<'months' | 'monthsShort' | 'weekdays' | 'weekdaysShort' | 'weekdaysMin' | 'halves', string[]>;

const known = new Map<string, DateNames>();

/** The names of months, days and day halves in a locale, for dayjs. Most come from the platform: no locale needs to be loaded. */
export function dateNames(locale: string): DateNames {
  let names = known.get(locale);
  if (!names) known.set(locale, (names = forDayjs(locale, ownNames(locale) ?? platformNames(supported(locale)))));
  return names;
}

/** The head of a calendar: "March 2026", "2026年3月". */
export function monthAndYear(day: Dayjs, locale: string): string {
  if (locale in OWN_DATE_NAMES) return day.locale(dateNames(locale)).format('MMMM YYYY');
  return formatter(supported(locale), { month: 'long', year: 'numeric' }).format(Date.UTC(day.year(), day.month()));
}

function supported(locale: string): string {
  try {
    return Intl.DateTimeFormat.supportedLocalesOf(locale)[0] ?? 'en';
  } catch {
    return 'en';
  }
}

function forDayjs(locale: string, { halves: [am, pm], ...names }: Names): DateNames {
  const tag = supported(locale);
  return {
    ...names,
    name: `names-${locale.toLowerCase()}`,
    meridiem: (hour: number, _: number, lowerCase: boolean) => {
      const half = hour < 12 ? am : pm;
      return lowerCase ? half.toLocaleLowerCase(tag) : half.toLocaleUpperCase(tag);
    },
    formats: {},
    relativeTime: {},
  } as DateNames;
}

function platformNames(locale: string): Names {
  const weekdaysShort = weekdays(locale, 'short');
  const hours = formatter(locale, { hour: 'numeric', hour12: true });
  return {
    months: months(locale, 'long'),
    monthsShort: months(locale, 'short'),
    weekdays: weekdays(locale, 'long'),
    weekdaysShort,
    weekdaysMin: shortest(weekdays(locale, 'narrow'), weekdaysShort),
    halves: [6, 18].map((hour) => part(hours, 'dayPeriod', Date.UTC(2024, 0, 1, hour))),
  };
}

function ownNames(locale: string): Names | undefined {
  const own = OWN_DATE_NAMES[locale];
  if (!own) return undefined;
  const [months, weekdays, weekdaysShort, halves] = own.map((names) => names.split(','));
  return { months, monthsShort: months, weekdays, weekdaysShort, weekdaysMin: firstTwo(weekdaysShort), halves };
}

/**
 * Many languages bend the name of a month beside a day ("4 marca"). Some write a mere number there: then its own name is taken, or the long
 * one where the short name is a number, too.
 */
function months(locale: string, width: 'long' | 'short'): string[] {
  const besideDay = formatter(locale, { month: width, day: 'numeric' });
  const alone = formatter(locale, { month: width });
  const long = formatter(locale, { month: 'long', day: 'numeric' });
  return Array.from({ length: 12 }, (_, month) => {
    const date = Date.UTC(2024, month, 1);
    const names = [part(besideDay, 'month', date), alone.format(date), part(long, 'month', date)];
    return names.find((name) => /\p{L}/u.test(name)) ?? names[0];
  });
}

/** Sunday first. */
function weekdays(locale: string, width: 'long' | 'short' | 'narrow'): string[] {
  const format = formatter(locale, { weekday: width });
  return Array.from({ length: 7 }, (_, day) => format.format(Date.UTC(2024, 8, 1 + day)));
}

/** One letter where it tells the days apart, else two. */
function shortest(narrow: string[], short: string[]): string[] {
  return [narrow, firstTwo(short)].find((names) => new Set(names).size === 7) ?? narrow;
}

const firstTwo = (names: string[]): string[] => names.map((name) => name.slice(0, 2));

function formatter(locale: string, options: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  return new Intl.DateTimeFormat(locale, { calendar: 'gregory', numberingSystem: 'latn', timeZone: 'UTC', ...options });
}

function part(format: Intl.DateTimeFormat, type: Intl.DateTimeFormatPartTypes, date: number): string {
  return format.formatToParts(date).find((one) => one.type === type)?.value ?? '';
}
