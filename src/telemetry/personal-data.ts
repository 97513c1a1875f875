const NAMED =
  /((?:e-?mail|phone|mobile|account|vat|tax|eori|password|pwd|passcode|token|secret|authorization|cookie)\w{0,20}["']?\s*[:=]\s*)("[^"]*"|'[^']*'|(?:Bearer |Basic )?[^\s,;&}]+)/gi;
const EMAIL = /[^\s"'<>()[\],;:=@]+(?:@|%40)[^\s"'<>()[\],;:=@]+\.[a-z]{2,}/gi;
const TOKEN = /eyJ[\w-]+\.[\w-]+\.[\w-]*|(?=[A-Za-z_-]*\d)[\w-]{32,}/g;
const NUMBER = /\+?\d(?:[ ().-]{0,2}\d){6,}/g;

const DATE = /^(?:\d{4}-\d\d-\d\d|\d\d-\d\d-\d{4})/;
const AMOUNT = /^\d+\.\d{1,3}$/;

/**
 * The text without what could name a person or open an account: e-mail addresses, tokens, and the long numbers that phones,
 * taxes and accounts have. Dates and amounts stay.
 */
export function withoutPersonalData(text: string): string {
  return text
    .replace(NAMED, '$1(hidden)')
    .replace(EMAIL, '(e-mail)')
    .replace(TOKEN, '(token)')
    .replace(NUMBER, (number) => (DATE.test(number) || AMOUNT.test(number) ? number : '(number)'));
}
