type Marks = Partial<Record<string, string>>;

/** By language, where the marks between two texts differ from the English. */
const COLONS: Marks = { fr: '\u00a0: ', ja: '：', zh: '：' };
const COMMAS: Marks = { ar: '، ', ja: ' ', ko: ' ', zh: ' ' };

/** "From: Belgium" */
export const withColon = (label: string, text: string, languageCd = ''): string => `${label}${COLONS[languageCd] ?? ': '}${text}`;

/** "Today, 16 Dec" */
export const withComma = (first: string, second: string, languageCd = ''): string => `${first}${COMMAS[languageCd] ?? ', '}${second}`;
