import { TestBed } from '@angular/core/testing';
import { PeriodicTimer } from './periodic-timer';

const PERIOD = 60_000;

describe('periodic work', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('rests for longer and longer while the backend is down, and is back in time once it answers', async () => {
    let [runs, isDown] = [0, false];
    const work = async () => {
      runs++;
      timer.noteOutage(isDown);
    };
    const timer: PeriodicTimer = TestBed.runInInjectionContext(() => new PeriodicTimer(() => PERIOD, work));
    const runsWithin = async (periods: number) => {
      const before = runs;
      await vi.advanceTimersByTimeAsync(periods * PERIOD);
      return runs - before;
    };
    timer.start();
    expect(await runsWithin(10)).toBe(10);

    isDown = true;
    await runsWithin(20);
    expect(await runsWithin(50)).toBeLessThan(7);

    isDown = false;
    await runsWithin(20);
    expect(await runsWithin(10)).toBe(10);
  });
});
