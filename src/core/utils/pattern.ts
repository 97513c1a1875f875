/** A pattern that comes from a setting. A broken one counts as none. */
export function compilePattern(source: string | undefined, flags?: string): RegExp | undefined {
  if (!source) return undefined;
  try {
    return new RegExp(source, flags);
  } catch {
    console.warn('A setting holds a broken pattern:', source);
    return undefined;
  }
}
