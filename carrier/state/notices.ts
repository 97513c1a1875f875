/*
 * Holds the maintenance notices of a state as a plain list, where a single 'DOWN' entry for 'ALL'
 * is enough to make `isDown` true, whatever else is listed.
 */
import { kept, type State } from './state.ts';

export interface MaintenanceNotice {
  title: string;
  desc: string;
  timeWindow: string;
  typeDownOrNotify: 'DOWN' | 'NOTIFY';
  countryCd: string;
}

/** What "/maintain/status.json" holds; empty while all is well. */
export const notices = kept((): MaintenanceNotice[] => []);

/** An outage for every country stops the operations too. */
export const isDown = (state: State): boolean =>
  notices(state).some(({ typeDownOrNotify, countryCd }) => typeDownOrNotify === 'DOWN' && countryCd === 'ALL');

/**
 * Only builds the notice: it counts for `isDown` once it is in the list of `notices`. A 'DOWN' for
 * 'GB' alone doesn't stop the operations.
 */
export function maintenance(typeDownOrNotify: MaintenanceNotice['typeDownOrNotify'], countryCd = 'ALL'): MaintenanceNotice {
  return {
    title: typeDownOrNotify === 'DOWN' ? 'Back soon' : 'Planned maintenance',
    desc: typeDownOrNotify === 'DOWN' ? 'We are improving our systems.' : 'Some services will pause for a while on Sunday.',
    timeWindow: 'Sunday 02:00 to 06:00\nCentral European Time',
    typeDownOrNotify,
    countryCd,
  };
}
