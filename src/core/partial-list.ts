/**
 * A list of the backend without the rows that couldn't be read. What `map`, `filter` and `slice` make of it is one too, so that whoever stores
 * it knows: what it lacks may still be there.
 */
export class PartialList<Row> extends Array<Row> {}

export const isWhole = (list: readonly unknown[]): boolean => !(list instanceof PartialList);
