/*
 * Runs sample passwords through checkPasswordStrength and compares the four rule results, joined
 * as 1s and 0s in the order of the rules, and the final verdict.
 */
import { checkPasswordStrength } from './password-strength';

describe('a new password', () => {
  // "Parcél!7x" meets the four rules and is still refused, since é lies outside ASCII.
  it.each([
    ['Parcel!7', '1111', true],
    ['Parcel7a', '1101', false],
    ['Parcel\\7', '1101', false],
    ['Parcel7“a', '1111', true],
    ['Parcél!7x', '1111', false],
    ['Par!7', '0111', false],
    ['parcel !7', '1010', false],
  ])('%s', (password, met, isStrong) => {
    const { rules, allRulesMatched } = checkPasswordStrength(password);
    expect([rules.map(({ isMet }) => Number(isMet)).join(''), allRulesMatched]).toEqual([met, isStrong]);
  });
});
