/** The share of the transport that a code takes off. */
const DISCOUNTS: Partial<Record<string, number>> = { WELCOME10: 0.1, TREVIK25: 0.25, THANKYOU: 0.05 };

/** Passes the check, but somebody else has used it by the time the rates are asked for. */
export const USED_UP = 'LASTONE';

export const discountOf = (code: string): number => DISCOUNTS[code] ?? 0;

/** Why a code can't be used; nothing for a good one. */
export function promoFault(code: string): string | undefined {
  if (code.length < 4 || code.length > 20) return 'pmc_200014';
  if (!/^[A-Z\d%]+$/.test(code)) return 'pmc_200015';
  if (code === 'EXPIRED') return 'pmc_200002';
  return discountOf(code) ? undefined : 'pmc_200001';
}
