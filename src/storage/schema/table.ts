import { identifier } from '../statements';

/** As declared to SQLite, which holds texts of any length in all of them; `NUMERIC` turns a text that looks like a number into one. */
type ColumnType = `${'TEXT' | 'Text' | 'VARCHAR' | 'varchar' | 'CHAR'}${string}` | 'NUMERIC' | 'INTEGER';
export type Columns = Record<string, ColumnType>;

/** A table of the device database. Everything that has to name its columns takes them from here. */
export interface Table {
  readonly name: string;
  /** In stored order. */
  readonly columns: readonly string[];
  /** An insert-or-replace replaces the row with the same key; without a key it adds one. */
  readonly primaryKey: readonly string[];
  /** What tells the backend's rows apart, where that isn't the primary key. */
  readonly knownBy?: readonly string[];
  readonly types: Columns;
}

export interface TableOf<C extends Columns> extends Table {
  readonly columns: readonly (keyof C & string)[];
  readonly primaryKey: readonly (keyof C & string)[];
  readonly knownBy?: readonly (keyof C & string)[];
  readonly types: C;
}

/** What can be stored in the table; a column that a record leaves out stays empty. */
export type Storable<C extends Columns> = { readonly [Column in keyof C]?: unknown };

export function table<const C extends Columns>(name: string, primaryKey: readonly NoInfer<keyof C & string>[], types: C): TableOf<C> {
  return { name, columns: Object.keys(types), primaryKey, types };
}

/** The same for a table whose rows are known by other columns than the primary key, if it has one. */
export function tableKnownBy<const C extends Columns>(
  knownBy: readonly NoInfer<keyof C & string>[],
  name: string,
  primaryKey: readonly NoInfer<keyof C & string>[],
  types: C,
): TableOf<C> {
  return { ...table(name, primaryKey, types), knownBy };
}

export function createStatement({ name, columns, primaryKey, types }: Table): string {
  const parts = columns.map((column) => `${identifier(column)} ${types[column]}`);
  if (primaryKey.length) parts.push(`PRIMARY KEY (${primaryKey.map(identifier).join(', ')})`);
  return `CREATE TABLE IF NOT EXISTS ${identifier(name)} (${parts.join(', ')})`;
}

export function dropStatement({ name }: Table): string {
  return `DROP TABLE IF EXISTS ${identifier(name)}`;
}

export function emptyStatement({ name }: Table): string {
  return `DELETE FROM ${identifier(name)}`;
}
