import { inject, Injectable } from '@angular/core';
import { Failure, failureCode } from '@app/core/failure';
import { CrashLog } from '@app/telemetry/crash-log';

/** Work that starts when its turn has come. */
export type Task = () => Promise<unknown>;

/** The place in the app that the crash log names. */
export type Place = readonly [module: string, operation: string];

/** The task that ended a row of them, and what it failed with. */
export class TaskFailure extends Failure {
  constructor(
    readonly index: number,
    readonly error: unknown,
  ) {
    super(failureCode(error));
  }
}

/** Runs tasks one after another. Each that fails is written to the crash log. */
@Injectable({ providedIn: 'root' })
export class SequentialProcessor {
  private readonly crashLog = inject(CrashLog);

  /** Ends with the first task that fails, as a `TaskFailure`. */
  async process(tasks: readonly Task[], place: Place): Promise<void> {
    for (const [index, task] of tasks.entries()) await this.attempt(task, index, place);
  }

  /** Runs all tasks, whatever becomes of each. */
  async processAll(tasks: readonly Task[], place: Place): Promise<void> {
    for (const [index, task] of tasks.entries())
      await this.attempt(task, index, place).catch((failure: unknown) =>
        console.error(`${place[1]} goes on after "${failureCode(failure)}"`),
      );
  }

  private async attempt(task: Task, index: number, [module, operation]: Place): Promise<void> {
    try {
      await task();
    } catch (error) {
      const detail = error instanceof Failure ? error.detail : undefined;
      // A reply stays a record: the crash log picks from it what isn't personal.
      const message = detail instanceof Error ? detail.message : detail;
      this.crashLog.logError(module, `${operation}:Error`, { index, error: failureCode(error), message });
      throw new TaskFailure(index, error);
    }
  }
}
