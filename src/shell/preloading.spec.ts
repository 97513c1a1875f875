/*
 * Drives the preloading queue with a fake clock and real key events, and checks that screens load
 * in order and wait for a pause in typing.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of } from 'rxjs';
import { SecurityService } from '@app/services/session/security.service';
import { GentlePreloading } from './preloading';

describe('preloading after the first page', () => {
  afterEach(() => vi.useRealTimers());

  it('pauses while somebody types, and goes on when they have stopped', async () => {
    vi.useFakeTimers();
    // The root has no child route, so the app doesn't count as starting and the paths join the
    // queue.
    TestBed.configureTestingModule({
      providers: [
        { provide: Router, useValue: { routerState: { snapshot: { root: {} } } } },
        { provide: SecurityService, useValue: {} },
      ],
    });
    const preloading = TestBed.inject(GentlePreloading);
    const loaded: string[] = [];
    const preload = (path: string) => preloading.preload({ path }, () => of(loaded.push(path)));

    preload('login');
    await vi.advanceTimersByTimeAsync(200);
    expect(loaded).toEqual(['login']);

    const field = document.body.appendChild(document.createElement('input'));
    // Keys must count even when a field keeps them to itself; the listener on the document
    // captures them first.
    field.addEventListener('keydown', (event) => event.stopPropagation());
    preload('tracking');
    preload('getaquote');
    for (let keys = 0; keys < 10; keys++) {
      field.dispatchEvent(new KeyboardEvent('keydown', { bubbles: true }));
      await vi.advanceTimersByTimeAsync(400);
    }
    field.remove();
    expect(loaded).toEqual(['login']);

    // The last key was 400 ms ago, so the pause of 1000 ms ends within this time and both screens
    // follow.
    await vi.advanceTimersByTimeAsync(2000);
    expect(loaded).toEqual(['login', 'tracking', 'getaquote']);
  });
});
