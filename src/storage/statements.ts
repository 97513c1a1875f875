import { Statement } from './database';

/** A table's or column's name as SQL takes it, whatever it contains. */
export function identifier(name: string): string {
  return `"${name.replaceAll('"', '""')}"`;
}

/** Statements that store each record's fields in the columns of the same names, in place of the row with the same primary key. */
export function insertOrReplace<T extends object>(
  table: string,
  columns: readonly (keyof T & string)[],
  records: readonly T[],
): Statement[] {
  const text = `INSERT OR REPLACE INTO ${identifier(table)} (${listed(columns)}) VALUES (${columns.map(() => '?').join(', ')})`;
  return records.map((record) => [text, valuesOf(record, columns)]);
}

/** As above, but a row whose `keys` equal the record's keeps its other columns. The table needs no primary key. */
export function updateOrInsert<T extends object>(
  table: string,
  keys: readonly (keyof T & string)[],
  columns: readonly (keyof T & string)[],
  records: readonly T[],
): Statement[] {
  const match = keys.map((key) => `${identifier(key)} = ?`).join(' AND ');
  const update = `UPDATE ${identifier(table)} SET ${columns.map((column) => `${identifier(column)} = ?`).join(', ')} WHERE ${match}`;
  const insert =
    `INSERT INTO ${identifier(table)} (${listed(columns)}) SELECT ${columns.map(() => '?').join(', ')} ` +
    `WHERE NOT EXISTS (SELECT 1 FROM ${identifier(table)} WHERE ${match})`;
  return records.flatMap((record): Statement[] => {
    const values = [...valuesOf(record, columns), ...valuesOf(record, keys)];
    return [
      [update, values],
      [insert, values],
    ];
  });
}

/** Deletes the rows that have the same texts in these columns as one of the records; none is the same as an empty one. */
export function removalOfSame<T extends object>(table: string, columns: readonly (keyof T & string)[], records: readonly T[]): Statement {
  const found = columns.map((column) => `ifnull(${identifier(column)}, '')`).join(', ');
  const wanted = columns.map((_, index) => `value ->> ${index}`).join(', ');
  const texts = records.map((record) => columns.map((column) => record[column] ?? ''));
  return [`DELETE FROM ${identifier(table)} WHERE (${found}) IN (SELECT ${wanted} FROM json_each(?))`, [JSON.stringify(texts)]];
}

function listed(columns: readonly string[]): string {
  return columns.map(identifier).join(', ');
}

/** A record where a text belongs is left out, or it would keep the whole list from being stored. */
function valuesOf<T extends object>(record: T, columns: readonly (keyof T)[]): unknown[] {
  return columns.map((column) => (typeof record[column] === 'object' ? null : record[column]));
}
