/** Yes or no as stored and sent; empty where nobody has said. */
export type Indicator = 'Y' | 'N' | '';

/** "Y" for true and for "Y", "N" for anything else. */
export function toIndicator(value: unknown): 'Y' | 'N' {
  return value === true || value === 'Y' ? 'Y' : 'N';
}
