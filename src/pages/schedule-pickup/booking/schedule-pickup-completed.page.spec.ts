/*
 * Books pickups with a simulated carrier and checks what PickupBooker and the completed page make
 * of answers that are lost, late, refused or doubled. Most tests go through afterBooking, which
 * opens the page, books once while fake time flies, clears the faults and then hands order and
 * outcome to the page. From there a test reads the heading, resends, or books again through the
 * booker, and compares the requests sent with what the carrier holds. Other tests leave the page
 * out and call ClearUp, which stands for the next start of the app. Words such as '+lost' or
 * '+full' in the pickup instructions make the carrier answer badly, and setClock moves the time
 * between steps.
 */
import { TestBed } from '@angular/core/testing';
import { FROMMESHIPMENTS } from '@app/core/constants/sync-module-names';
import { ConsentData } from '@app/core/records/consent-data';
import { PickupOrder } from '@app/core/records/pickup-order';
import { SchedulePickupService } from '@app/services/pickups/schedule-pickup.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { LostPickups } from '@app/shared/pickup/lost-pickups';
import { SentPickups } from '@app/shared/pickup/sent-pickups';
import { ClearUp } from '@app/shared/unclear/clear-up';
import { CreatedShipmentsDao } from '@app/storage/dao/shipments/created-shipments.dao';
import { Database } from '@app/storage/database';
import { setClock } from '@app/testing/clock';
import { becomeUnprovenGuest, NEEDS_PROOF } from '@app/testing/guest';
import { aPickup } from '@app/testing/shipment';
import { aStep } from '@app/testing/step';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { CarrierOptions } from '../../../../carrier/carrier';
import { ConnectionLost, Fault, faults } from '../../../../carrier/faults';
import { Operation } from '../../../../carrier/operations/operation';
import { pickupOperations } from '../../../../carrier/operations/pickups';
import { bookPickup, pickupsOf } from '../../../../carrier/state/pickups';
import { listedShipments } from '../../../../carrier/state/shipments';
import { PickupBooker } from './pickup-booker';
import { SchedulePickupCompletedPage } from './schedule-pickup-completed.page';

/**
 * Has to be in tempData before the booking. The test with HTTP 500 expects it in both requests,
 * and gone once the booking has succeeded.
 */
const CONSENT = { privacyConsent: 'Y' } as ConsentData;

/**
 * The shipmentId decides the kind of order: without one it is a booking on the account, with one
 * it belongs to that waybill and hasAccount is false. The instructions double as the switch for
 * the carrier's behaviour.
 */
const anOrder = (puInstructions: string, shipmentId = ''): PickupOrder => ({
  schedulePickup: aPickup({ accNumber: '950000001', readyTime: '14:00', closeTime: '17:00', puInstructions, shipmentId }),
  hasAccount: !shipmentId,
  shipmentData: shipmentId ? { shipmentId } : undefined,
});

/** Lets time fly until the work is done. */
async function flying<T>(work: () => Promise<T>): Promise<T> {
  // The real setTimeout has to be fetched before the fake one takes its place. Otherwise the short
  // wait in the loop would itself wait for fake time, which only the next round moves on, and the
  // loop would hang.
  const { setTimeout: wait } = globalThis;
  // Only the timers and Date are faked, so that promises and real input and output go on. The fake
  // clock starts at the present Date.now(), and time runs on from there.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date'], now: Date.now() });
  let isDone = false;
  // With finally a failure ends the loop as well; it reaches the caller through the promise
  // returned at the end.
  const ended = work().finally(() => (isDone = true));
  while (!isDone) {
    // Each round moves the app on by 100 ms and really lasts about one, so 90 seconds for the app
    // take some 900 rounds.
    await vi.advanceTimersByTimeAsync(100);
    await new Promise((resolve) => wait(resolve, 1)); // in which the carrier and the database get something done
  }
  // Read while the fake clock still holds, then given to setClock, so that what follows doesn't
  // fall back to a time before the work.
  const now = new Date();
  vi.useRealTimers();
  setClock(now);
  return ended;
}

/** A carrier that goes on with a booking for so many seconds, whether the app still waits or not. */
function slowly(seconds: number, name: 'shipments/schedulePickup' | 'shipments/schedulePickupV2ForUser'): CarrierOptions {
  // The wait comes first and the booking after it, without a look at whether the caller has given
  // up. An app that stops waiting therefore still gets its courier. Inside flying the setTimeout
  // is the fake one, so the seconds pass quickly.
  const operation: Operation<never> = async (request, state) => {
    await new Promise((resolve) => setTimeout(resolve, seconds * 1000));
    return pickupOperations[name](request, state);
  };
  // The name is a computed key, so just this one operation is slowed down.
  return { operations: { [name]: operation } };
}

/**
 * What can go wrong in the first attempt. Both fault and isHistoryOut end before the page is
 * entered; operations given with them stay for the whole test.
 */
interface Circumstances extends CarrierOptions {
  fault?: Fault;
  isGuest?: boolean;
  isHistoryOut?: boolean;
}

/** The page after the first attempt, which may meet a fault. */
async function afterBooking(order: PickupOrder, { fault, isGuest = false, isHistoryOut = false, ...options }: Circumstances = {}) {
  const step = await aStep('schedule-pickup-completed', SchedulePickupCompletedPage, options);
  // By default the user answers no when asked whether to send again. A test that wants a yes
  // changes this mock afterwards.
  const confirm = vi.fn().mockResolvedValue(false);
  // Has to be in place before the booking, because the question comes up inside book.
  Object.assign(TestBed.inject(AlertUtil), { confirm });
  const stored = vi.spyOn(TestBed.inject(CreatedShipmentsDao), 'updateShipmentCreationMain');
  // Guest state and consent are set before the booking, which depends on both.
  step.globals.isGuest.set(isGuest);
  step.globals.tempData.pendingConsentAgreementData.set(CONSENT);
  // Hits only the booking by account. An order with a shipmentId goes out as
  // schedulePickupV2ForUser and needs an operation of its own to fail.
  if (fault) faults(step.carrier.state).set('shipments/schedulePickup', fault);
  if (isHistoryOut) faults(step.carrier.state).set('shipments/userScheduledPickups', 'outage');
  // Without flying, a booking that waits for a slow carrier would take that long in the test too.
  // The exclamation mark holds as long as the booking isn't given up before sending, when book
  // returns undefined.
  const outcome = (await flying(() => TestBed.inject(PickupBooker).book(order)))!;
  // From here on the carrier works again, so a later resend or booking fails only if the test
  // arranges it anew.
  faults(step.carrier.state).clear();
  await step.enter({ order, outcome });
  return {
    ...step,
    confirm,
    stored,
    heading: () => step.screen.querySelector('app-empty-state h2')?.textContent,
    // The prefix covers both operations, with and without a waybill. Requests that failed count
    // too, which is how a test sees a second sending that the carrier didn't book.
    bookingsSent: () => step.carrier.sent.filter(({ name }) => name.startsWith('shipments/schedulePickup')).map(({ body }) => body?.data),
    // What the carrier really holds for the user, as opposed to what was sent. Orders from anOrder
    // have a string as instructions, even if it is empty, so they pass, while pickups without that
    // field are left out.
    booked: () =>
      pickupsOf(step.carrier.state, step.globals.currentUser().userId ?? '').filter(({ puInstructions }) => puInstructions != null),
    // Waits until nothing on the screen is busy any more; a look at the heading before that could
    // still show the outcome from before the tap.
    resend: async () => {
      await step.tap('app-button-bar button');
      await vi.waitUntil(() => !step.screen.querySelector('[aria-busy]'));
    },
  };
}

describe('booking a pickup', () => {
  it('marks the stored shipment, and stays on the booking when back is pressed', async () => {
    const page = await afterBooking(anOrder('', '1000000001'));

    // With a booked outcome canResend is false, so goBack returns before it navigates and nothing
    // is added to went. Going back would lead to a summary whose order is already booked.
    await page.pressBack();

    expect(page.heading()).toBe('schedule_schedulePickup');
    expect(page.stored).toHaveBeenCalledWith(expect.objectContaining({ shipmentId: '1000000001', readyTime: '14:00:00' }));
    expect(page.went).toEqual([]);
  });

  it('tells a guest the number at the next start, and before the next booking, when the phone ends the app before it was read', async () => {
    const { globals, told } = await aStep('schedule-pickup-completed', SchedulePickupCompletedPage);
    const confirm = vi.fn().mockResolvedValue(false);
    Object.assign(TestBed.inject(AlertUtil), { confirm });
    globals.isGuest.set(true);
    const booker = TestBed.inject(PickupBooker);
    // Books without entering the page, so settle isn't called and the number counts as not yet
    // read.
    const outcome = await booker.book(anOrder(''));
    const number = ['schedule_bookedEarlierDesc', { bookingNo: (outcome as { bookingNo: string }).bookingNo, subject: '950000001' }];

    // Stands for the next start, which has to tell the number that nobody has seen.
    await TestBed.inject(ClearUp).run();
    expect(told).toEqual([['schedule_takenTitle', number]]);

    // The same order again: the booker asks first and names the earlier booking with the same text
    // and number as the start did.
    await booker.book(anOrder(''));
    expect(confirm.mock.calls).toEqual([['schedule_sendAgainTitle', number]]);
  });

  it('never says that a booking may have gone through which was refused in the background, where the phone may end the app', async () => {
    const { globals } = await aStep('schedule-pickup-completed', SchedulePickupCompletedPage);
    globals.isGuest.set(true);
    // Makes the app look as if it were in the background. The restore is registered at once, so
    // that it happens even when the test fails, and other tests don't run hidden.
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    onTestFinished(() => hidden.mockRestore());
    // Not awaited, because the app could be ended at any moment here. What counts is the record
    // that would survive, not the returned outcome.
    void TestBed.inject(PickupBooker).book(anOrder('+full'));

    // The refusal has to be in the kept record. With it outcomeOf can say 'failed' instead of
    // leaving the booking open.
    const sent = await vi.waitUntil(async () => (await TestBed.inject(SentPickups).all()).find(({ isRefused }) => isRefused));
    expect(await TestBed.inject(LostPickups).outcomeOf(sent)).toMatchObject({ status: 'failed' });
  });

  it('sends the same order again after HTTP 500, once the history shows that there is no booking', async () => {
    const page = await afterBooking(anOrder(''), { fault: 'error' });
    expect(page.heading()).toBe('schedule_unknownTitle');

    await page.resend();

    // Taken from the first request and expected in both, so the resend is the same order for the
    // carrier and not a new one.
    const transactionID = page.bookingsSent()[0]?.['transactionID'];
    const sent = { readyTime: '14:00:00', userConsentAgreement: CONSENT, transactionID };
    expect(page.heading()).toBe('schedule_schedulePickup');
    expect(page.bookingsSent()).toMatchObject([sent, sent]);
    expect(page.globals.tempData.pendingConsentAgreementData()).toBeNull();
    // A settled booking leaves no record behind; otherwise ClearUp would bring it up again.
    expect(await TestBed.inject(SentPickups).all(), 'what the next start would tell of').toEqual([]);
  });

  // 15 and 90 seconds try a carrier that is merely slow and one that is very slow. In each case
  // the booking is made in the end, so a second request would bring a second courier.
  it.each([
    ['an account', 15, ''],
    ['an account', 90, ''],
    ['a waybill', 90, '1000000001'],
  ])('brings one courier for %s when the carrier takes %i seconds', async (_, seconds, shipmentId) => {
    const name = shipmentId ? 'shipments/schedulePickupV2ForUser' : 'shipments/schedulePickup';
    const page = await afterBooking(anOrder('', shipmentId), slowly(seconds, name));

    expect(page.heading()).toBe('schedule_schedulePickup');
    // One request sent and one booking held. Either number alone could hide a doubled courier or a
    // lost one.
    expect([page.bookingsSent().length, page.booked().length]).toEqual([1, 1]);
  });

  it('asks a user who was still a guest when a booking got no answer, however long ago: no history of a user has it', async () => {
    const page = await afterBooking(anOrder('+lost'), { isGuest: true });
    // The booking was sent as a guest. Now that the same person is a user, the user's history
    // can't show it, and its silence proves nothing.
    page.globals.isGuest.set(false);
    setClock('2026-12-15T11:00+01:00');

    const { schedulePickup } = anOrder('');
    // Another ready time, 15:00 instead of 14:00, and the question still has to come because the
    // earlier booking is open.
    const later = { schedulePickup: { ...schedulePickup, readyTime: '15:00' }, hasAccount: true };

    expect(await TestBed.inject(PickupBooker).book(later)).toMatchObject({ status: 'unknown' });
    expect(page.confirm).toHaveBeenCalledWith('schedule_sendAgainTitle', 'schedule_sendAgainDesc');
  });

  it('gives the number of a booking that comes through just after the history was read', async () => {
    const order = anOrder('', '1000000001');
    // Fails without booking anything, so at this moment the carrier has no courier for the
    // waybill.
    const lose: Operation<never> = () => {
      throw new ConnectionLost();
    };
    // Lets the booking appear only when the app asks about the waybill, which is later than a
    // first look at the history. The check for an existing one keeps repeated questions from
    // adding more couriers.
    const comeThrough: Operation<never> = (request, state) => {
      const userId = request.user()._id;
      if (!pickupsOf(state, userId).some(({ shipmentId }) => shipmentId)) bookPickup(state, userId, { ...order.schedulePickup });
      return pickupOperations['shipments/standalonePickupValidation'](request, state);
    };
    const operations = { 'shipments/schedulePickupV2ForUser': lose, 'shipments/standalonePickupValidation': comeThrough };

    expect((await afterBooking(order, { operations })).heading()).toBe('schedule_schedulePickup');
  });

  it('takes no other courier of that account and time for its own', async () => {
    const order = anOrder('');
    // Books a pickup that shares account and times with the order but has another address, and
    // then loses the connection. The history thus holds a near match that must not be reported as
    // this order's number.
    const lose: Operation<never> = ({ user }, state) => {
      bookPickup(state, user()._id, { ...order.schedulePickup, addLn1: 'Meir 50' });
      throw new ConnectionLost();
    };
    const page = await afterBooking(order, { operations: { 'shipments/schedulePickup': lose } });

    expect(page.heading()).toBe('schedule_unknownTitle');
  });

  it('takes no courier that it has just booked for the next one, while the history is some minutes behind', async () => {
    let bookings = 0;
    const lose: Operation<never> = (request, state) => {
      // The counter is 0 for the first booking, which goes through, and above 0 for those after
      // it, which are lost without being booked.
      if (bookings++) throw new ConnectionLost();
      return pickupOperations['shipments/schedulePickup'](request, state);
    };
    const first = Date.now();
    // The history stays empty until 90 seconds after the start by the app's clock, so the first
    // booking turns up only later, when the app may be looking for the second.
    const late: Operation<never> = (request, state) =>
      Date.now() < first + 90_000 ? [] : pickupOperations['shipments/userScheduledPickups'](request, state);
    await afterBooking(anOrder(''), { operations: { 'shipments/schedulePickup': lose, 'shipments/userScheduledPickups': late } });

    // An order equal to the first one. Only the knowledge that the earlier booking is already
    // accounted for keeps its number from being given to this one.
    const next = await flying(() => TestBed.inject(PickupBooker).book(anOrder('')));

    expect(next?.status).toBe('unknown');
  });

  it('doesn’t say that nothing is booked while the history may be behind, and brings no second courier unasked', async () => {
    // The history answers properly but is empty throughout, unlike an outage. An empty list must
    // not be read as proof while it may be behind.
    const operations = { 'shipments/userScheduledPickups': () => [] };
    const page = await afterBooking(anOrder('+lost'), { operations });
    expect(page.heading()).toBe('schedule_unknownTitle');

    const { schedulePickup } = anOrder('');
    // Only the number of pieces differs, and the order still counts as close enough to ask. The
    // answer is no, so the count of requests stays at one.
    const changed = { schedulePickup: { ...schedulePickup, noPieces: 4 }, hasAccount: true };
    expect(await TestBed.inject(PickupBooker).book(changed)).toMatchObject({ status: 'unknown' });
    expect(page.confirm).toHaveBeenCalledWith('schedule_sendAgainTitle', 'schedule_sendAgainDesc');
    expect(page.bookingsSent()).toHaveLength(1);

    setClock('2026-12-15T10:06+01:00'); // the carrier may have taken two minutes, and its history five
    await TestBed.inject(ClearUp).run();
    expect(page.told).toEqual([]);
    // Now both delays together, two and five minutes, have passed, and the empty history may be
    // taken as an answer.
    setClock('2026-12-15T10:10+01:00');
    await TestBed.inject(ClearUp).run();
    expect(page.told.map(([title]) => title)).toEqual(['schedule_notBooked']);
  });

  it('doesn’t forget a booking without an answer over another one for that account', async () => {
    const page = await afterBooking(anOrder('+lost'), { operations: { 'shipments/userScheduledPickups': () => [] } });
    const booker = TestBed.inject(PickupBooker);
    const { schedulePickup } = anOrder('');
    // One yes only: the other order is sent, and the next question gets the usual no.
    page.confirm.mockResolvedValueOnce(true);
    const other = await booker.book({ schedulePickup: { ...schedulePickup, noPieces: 4 }, hasAccount: true });
    // Settling the second booking may clear away its own record but not that of the first, which
    // still has no answer.
    await booker.settle(other as Parameters<PickupBooker['settle']>[0]);

    expect(await booker.book(anOrder(''))).toMatchObject({ status: 'unknown' });
    // Two questions but also just two requests: the last booking was asked about and not sent.
    expect([page.confirm.mock.calls.length, page.bookingsSent().length]).toEqual([2, 2]);
  });

  it('doesn’t say that nothing is booked when the phone slept meanwhile: the booking may have left only afterwards', async () => {
    const sleep: Operation<never> = () => {
      // Jumps 1,200,000 ms ahead, which is 20 minutes, while the request is under way. The time
      // the app started sending then says little about when the request left.
      vi.setSystemTime(Date.now() + 1_200_000);
      throw new ConnectionLost();
    };
    const page = await afterBooking(anOrder(''), { operations: { 'shipments/schedulePickup': sleep } });
    expect(page.heading()).toBe('schedule_unknownTitle');
  });

  it('says that a waybill has a courier when a colleague was faster, also while nothing shows that yet', async () => {
    const order = anOrder('', '1000000001');
    const name = 'shipments/schedulePickupV2ForUser';
    // The colleague's booking is made first, so the regular operation finds the waybill taken when
    // ours arrives.
    const comeSecond: Operation<never> = (request, state) => {
      bookPickup(state, 'a colleague', { ...order.schedulePickup });
      return pickupOperations[name](request, state);
    };
    // Calls the waybill still free to book, so the app can learn of the colleague only from the
    // answer to its own booking.
    const lookInVain: Operation<never> = () => ({ statusCode: '200', status: 'valid' });
    const operations = { [name]: comeSecond, 'shipments/standalonePickupValidation': lookInVain };
    const page = await afterBooking(order, { operations });

    expect(page.heading()).toBe('schedule_takenTitle');
  });

  it('says at once that a booking is refused, and in the carrier’s words why, also with a code that nobody knows', async () => {
    // An answer with a code that the app has no text for. It is still an answer, so the outcome is
    // a refusal and not an open question.
    const refuse = () => ({ statusCode: 'PKP-7', statusDesc: 'The depot is closed' });
    const page = await afterBooking(anOrder(''), { operations: { 'shipments/schedulePickup': refuse } });

    expect(page.heading()).toBe('schedule_notBooked');
    expect(page.screen.textContent).toContain('The depot is closed (PKP-7)');
  });

  it('sends a refused booking three more times at most', async () => {
    const page = await afterBooking(anOrder('+full', '1000000001'));
    expect(page.heading()).toBe('schedule_notBooked');

    // One first booking and three resends make four requests. The fourth tap finds the limit
    // reached and sends nothing.
    for (let tap = 0; tap < 4; tap++) await page.resend();

    expect(page.bookingsSent()).toHaveLength(4);
    expect(page.screen.textContent).not.toContain('schedule_resubmitNew');
    expect(page.stored).not.toHaveBeenCalled();
  });

  it.each([
    ['an account', '', false, 'schedule_schedulePickup'],
    ['a waybill', '1000000001', false, 'schedule_schedulePickup'],
    ['a guest’s waybill', '1000000001', true, 'schedule_takenTitle'],
    ['a guest’s account, unless the guest insists', '', true, 'schedule_unknownTitle'],
  ])('sends no second courier for %s, whether the answer was lost or HTTP 500', async (_, shipmentId, isGuest, heading) => {
    for (const word of ['+lost', '+broken']) {
      // The second word needs fresh services and a fresh carrier; otherwise the booking left open
      // by '+lost' would influence the one with '+broken'.
      TestBed.resetTestingModule();
      const page = await afterBooking(anOrder(word, shipmentId), { isGuest });
      expect(page.heading(), word).toBe(heading);
      expect(page.bookingsSent(), word).toHaveLength(1);
    }
  });

  it('asks a guest whose proof has ended for a new one, and books then', async () => {
    const { carrier, enter, screen, tap, told } = await aStep('schedule-pickup-completed', SchedulePickupCompletedPage);
    await becomeUnprovenGuest(carrier);
    // The outcome is handed over ready made, so the first booking attempt in this test is the tap
    // on the button.
    await enter({ order: anOrder(''), outcome: { status: 'unknown', error: '' } });
    const heading = () => screen.querySelector('app-empty-state h2')?.textContent;

    await tap('app-button-bar button');
    await vi.waitFor(() => expect(told).toEqual([NEEDS_PROOF]));
    // Without proof nothing was booked, so the page keeps the outcome it had, and the button is
    // still there for the second tap.
    expect(heading()).toBe('schedule_unknownTitle');

    await tap('app-button-bar button');
    await vi.waitFor(() => expect(heading()).toBe('schedule_schedulePickup'));
  });

  it('looks for a booking without an answer also before another day or address, and asks whether that is wanted as well', async () => {
    // The carrier has the booking, but with the history out the app can't find it, which leaves
    // the outcome unknown. The outage ends before the next booking.
    const page = await afterBooking(anOrder('+lost'), { isHistoryOut: true });
    expect(page.heading()).toBe('schedule_unknownTitle');

    const { schedulePickup } = anOrder('');
    const changed = { ...schedulePickup, puDate: '2026-12-17', addLn1: 'Meir 50', postCd: '2000' };
    const outcome = await TestBed.inject(PickupBooker).book({ schedulePickup: changed, hasAccount: true });

    // The answer is no, so what comes back is the earlier booking of the 15th and not the changed
    // order for the 17th.
    expect(outcome).toMatchObject({ status: 'booked', schedulePickup: { puDate: '2026-12-15' } });
    expect(page.confirm).toHaveBeenCalledWith('schedule_sendAgainTitle', ['schedule_bookedEarlierDesc', expect.anything()]);
    expect(page.bookingsSent()).toHaveLength(1);

    // With a yes the changed order goes out as well, which makes two requests.
    page.confirm.mockResolvedValue(true);
    const both = await TestBed.inject(PickupBooker).book({ schedulePickup: changed, hasAccount: true });
    expect([both?.status, page.bookingsSent().length]).toEqual(['booked', 2]);
  });

  it.each([
    ['tells of a booking', '+lost', 'schedule_takenTitle'],
    ['tells that there is none', '+full', 'schedule_notBooked'],
  ])('%s that was cut off by the end of the app, once, at the next start', async (_, instructions, title) => {
    const { told } = await aStep('schedule-pickup-completed', SchedulePickupCompletedPage);
    const sent = TestBed.inject(SentPickups);
    const { schedulePickup } = anOrder(instructions);
    // The record is kept before sending and the service is then called directly, without the
    // booker. That leaves the state of an app that ended before the answer could be dealt with.
    await sent.keep(await TestBed.inject(LostPickups).sentPickup(schedulePickup));
    const sending = TestBed.inject(SchedulePickupService).createShipmentSchedulePickup(schedulePickup);
    await expect(sending).rejects.toThrow();

    await TestBed.inject(ClearUp).run();
    // The second run must stay silent, since the first has already told the user.
    await TestBed.inject(ClearUp).run();

    expect(told.map(([header]) => header)).toEqual([title]);
    expect(await sent.of(schedulePickup)).toHaveLength(1); // for whoever books the same again nevertheless
  });

  it('no longer says of a shipment that it has no courier, once a booking that was cut off has turned up', async () => {
    const { carrier, globals } = await aStep('schedule-pickup-completed', SchedulePickupCompletedPage);
    // Fills the local table from the carrier, so that there is a stored shipment whose flag can
    // change.
    await TestBed.inject(DataSyncService).adhocSync(FROMMESHIPMENTS);
    const ofAnn = listedShipments(carrier.state, globals.currentUser().userId ?? '');
    const shipmentId = ofAnn.find(({ created }) => created?.pendingPickupBooking === 'Y')?.created?.shipmentId ?? '';
    const stored = () =>
      TestBed.inject(Database).all<object>('SELECT pendingPickupBooking FROM TABLE_SHIPMENTCREATION WHERE shipmentId = ?', [shipmentId]);
    // Checks the starting point; without a 'Y' here the 'N' at the end would prove nothing.
    expect(await stored()).toEqual([{ pendingPickupBooking: 'Y' }]);
    const { schedulePickup } = anOrder('+lost', shipmentId);
    await TestBed.inject(SentPickups).keep(await TestBed.inject(LostPickups).sentPickup(schedulePickup));
    const sending = TestBed.inject(SchedulePickupService).createShipmentSchedulePickupV2(schedulePickup, { shipmentId });
    await expect(sending).rejects.toThrow();

    await TestBed.inject(ClearUp).run();

    // Polls the database, as the change may be written only after run has ended.
    await vi.waitFor(async () => expect(await stored()).toEqual([{ pendingPickupBooking: 'N' }]));
  });

  it('sends nothing once it is too late for the chosen time, and leads back to choose another', async () => {
    const page = await afterBooking(anOrder('', '1000000001'));
    setClock('2026-12-15T19:30+01:00');

    // The clock stands at 19:30 and the order could be booked until 17:30. The booker returns
    // undefined, and the single request is the one from afterBooking.
    const outcome = await TestBed.inject(PickupBooker).book({ ...anOrder(''), bookableUntil: '2026-12-15T17:30' });

    expect([outcome, page.bookingsSent().length]).toEqual([undefined, 1]);
    expect([page.told, page.went]).toEqual([[['schedule_pickupTime', 'schedule_timePassed']], [{ to: '/schedule-pickup-dtm' }]]);
  });

  it('sends a booking without an answer again only once the history shows that it was not made', async () => {
    const page = await afterBooking(anOrder(''), { fault: 'drop' });
    // The first attempt's fault is already cleared, so this takes away only the history. The
    // resend can't find out whether a booking exists and therefore sends nothing.
    faults(page.carrier.state).set('shipments/userScheduledPickups', 'outage');
    await page.resend();
    expect(page.bookingsSent()).toHaveLength(1);

    faults(page.carrier.state).clear();
    // Now the history can be read and has no such booking, which is what permits the second
    // request.
    await page.resend();

    expect(page.heading()).toBe('schedule_schedulePickup');
    expect(page.bookingsSent()).toHaveLength(2);
  });
});
