/** What three digits ask for; they are those of the HTTP statuses that mean the same. */
const ASKED: Partial<Record<string, string>> = {
  '403': 'temporary_blocked',
  '406': 'rejected_email',
  '410': 'pin_expired',
  '412': 'DRG10012',
  '429': 'max_attempts_reached',
  '451': 'DRG10010',
  '500': 'Server Error',
};

/**
 * The refusal that a mobile number or an e-mail address asks for by its last four digits, like "+32470120403" or
 * "ann1403@trevik.example": the first of them tells how many requests go well before.
 */
export function askedByReceiver(receiver: string, requests: number): string | undefined {
  const [, before, refusal] = /(\d)(\d{3})(?=@|$)/.exec(receiver) ?? [];
  return requests >= Number(before) ? ASKED[refusal] : undefined;
}

/** The refusal that a typed code like "000410" or a captcha text like "410" asks for; no code that is sent looks like it. */
export const askedByCode = (text: string): string | undefined => ASKED[text.replace(/^000/, '')];
