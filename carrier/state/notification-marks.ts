/*
 * Stores marks as flat text keys of user, notification and mark, so each mark stands alone: 'read'
 * doesn't imply 'arrived'.
 */
import { kept, type State } from './state.ts';

/** What has become of a notification at its reader's. */
export type Mark = 'arrived' | 'read' | 'deleted';

const marks = kept(() => new Set<string>());

/**
 * Setting the same mark again changes nothing.
 */
export function mark(state: State, userId: string, notificationId: string, as: Mark): void {
  marks(state).add(`${userId}/${notificationId}/${as}`);
}

export const isMarked = (state: State, userId: string, notificationId: string, as: Mark): boolean =>
  marks(state).has(`${userId}/${notificationId}/${as}`);
