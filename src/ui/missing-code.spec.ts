/*
 * Drives `MissingCode.load` under fake timers, with an `AlertUtil` that writes to `shown` instead
 * of the screen. The tests check the order of the words in that array.
 */
import { TestBed } from '@angular/core/testing';
import { AlertUtil } from './alert/alert.service';
import { MissingCode } from './missing-code';

describe('code that a tap waits for', () => {
  const shown: string[] = [];
  const alerts = {
    while: async (work: () => Promise<unknown>) => {
      shown.push('on its way');
      await work().finally(() => shown.push('over'));
    },
    // `push` returns the new length, at least 1, so the answer is false: the user declines, and
    // `load` throws rather than trying again.
    confirm: async () => !shown.push('question'),
  };

  beforeEach(() => {
    vi.useFakeTimers();
    shown.length = 0;
    TestBed.configureTestingModule({ providers: [{ provide: AlertUtil, useValue: alerts }] });
  });
  afterEach(() => vi.useRealTimers());

  const load = (code: () => Promise<unknown>) => TestBed.inject(MissingCode).load(code);

  it('shows that it is on its way only when that takes long', async () => {
    await load(async () => 'there');
    const slow = load(() => new Promise((resolve) => setTimeout(resolve, 3000, 'there')));
    await vi.advanceTimersByTimeAsync(500);
    expect(shown).toEqual([]);
    await vi.advanceTimersByTimeAsync(5000);
    expect(await slow).toBe('there');
    expect(shown).toEqual(['on its way', 'over']);
  });

  it('ends in a question when it never comes', async () => {
    const lost = load(() => new Promise(() => undefined)).catch(() => shown.push('given up'));
    // The notice comes at 1,000 ms; at 20,000 ms the race fails, which ends the notice and leads
    // to the question.
    await vi.advanceTimersByTimeAsync(60_000);
    await lost;
    expect(shown).toEqual(['on its way', 'over', 'question', 'given up']);
  });
});
