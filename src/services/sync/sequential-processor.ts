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

/** Runs tasks. Each that fails is written to the crash log. */
@Injectable({ providedIn: 'root' })
export class SequentialProcessor {
  private readonly crashLog = inject(CrashLog);

  /** Begins all at once, for who can't go on without any of them. Fails with the first that has failed, when all have ended. */
  async process(tasks: readonly Task[], place: Place): Promise<void> {
    const outcomes = await Promise.allSettled(tasks.map((task, index) => this.attempt(task, index, place)));
    for (const outcome of outcomes) if (outcome.status === 'rejected') throw outcome.reason;
  }

  /** Runs all tasks in their order, whatever becomes of each: the next one begins as soon as fewer than `atOnce` are running. */
  async processAll(tasks: readonly Task[], place: Place, atOnce = 1): Promise<void> {
    const waiting = tasks.entries();
    const work = async () => {
      for (const [index, task] of waiting)
        await this.attempt(task, index, place).catch((failure: unknown) =>
          console.error(`${place[1]} goes on after "${failureCode(failure)}"`),
        );
    };
    await Promise.all(Array.from({ length: atOnce }, work));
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
