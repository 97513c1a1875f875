/** A record of what the row has; columns without a value are left out. */
export function filled<T extends object>(row: T): { [Column in keyof T]?: NonNullable<T[Column]> } {
  return Object.fromEntries(Object.entries(row).filter(([, value]) => value !== null)) as Partial<T> as ReturnType<typeof filled<T>>;
}
