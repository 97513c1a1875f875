import type { Labels } from './label-sources.ts';

/**
 * What code looks for in a text, so that a translation must have it exactly as the English has: placeholders in one or two braces, and
 * tags with their classes and links ("#1").
 */
const MARKS = /\{\{.*?\}\}|\{.*?\}|<.*?>|[{}<>]/g;

/** In the texts about the smallest package, code puts the real limit in the place of this number. */
const LIMIT = { keys: /^clickflow_Min_/, mark: /\d+(?:[.,]\d+)?/g };

/** A text of this many words that equals the English was not translated. Shorter ones may well be the same: "SMS", "Face ID". */
const SENTENCE = 6;

/** The keys that a language still lacks; the app shows them in English. */
export const missingKeys = (labels: Labels, english: Labels): string[] => Object.keys(english).filter((key) => !(key in labels));

/** What is wrong with the texts that a language has. */
export function faultsOfLanguage(labels: Labels, english: Labels): string[] {
  const copied = Object.keys(english).filter((key) => labels[key] === english[key] && wordsOf(english[key]) >= SENTENCE);
  return [...copied.map((key) => `"${key}" is English`), ...faultsOfTexts(labels, english)];
}

/** What is wrong with the labels of a country's variety, which holds only what differs from its `base`. */
export function faultsOfVariety(labels: Labels, base: Labels, english: Labels): string[] {
  const same = Object.keys(labels).filter((key) => labels[key] === base[key]);
  return [...same.map((key) => `"${key}" doesn't differ from the text that it replaces`), ...faultsOfTexts(labels, english)];
}

function faultsOfTexts(labels: Labels, english: Labels): string[] {
  return Object.entries(labels).flatMap(([key, text]) => {
    if (!(key in english)) return `"${key}" is no English key`;
    if (!text.trim()) return `"${key}" is empty`;
    const [has, needs] = [marksOf(key, text), marksOf(key, english[key])];
    return has === needs ? [] : `"${key}" has ${has || 'no marks'} where the English has ${needs || 'none'}`;
  });
}

/** In any order, as languages order their words differently. */
function marksOf(key: string, text: string): string {
  const limits = LIMIT.keys.test(key) ? (text.match(LIMIT.mark) ?? []) : [];
  return [...(text.match(MARKS) ?? []), ...limits].sort().join(' ');
}

const wordsOf = (text: string): number => text.replace(MARKS, '').match(/\p{L}+/gu)?.length ?? 0;
