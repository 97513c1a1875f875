/*
 * Fills in what the compiler allows and the oldest web views (iOS 17.0, Android's 119) don't have. It runs before the app's
 * first script; a worker imports it first. The usual package would bring a whole URL parser for the first two.
 * angular.json names this file without its ending: with one, Angular suspects Zone.js and rewrites every `await` as a generator.
 */

/* eslint-disable @typescript-eslint/unbound-method -- they are only looked at, to see whether they exist */

URL.parse ??= (address, base) => {
  try {
    return new URL(address, base);
  } catch {
    return null;
  }
};

URL.canParse ??= (address, base) => URL.parse(address, base) !== null;

Promise.withResolvers ??= <T>() => {
  const resolvers = {} as PromiseWithResolvers<T>;
  resolvers.promise = new Promise<T>((resolve, reject) => Object.assign(resolvers, { resolve, reject }));
  return resolvers;
};

Map.groupBy ??= <K, T>(items: Iterable<T>, keyOf: (item: T, index: number) => K) => {
  const groups = new Map<K, T[]>();
  [...items].forEach((item, index) => {
    const key = keyOf(item, index);
    if (!groups.get(key)?.push(item)) groups.set(key, [item]);
  });
  return groups;
};

Object.groupBy ??= <K extends PropertyKey, T>(items: Iterable<T>, keyOf: (item: T, index: number) => K) =>
  Object.setPrototypeOf(Object.fromEntries(Map.groupBy(items, keyOf)), null) as Record<K, T[]>;

export {};
