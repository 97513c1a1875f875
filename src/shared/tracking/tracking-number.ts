/** What numbers are grouped with, and what copying brings along unseen. */
const BETWEEN_DIGITS = /[\s.·\p{Pd}\p{Cf}]/gu;

/** Waybill and reference numbers are digits; the number of a single piece begins with a "J" and a few more letters. */
const NUMBER = /^(J[A-Z]{1,3})?\d{8,30}$/;

export const withoutGroups = (text: string): string => text.replace(BETWEEN_DIGITS, '');

/** The tracking number that a link or a scanned code holds; nothing when it holds anything else, which might pass for the app's own words. */
export function trackingNumberIn(text: string): string | undefined {
  const number = withoutGroups(text);
  return NUMBER.test(number) ? number : undefined;
}
