import { inject, Injectable } from '@angular/core';
import { CrashLog } from '@app/telemetry/crash-log';
import { BackendCall } from './backend-call';
import { withoutBadRows } from './shape';

/** One bad row of a list doesn't cost the others: it is left out of the reply, and written down. */
@Injectable({ providedIn: 'root' })
export class BadRows {
  private readonly crashLog = inject(CrashLog);

  leaveOut({ service, method, expects = {} }: BackendCall, reply: unknown): unknown {
    const { rest, bad } = withoutBadRows(reply, expects);
    if (bad) this.crashLog.logError(`${service}/${method}`, 'HttpServiceError', { message: `Left out of the reply${bad}` });
    return rest;
  }
}
