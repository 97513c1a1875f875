import { Failure } from '@app/core/failure';
import { isUnreachable } from '@app/services/backend/outage';

/** A data set that wasn't synced: `code` is what users can tell the support, `detail` why. */
export class SyncError extends Failure {
  constructor(errCode: string, cause: unknown) {
    super(`ERR: ${errCode}`, cause);
  }
}

/** Whether the backend gave no answer, rather than one that can't be used. */
export const isOutage = (error: unknown): boolean => isUnreachable(error instanceof SyncError ? error.detail : error);
