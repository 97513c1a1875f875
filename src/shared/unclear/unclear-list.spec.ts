/*
 * Follows pickups that were sent and whose outcome the user hasn't seen yet. `SentPickups` keeps
 * them, `ClearUp` has them looked up and told, and `LostPickups` is faked where a test decides the
 * outcome or the telling. The tests change the user, the focus or the visibility of the app at an
 * awkward moment and then look whether the note survived. What `all`, `of` and `look` give depends
 * on the present user, so an empty list after a change of user doesn't mean that the note is gone.
 */
import { TestBed } from '@angular/core/testing';
import { annsPhone } from '@app/testing/signed-in';
import { LostPickups } from '../pickup/lost-pickups';
import { SentPickups } from '../pickup/sent-pickups';
import { ClearUp } from './clear-up';

describe('what was sent and may be done', () => {
  const pickup = { shipmentId: '', accNumber: '950000001', puDate: '2026-12-16', readyTime: '09:00', closeTime: '17:00', known: [] };

  it('stays with its user when the backend ends the sign-in while it is looked for', async () => {
    const { globals } = await annsPhone();
    const { userId } = globals.currentUser();
    const sent = TestBed.inject(SentPickups);
    await sent.keep(pickup);
    // The user changes while the news is being told, so what `tell` gives back is neither kept nor
    // forgotten: the note has to come back below without `isTold`.
    vi.spyOn(TestBed.inject(LostPickups), 'tell').mockImplementation(async (lost) => {
      globals.setUser({ userId: '' });
      return { ...lost, isTold: true };
    });

    await TestBed.inject(ClearUp).run();

    expect(await sent.all()).toEqual([]);
    globals.setUser({ userId });
    expect(await sent.all()).toEqual([pickup]);
  });

  it.each([
    ['its user', 1],
    ['nobody else', 0],
  ])('is told to %s, and only when nobody types: the next key would close the alert', async (_, times) => {
    const { globals } = await annsPhone();
    await TestBed.inject(SentPickups).keep(pickup);
    const lost = TestBed.inject(LostPickups);
    vi.spyOn(lost, 'outcomeOf').mockResolvedValue({ status: 'failed', error: '' });
    const tell = vi.spyOn(lost, 'tell').mockImplementation(async (sent) => sent);
    const field = document.body.appendChild(document.createElement('input'));
    onTestFinished(() => field.remove());
    field.focus();

    const told = TestBed.inject(ClearUp).run();
    // Time for the lookup to end, so that the news is waiting for the field; checked sooner, a
    // missing call would prove nothing.
    await new Promise((resolve) => setTimeout(resolve, 700));
    expect(tell).not.toHaveBeenCalled();
    // The news was made for the earlier user and only waits to be told, so it has to check the
    // user once more itself.
    if (!times) globals.setUser({ userId: '' });
    field.blur();
    await told;
    expect(tell).toHaveBeenCalledTimes(times);
  });

  it('stays until somebody looks at the app: in the background nobody has read the outcome', async () => {
    await annsPhone();
    const sent = TestBed.inject(SentPickups);
    const booked = { ...pickup, bookingNo: 'TVK480516' };
    await sent.keep(booked);
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    let closeScreen: () => unknown = () => undefined;
    sent.hold(booked, { destroyed: false, onDestroy: (close) => (closeScreen = close) });

    // `forget` puts a copy of the note in `held` before it waits for the app to be seen. Closing
    // the screen takes out only the object that `hold` put there, so the copy still keeps `look`
    // from telling it.
    const forgotten = sent.forget(booked);
    closeScreen();
    await new Promise((resolve) => setTimeout(resolve, 50));
    expect(await sent.all()).toEqual([booked]);
    expect(await sent.look(), 'told over the screen that shows it').toEqual([]);

    hidden.mockReturnValue(false);
    document.dispatchEvent(new Event('visibilitychange'));
    await forgotten;
    expect(await sent.all()).toEqual([]);
  });

  it('keeps its transaction id when it is sent again unchanged, and for no longer than it is unclear', async () => {
    await annsPhone();
    const sent = TestBed.inject(SentPickups);
    const first = await sent.order({ pieces: 3 });
    // `order` stores nothing: the next one finds the id only because the note with its `content`
    // is kept here.
    await sent.keep({ ...pickup, ...first });

    const { transactionID } = await sent.order({ pieces: 3 });
    expect(transactionID).toBe(first.transactionID);
    expect((await sent.order({ pieces: 4 })).transactionID).not.toBe(first.transactionID);

    await sent.forget({ ...pickup, ...first });
    expect((await sent.order({ pieces: 3 })).transactionID).not.toBe(first.transactionID);
  });

  it('is forgotten when it is refused, unless an earlier attempt at it may be done', async () => {
    await annsPhone();
    const sent = TestBed.inject(SentPickups);
    const first = { ...pickup, ...(await sent.order({ pieces: 3 })) };
    await (
      await sent.send(first)
    )({ ...first, isRefused: true });
    expect(await sent.all()).toEqual([]);

    // Now an earlier attempt is on record. `send` puts `first` in its place, and the refusal
    // brings the old note back, `told` included, instead of forgetting it.
    await sent.keep({ ...first, told: 'unknown' });
    await (
      await sent.send(first)
    )({ ...first, isRefused: true });
    expect(await sent.all()).toEqual([{ ...first, told: 'unknown' }]);
  });

  it('is not forgotten by whoever signs in or out before sending it again, but told to nobody else', async () => {
    const { globals } = await annsPhone();
    const sent = TestBed.inject(SentPickups);
    const first = { ...pickup, ...(await sent.order({ pieces: 3 })) };
    await sent.keep(first);
    globals.setUser({ userId: '' });

    // Signed out, the note is still found for sending again, which gives the same order its old
    // id, but `look` has no news of it.
    expect([await sent.of(pickup), await sent.look()]).toEqual([[first], []]);
    expect((await sent.order({ pieces: 3 })).transactionID).toBe(first.transactionID);
    globals.setUser({ userId: 'lukas' });
    expect(await sent.of(pickup)).toEqual([]);
    globals.setUser({ userId: '' });
    await sent.forget(first);
    expect(await sent.of(pickup), 'once its outcome was seen').toEqual([]);
  });

  it('is looked for when its user comes back to the app', async () => {
    const { device } = await annsPhone();
    await TestBed.inject(SentPickups).keep({ ...pickup, isRefused: true });
    const tell = vi.spyOn(TestBed.inject(LostPickups), 'tell').mockImplementation(async (sent) => sent);
    // Creating the service is what subscribes to the return to the app; nothing else here would
    // start a look.
    TestBed.inject(ClearUp);

    device.app.resume();

    // `inBackground` waits 500 ms before it looks, so the call can't be there at once.
    await vi.waitFor(() => expect(tell).toHaveBeenCalledOnce());
  });
});
