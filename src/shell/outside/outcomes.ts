/** A message about a delivery, about a bill or about anything else; a link to the delivery site. */
export type Arrival = 'delivery' | 'bill' | 'news' | 'link';

export type Outcome = 'delivery site' | 'billing portal' | 'notification centre' | 'home tab' | 'dashboard' | 'nothing';

export interface Circumstances {
  arrived: Arrival;
  signedIn: boolean;
  /** The dashboard was there before it arrived. */
  wasLoaded: boolean;
  /** The country has a notification centre. */
  hasCentre: boolean;
}

interface Line extends Partial<Circumstances> {
  outcome: Outcome;
}

/** The first line that fits says what opens. */
const OUTCOMES: readonly Line[] = [
  { signedIn: true, arrived: 'delivery', outcome: 'delivery site' },
  { signedIn: true, arrived: 'link', outcome: 'delivery site' },
  { signedIn: true, arrived: 'bill', outcome: 'billing portal' },
  { signedIn: true, arrived: 'news', hasCentre: true, outcome: 'notification centre' },
  { wasLoaded: false, outcome: 'nothing' }, // a link that started the app for a guest is opened by the home page
  { arrived: 'link', outcome: 'delivery site' },
  { arrived: 'news', hasCentre: false, outcome: 'dashboard' },
  { outcome: 'home tab' },
];

export function outcomeOf(circumstances: Circumstances): Outcome {
  const names = Object.keys(circumstances) as (keyof Circumstances)[];
  const fits = (line: Line) => names.every((name) => line[name] === undefined || line[name] === circumstances[name]);
  return OUTCOMES.find(fits)!.outcome;
}
