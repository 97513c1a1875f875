/** Adds the invisible marks that keep a number, a time or an e-mail address in its order where text runs from right to left. */
export const leftToRight = (text: string): string => `\u2066${text}\u2069`;
