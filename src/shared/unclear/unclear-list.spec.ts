import { TestBed } from '@angular/core/testing';
import { annsPhone } from '@app/testing/signed-in';
import { LostPickups } from '../pickup/lost-pickups';
import { SentPickups } from '../pickup/sent-pickups';

describe('what was sent and may be done', () => {
  it('stays with its user when the backend ends the sign-in while it is looked for', async () => {
    const { globals } = await annsPhone();
    const { userId } = globals.currentUser();
    const sent = TestBed.inject(SentPickups);
    const pickup = { shipmentId: '', accNumber: '950000001', puDate: '2026-12-16', readyTime: '09:00', closeTime: '17:00', known: [] };
    await sent.keep(pickup);
    vi.spyOn(TestBed.inject(LostPickups), 'tellOutcome').mockImplementation(async (lost) => {
      globals.setUser({ userId: '' });
      return { ...lost, isTold: true };
    });

    await sent.clearUp();

    expect(await sent.all()).toEqual([]);
    globals.setUser({ userId });
    expect(await sent.all()).toEqual([pickup]);
  });
});
