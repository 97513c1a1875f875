/** Neighbouring rows with the same key, together. A row without a key starts a group that the next row joins. */
export function grouped<Row>(rows: readonly Row[], keyOf: (row: Row) => unknown): Row[][] {
  const groups: Row[][] = [];
  let last: unknown;
  for (const row of rows) {
    const key = keyOf(row);
    if (!groups.length || (last && key !== last)) groups.push([]);
    groups[groups.length - 1].push(row);
    last = key;
  }
  return groups;
}
