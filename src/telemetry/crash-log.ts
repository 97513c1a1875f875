import { inject, Injectable } from '@angular/core';
import { failureMessage } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Recorder, RecorderEntry } from '@app/platform/recorder';
import { withoutPersonalData } from './personal-data';

/** Members of a reply or record that say what happened. Others may hold anybody's data. */
const TELLING = ['statusCode', 'status', 'code', 'error', 'message', 'index'];

/** Tells the makers about failures that the app has handled. Nobody has to wait for it, and it never fails. */
@Injectable({ providedIn: 'root' })
export class CrashLog {
  private readonly globals = inject(Globals);
  private readonly recorder = inject(Recorder);

  /** `module` is a page or service, `message` the place in it ("Login:next()"), `error` what was caught. */
  logError(module: string, message: string, error: unknown): void {
    this.record({ kind: 'crash-key', name: 'Country', value: this.globals.countryCd() });
    this.record({ kind: 'crash-key', name: 'Module', value: module });
    this.record({ kind: 'crash-line', message: withoutPersonalData(describe(error)) });
    this.record({ kind: 'crash-exception', error: exceptionAt(message, error) });
  }

  logCrash(tag: string, message: string): void {
    this.record({ kind: 'crash-line', tag, priority: 1, message: withoutPersonalData(message) });
  }

  private record(entry: RecorderEntry): void {
    this.recorder.record(entry).catch((error: unknown) => console.error('The crash log took nothing', error));
  }
}

function describe(error: unknown): string {
  if (error instanceof Error || typeof error !== 'object' || !error) return failureMessage(error);
  return JSON.stringify(error, (key, value: unknown) => (!key || TELLING.includes(key) ? value : undefined));
}

/** Named after the place, with the way there. */
function exceptionAt(place: string, error: unknown): Error {
  const exception = new Error(withoutPersonalData(place));
  if (error instanceof Error && error.stack) exception.stack = withoutPersonalData(error.stack);
  return exception;
}
