import { Failure } from '@app/core/failure';

/** What this device or browser can't do at all: callers hide the function or say so, and never try again. */
export class Unavailable extends Failure {
  constructor(capability: string) {
    super('unavailable', capability);
  }
}
