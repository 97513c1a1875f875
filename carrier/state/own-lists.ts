import { kept, type State } from './state.ts';
import { findUser, type User } from './users.ts';

/** Declares a list for each person, by the person's `_id`; a guest's is empty text. Ann has some entries from the start. */
export function ownLists<T extends { _id: string }>(samples: (state: State, ann: User) => readonly T[]) {
  const all = kept((state) => {
    const ann = findUser(state, 'ann@trevik.example');
    return new Map<string, readonly T[]>(ann && [[ann._id, samples(state, ann)]]);
  });
  const of = (state: State, userId: string) => all(state).get(userId) ?? [];
  const replace = (state: State, userId: string, list: readonly T[]) => void all(state).set(userId, list);
  const add = (state: State, userId: string, ...entries: T[]) => replace(state, userId, [...of(state, userId), ...entries]);
  const remove = (state: State, userId: string, id: string) => {
    const others = of(state, userId).filter(({ _id }) => _id !== id);
    replace(state, userId, others);
  };
  return { all, of, replace, add, remove };
}
