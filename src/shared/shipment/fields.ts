import { toIndicator } from '@app/core/records/indicator';

/** The members of a record that hold this kind of value, when they hold one. */
type Holding<T, Value> = { [Name in keyof T]-?: NonNullable<T[Name]> extends Value ? Name : never }[keyof T];

function copy<T, Name extends keyof T, Value>(source: T, names: Name[], convert: (value: T[Name]) => Value): Record<Name, Value> {
  return Object.fromEntries(names.map((name) => [name, convert(source[name])])) as Record<Name, Value>;
}

/** Copies members under their own names; a missing one becomes the empty text. */
export function texts<T, Name extends Holding<T, string>>(source: T, ...names: Name[]): Record<Name, string> {
  return copy(source, names, (value) => (value as string | undefined) || '');
}

/** The same as "Y" or "N". */
export function indicators<T, Name extends Holding<T, string | boolean>>(source: T, ...names: Name[]): Record<Name, 'Y' | 'N'> {
  return copy(source, names, toIndicator);
}

/** The same as true or false. */
export function flags<T, Name extends Holding<T, boolean>>(source: T, ...names: Name[]): Record<Name, boolean> {
  return copy(source, names, Boolean);
}
