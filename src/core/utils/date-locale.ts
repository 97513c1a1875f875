export type DateNames = ILocale & Required<Pick<ILocale, 'months' | 'weekdays' | 'weekdaysMin'>>;

const known = new Map<string, DateNames>();

/** The names of months, days and day halves in a locale, for dayjs. They come from the platform: no locale needs to be loaded. */
export function dateNames(locale: string): DateNames {
  let names = known.get(locale);
  if (!names) known.set(locale, (names = namesOf(supported(locale))));
  return names;
}

function supported(locale: string): string {
  try {
    return Intl.DateTimeFormat.supportedLocalesOf(locale)[0] ?? 'en';
  } catch {
    return 'en';
  }
}

function namesOf(locale: string): DateNames {
  const weekdaysShort = weekdays(locale, 'short');
  return {
    name: `names-${locale.toLowerCase()}`,
    months: months(locale, 'long'),
    monthsShort: months(locale, 'short'),
    weekdays: weekdays(locale, 'long'),
    weekdaysShort,
    weekdaysMin: shortest(weekdays(locale, 'narrow'), weekdaysShort),
    meridiem: dayHalves(locale),
    formats: {},
    relativeTime: {},
  } as DateNames;
}

/** Many languages bend the name of a month beside a day ("4 marca"); some write a mere number there, and then its own name is taken. */
function months(locale: string, width: 'long' | 'short'): string[] {
  const besideDay = formatter(locale, { month: width, day: 'numeric' });
  const alone = formatter(locale, { month: width });
  return Array.from({ length: 12 }, (_, month) => {
    const date = Date.UTC(2024, month, 1);
    const name = part(besideDay, 'month', date);
    return /\p{L}/u.test(name) ? name : alone.format(date);
  });
}

/** Sunday first. */
function weekdays(locale: string, width: 'long' | 'short' | 'narrow'): string[] {
  const format = formatter(locale, { weekday: width });
  return Array.from({ length: 7 }, (_, day) => format.format(Date.UTC(2024, 8, 1 + day)));
}

/** One letter where it tells the days apart, else two. */
function shortest(narrow: string[], short: string[]): string[] {
  const two = short.map((name) => name.slice(0, 2));
  return [narrow, two].find((names) => new Set(names).size === 7) ?? narrow;
}

function dayHalves(locale: string): (hour: number, minute: number, lowerCase: boolean) => string {
  const format = formatter(locale, { hour: 'numeric', hour12: true });
  const [am, pm] = [6, 18].map((hour) => part(format, 'dayPeriod', Date.UTC(2024, 0, 1, hour)));
  return (hour, _, lowerCase) => {
    const half = hour < 12 ? am : pm;
    return lowerCase ? half.toLocaleLowerCase(locale) : half.toLocaleUpperCase(locale);
  };
}

function formatter(locale: string, options: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  return new Intl.DateTimeFormat(locale, { calendar: 'gregory', timeZone: 'UTC', ...options });
}

function part(format: Intl.DateTimeFormat, type: Intl.DateTimeFormatPartTypes, date: number): string {
  return format.formatToParts(date).find((one) => one.type === type)?.value ?? '';
}
