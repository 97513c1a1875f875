import { Statement } from '../../database';
import { Table } from '../../schema/table';
import { identifier } from '../../statements';

/** How a table's rows and the app's records become each other. A column that isn't named here is the field of the same name. */
export interface Mapping {
  table: Table;
  /** The fields of columns that have another name. */
  fields?: Readonly<Record<string, string>>;
  /** SQL for columns that aren't read as they stand. */
  read?: Readonly<Record<string, string>>;
}

/** The columns under their fields' names, for a SELECT. */
export function selected({ table, fields = {}, read = {} }: Mapping, without: readonly string[]): string {
  return table.columns
    .filter((column) => !without.includes(column))
    .map((column) => `${read[column] ?? identifier(column)} AS "${fields[column] ?? column}"`)
    .join(', ');
}

/** Stores the records as rows, each in place of the one with the same primary key; an object is stored as its JSON text. */
export function inserted({ table, fields = {} }: Mapping, records: readonly object[]): Statement[] {
  const names = table.columns.map((column) => fields[column] ?? column);
  const text = `INSERT OR REPLACE INTO ${table.name} (${table.columns.map(identifier).join(', ')}) VALUES (${names.map(() => '?').join(', ')})`;
  return (records as readonly Record<string, unknown>[]).map((record) => [text, names.map((name) => storable(record[name]))]);
}

function storable(value: unknown): unknown {
  return value && typeof value === 'object' ? JSON.stringify(value) : value;
}
