import { kept, type State } from './state.ts';

/** What the chat platform says of a team whatever the time is, by launch code: for tests. */
export const chatStatuses = kept(() => new Map<string, string>());

const BRUSSELS = new Intl.DateTimeFormat('en-GB', { timeZone: 'Europe/Brussels', weekday: 'short', hour: 'numeric', hourCycle: 'h23' });

/** Customer service always answers. Technical support has a queue, and works the hours that its contact names. */
export function availabilityOf(state: State, launchCode: string): string {
  const status = chatStatuses(state).get(launchCode);
  if (status) return status;
  if (launchCode !== 'trevik-ess') return 'AVAILABLE_IMMEDIATELY';
  const { weekday, hour } = Object.fromEntries(BRUSSELS.formatToParts(state.now()).map(({ type, value }) => [type, value]));
  const [opens, closes] = weekday === 'Sat' ? [9, 13] : [8, 20];
  return weekday !== 'Sun' && Number(hour) >= opens && Number(hour) < closes ? 'AVAILABLE' : 'OUT_OF_BUSINESS_HOURS';
}
