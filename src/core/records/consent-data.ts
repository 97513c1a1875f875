import { Indicator } from './indicator';

/** The user's answers to the three questions about their data. */
export interface ConsentData {
  privacyConsent?: Indicator;
  marketingConsent?: Indicator;
  advertisingConsent?: Indicator;
}

const QUESTIONS = ['privacyConsent', 'marketingConsent', 'advertisingConsent'] as const;

/** Reads answers from a record, where a missing one is a "N", or from texts such as "privacyConsent=Y", where it stays open. */
export function readConsentData(answers?: ConsentData | string[] | null): ConsentData {
  if (Array.isArray(answers)) {
    const given = new Map(answers.map((answer) => answer.split('=', 2) as [string, Indicator]));
    return Object.fromEntries(QUESTIONS.filter((question) => given.has(question)).map((question) => [question, given.get(question)]));
  }
  if (!answers || !QUESTIONS.some((question) => answers[question])) return {};
  return Object.fromEntries(QUESTIONS.map((question) => [question, answers[question] || 'N']));
}
