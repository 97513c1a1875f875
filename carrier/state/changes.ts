import type { HomeCountry } from '../data/countries.ts';
import { kept, type State } from './state.ts';

/** Settings and features of a country that somebody changed. */
const changes = kept(() => new Map<string, string>());

/** Like `change(state, 'BE', 'darkmode', 'N')` for a setting, or with the code of a feature. */
export function change(state: State, countryCd: HomeCountry, name: string, value: string): void {
  changes(state).set(`${countryCd}/${name}`, value);
}

export const changed = (state: State, countryCd: HomeCountry, name: string): string | undefined =>
  changes(state).get(`${countryCd}/${name}`);
