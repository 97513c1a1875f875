/*
 * Checks with fake timers that a reading which never calls back still fails.
 */
import { failureCode } from '@app/core/failure';
import { Position, POSITION_TIMED_OUT } from './position';

it('ends the wait for a position when nobody answers the question of the browser', async () => {
  vi.stubGlobal('navigator', { ...navigator, geolocation: { getCurrentPosition: () => undefined } });
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers().unstubAllGlobals());

  const reading = new Position().current().catch(failureCode);
  // Beyond the default limit of 10,000 + 2,000 = 12,000 ms.
  await vi.advanceTimersByTimeAsync(15_000);

  expect(await reading).toBe(POSITION_TIMED_OUT);
});
