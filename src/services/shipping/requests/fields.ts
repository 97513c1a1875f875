/** By the key of the request, the member of a record from which it is taken. */
export type Sources<Source> = Readonly<Record<string, keyof Source>>;

/** Takes the members over; the fallback stands for one that holds nothing. */
export function taken<Source>(source: Source, sources: Sources<Source>, fallback = ''): Record<string, unknown> {
  return Object.fromEntries(Object.entries(sources).map(([key, member]) => [key, source[member] || fallback]));
}

/** For members that have the same name in the request. */
export function sameNames<Source>(...members: (keyof Source & string)[]): Sources<Source> {
  return Object.fromEntries(members.map((member) => [member, member]));
}
