import { Failure } from '@app/core/failure';
import { PartialList } from '@app/core/partial-list';

/**
 * What a reply must look like, written as the reply is: `{ name: shape }` is a record, `[shape]` a list, a function checks one value.
 * Members that a record's shape doesn't name may be anything: name the keys, and what the app computes with.
 */
export type Shape = Check | readonly [Shape] | { readonly [name: string]: Shape };

/** Gives the path to what doesn't fit, like ".pieces.0.id", or nothing when all does. That of a list knows the shape of a row. */
type Check = ((value: unknown) => string | undefined) & { readonly row?: Shape };

const is =
  (fits: (value: unknown) => boolean): Check =>
  (value) =>
    fits(value) ? undefined : '';

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && !!value && !Array.isArray(value);

const like = (pattern: RegExp): Check => is((value) => typeof value === 'string' && pattern.test(value));

/** What a row is known by: a text that is there, and no piece of a web page. */
export const key = like(/^[^<>]+$/);

/** Two letters. */
export const countryCode = like(/^[a-z]{2}$/i);

/** Any text that is there and not empty, for people to read. */
export const filledText = like(/./);

/** A text that is there, though it may be empty. */
export const anyText = is((value) => typeof value === 'string');

/** A text, or nothing. */
export const text = optional(anyText);

/** What a request can carry in its header, or nothing. */
export const token = optional(like(/^[\w.~+/=-]*$/));

/** A number or a text, as the backend writes amounts and statuses either way; or nothing. */
export const numberOrText = optional(is((value) => typeof value === 'number' || typeof value === 'string'));

/** `true`, `false`, or nothing. */
export const yesOrNo = optional(is((value) => typeof value === 'boolean'));

/** May also be `null` or missing. */
export function optional(shape: Shape): Check {
  return (value) => (value == null ? undefined : misfit(value, shape));
}

/** A list of these, or nothing. Of a reply that is such a list, only the rows that don't fit are lost. */
export const rows = (row: Shape): Check => Object.assign(optional([row]), { row });

/** The same for a list that can't be empty, like that of all countries. */
export function someRows(row: Shape): Check {
  return Object.assign((value: unknown) => (Array.isArray(value) && !value.length ? '' : misfit(value, rows(row))), { row });
}

/** For operations that answer with a record, or with a list that holds it. */
export function oneOrRows(row: Shape): Check {
  return (value) => misfit(value, Array.isArray(value) ? [row] : optional(row));
}

/** A record whose members, whatever their names, are all of one shape. */
export function recordOf(member: Shape): Check {
  return (value) => (isRecord(value) ? firstMisfit(Object.keys(value), (name) => misfit(value[name], member)) : '');
}

/** Also lets a reply through that says no, by an `error` or a `statusCode` other than 200, for callers that read it. */
export function orRefusal(shape: Shape): Check {
  const saysNo = (reply: unknown) =>
    isRecord(reply) && (!!reply['error'] || ![200, '200'].includes((reply['statusCode'] ?? 200) as string));
  return (value) => (saysNo(value) ? undefined : misfit(value, shape));
}

/** A list without the rows that don't fit, and the path to the first of these. A list of nothing else stays whole, to be refused. */
export function withoutBadRows(reply: unknown, shape: Shape): { rest: unknown; bad?: string } {
  const row = typeof shape === 'function' ? shape.row : undefined;
  if (!row || !Array.isArray(reply)) return { rest: reply };
  const bad = misfit(reply, [row]);
  const good = bad === undefined ? [] : reply.filter((each) => misfit(each, row) === undefined);
  return good.length ? { rest: PartialList.from(good), bad } : { rest: reply };
}

/** Passes a reply on only when it has the shape. The failure tells where it hasn't, but nothing of what stands there. */
export function checked<T>(reply: unknown, shape: Shape, failsWith: string): T {
  const path = misfit(reply, shape);
  if (path !== undefined) throw new Failure(failsWith, { message: `Unexpected shape of reply${path}` });
  return reply as T;
}

function misfit(value: unknown, shape: Shape): string | undefined {
  if (typeof shape === 'function') return shape(value);
  if (isList(shape)) return Array.isArray(value) ? firstMisfit(value.keys(), (index) => misfit(value[index], shape[0])) : '';
  return isRecord(value) ? firstMisfit(Object.keys(shape), (name) => misfit(value[name], shape[name])) : '';
}

const isList = (shape: Shape): shape is readonly [Shape] => Array.isArray(shape);

function firstMisfit<Name extends string | number>(names: Iterable<Name>, check: (name: Name) => string | undefined): string | undefined {
  for (const name of names) {
    const path = check(name);
    if (path !== undefined) return `.${name}${path}`;
  }
  return undefined;
}
