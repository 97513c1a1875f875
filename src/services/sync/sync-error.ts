import { Failure } from '@app/core/failure';

/** A data set that wasn't synced: `code` is what users can tell the support, `detail` why. */
export class SyncError extends Failure {
  constructor(errCode: string, cause: unknown) {
    super(`ERR: ${errCode}`, cause);
  }
}
