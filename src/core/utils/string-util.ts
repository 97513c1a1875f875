/** A text or number of a form or record that may be missing. */
type Value = string | number | null | undefined;

// Dot mode writes 1,234.56, comma mode 1.234,56.
export const DECIMAL_SEPARATOR = '.';
export const GROUP_SEPARATOR = ',';
export const COMMA_SEPARATOR = ',';
export const GROUP_COMMA_SEPARATOR = '.';

export const transformCapitalizeCase = (text = ''): string => text.charAt(0).toUpperCase() + text.slice(1).toLowerCase();
/** For names that systems write all in capitals or all in small letters. Any other stays as its owner writes it: "O'Hara". */
export function transformTitleCase(text = ''): string {
  const isInOneCase = text === text.toUpperCase() || text === text.toLowerCase();
  return isInOneCase ? text.split(' ').map(transformCapitalizeCase).join(' ') : text;
}

/** Phones type curly quotes where people mean plain ones. */
export const iosSplCharsConversion = (text: string): string => text.replace(/[“”„]/g, '"').replace(/[‘’‚]/g, "'");

/** The digits 0 to 9 where an Arabic, Persian or Japanese keyboard wrote its own. In each of these scripts they begin a row of 16. */
export const latinDigits = (text: string): string => text.replace(/[٠-٩۰-۹０-９]/g, (digit) => String(digit.charCodeAt(0) % 16));

export const numbersChecker = (text: string): string => text.replace(/\D/g, '');

/** True when the password is NOT acceptable: it needs 8 characters, a digit, a small and a capital letter and a sign, and nothing else. */
export function validatePassword(password = ''): boolean {
  const needed = [/^[!-~]{8,}$/, /\d/, /[a-z]/, /[A-Z]/, /[^A-Za-z\d]/];
  return !needed.every((rule) => rule.test(password));
}

const LOCAL_PART = /^[\w!#$%&'*+/=?^`{|}~"-]+(\.[\w!#$%&'*+/=?^`{|}~"-]+)*$/;
const DOMAIN = /^([A-Za-z\d-]+\.)+[A-Za-z]{2,}$/;
const PHONE = /^\+?\d+$/;

export function validateEmail(text = ''): boolean {
  return isEmail(text) && !text.includes('@-');
}

export function validateEmailPhone(text = ''): boolean {
  return PHONE.test(text) || isEmail(text);
}

function isEmail(text: string): boolean {
  const [localPart, domain, ...more] = text.split('@');
  return !more.length && LOCAL_PART.test(localPart) && DOMAIN.test(domain ?? '');
}

/** True for what labels can be printed with: plain characters and the accented letters of Western Europe. */
export const validateNonASCIIInput = (text = ''): boolean => /^[ -~À-ÿ]*$/.test(text);
/** True when the text holds an emoji. */
export const validateEmojiInput = (text = ''): boolean => /\p{Extended_Pictographic}/u.test(text);

/** A number's text without leading zeros and group separators; "0" stays. */
export function unFormat(value: Value, commaMode: boolean): string {
  const text = String(value ?? '');
  return text === '0' ? text : text.replace(/^0+/, '').replaceAll(commaMode ? GROUP_COMMA_SEPARATOR : GROUP_SEPARATOR, '');
}

/** A number's text with its thousands in groups; an empty text for the number 0. */
export function format(value: Value, commaMode: boolean): string {
  if (!value) return '';
  const [group, decimal] = commaMode ? [GROUP_COMMA_SEPARATOR, COMMA_SEPARATOR] : [GROUP_SEPARATOR, DECIMAL_SEPARATOR];
  const [whole, decimals] = unFormat(value, commaMode).split(decimal);
  const grouped = (whole || '0').replace(/\B(?=(\d{3})+$)/g, group);
  return decimals ? grouped + decimal + decimals : grouped;
}

/** Writes the first decimal point as a comma, or the first comma as a point. */
export function separatorConverter(value: Value, toComma: boolean): string {
  const text = String(value ?? '');
  return toComma ? text.replace('.', ',') : text.replace(',', '.');
}

/** An amount while it is typed: each digit moves in from the right, so 1, 2, 3 shows 0.01, 0.12, 1.23. */
export function formatCurrency(text: string, decimals = 2): string {
  const digits = digitsOf(text).padStart(decimals + 1, '0');
  return format(`${digits.slice(0, -decimals)}${DECIMAL_SEPARATOR}${digits.slice(-decimals)}`, false);
}

export const formatWholeNumber = (text: string): string => format(digitsOf(text) || '0', false);

const digitsOf = (text: string): string => numbersChecker(text).replace(/^0+/, '');
