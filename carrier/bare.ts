const DIGITS = /^-?(0|[1-9]\d{0,14})(\.\d+)?$/;

/** A reply in the form that suits the app least: what is empty is left out, lists too, and digits are a number. Only codes are always texts. */
export function bare(value: unknown): unknown {
  if (typeof value === 'string') return DIGITS.test(value) ? Number(value) : value;
  if (Array.isArray(value)) return value.map(bare);
  if (typeof value !== 'object' || value === null) return value;
  const filled = Object.entries(value).filter(([, member]) => String(member ?? '') !== '');
  return Object.fromEntries(filled.map(([name, member]) => [name, /code$/i.test(name) ? member : bare(member)]));
}
