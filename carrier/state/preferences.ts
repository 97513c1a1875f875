import { kept, newId, type State } from './state.ts';
import type { User } from './users.ts';

export interface ChannelPreference {
  _id: string;
  commPrefType: string;
  isActive: string;
  countryCd: string;
}

/** About what somebody is told: shipments, or invoices in the billing portal. */
export type Subject = 'shipments' | 'bills';

/** The channels in the order in which they are listed, and whether each is on at first. */
const CHANNELS: Record<Subject, Record<string, 'Y' | 'N'>> = {
  shipments: { EML: 'Y', MOB: 'Y', PSH: 'Y', WAP: 'N', FBM: 'N' },
  bills: { EML: 'Y', PSH: 'N' },
};

const preferences = kept(() => new Map<string, ChannelPreference[]>());

/** A list of their own for everybody who asks; about bills only for who has an account in the billing portal. */
export function preferencesOf(state: State, { _id, billing, countryCd }: User, subject: Subject): ChannelPreference[] {
  if (subject === 'bills' && !billing) return [];
  const key = `${_id}/${subject}`;
  const own =
    preferences(state).get(key) ??
    Object.entries(CHANNELS[subject]).map(([commPrefType, isActive]) => ({ _id: newId(), commPrefType, isActive, countryCd }));
  preferences(state).set(key, own);
  return own;
}
