/*
 * Runs the cost summary page against a simulated carrier, lets something go wrong at a chosen
 * moment, and compares what the carrier holds with what the user was told. Helpers bring a page to
 * its moment, `fail` gives single operations of the carrier a fault, and `tapAgain` takes the
 * faults away before the user goes on. `comeHome` plays a restart by dropping the draft and
 * running a new ClearUp. What connects the two lives is UnclearShipment, which keeps a sent
 * shipment until its outcome has been seen.
 */
import { TestBed } from '@angular/core/testing';
import { Fault, faults } from '../../carrier/faults';
import { openSession, sessions } from '../../carrier/state/sessions';
import { findUser } from '../../carrier/state/users';
import { PartyAddress } from '@app/core/records/party-address';
import { SecurityService } from '@app/services/session/security.service';
import { ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { InterruptedShipment } from '@app/shared/shipment/interrupted-shipment';
import { UnclearShipment } from '@app/shared/shipment/unclear-shipment';
import { ClearUp } from '@app/shared/unclear/clear-up';
import { JWTService } from '@app/shared/verification/jwt.service';
import { aCostSummary, OpenCostSummary as Page, RETURN_ADDRESS } from '@app/testing/cost-summary';
import { setClock } from '@app/testing/clock';
import { aCardParcel, aCounterDocument, anAccountParcel, anInvoice } from '@app/testing/shipment';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { SignInWatch } from './session/sign-in-watch';
import { SignOut } from './sign-out';

// Whatever goes wrong while a shipment is sent: never two shipments, payments or couriers, and never success without a shipment.

const LABELS = 'shipments/shipmentNonAccountLabelsForUserV2';
const CREATE = 'shipments/createShipmentV2';
const LIST = 'shipments/fromMeListingV3';
const CANCEL = 'shipments/cancelShipmentPayment';
const TIMED_OUT = 'shipment-creation-payment-timeout';
const CREATED_EARLIER = 'shipment_createdEarlierTitle';
/**
 * In milliseconds, as is LIMIT; `page.wait` gets LIMIT in the cases that run into the time-out of
 * the payment.
 */
const POLL = 5000;
const LIMIT = 30_000;

/**
 * The reference chooses how the carrier treats the shipment, as '+lost' or '+late' do. The default
 * time-out of a minute is long enough not to matter; cases that want the answer given up pass 200
 * or 500 milliseconds.
 */
const byAccount = (shipmentReference = '', timeOutDelaySC = 60_000) =>
  aCostSummary(anAccountParcel(), { rates: { shipmentReference }, settings: { timeOutDelaySC } });

/**
 * From here on the carrier holds an order with a payment, which the cases reach as
 * `page.orders()[0].payment`.
 */
async function onThePaymentPage(): Promise<Page> {
  const page = await aCostSummary(aCardParcel());
  await page.startPayment();
  return page;
}

/** The same of a guest, who can `prove` the number again. */
async function aGuestsPayment({ isPaying = true } = {}) {
  const page = await aCostSummary(aCardParcel());
  const security = TestBed.inject(SecurityService);
  const mobilePhoneNo = '+32470111111';
  // Opens a new session for the same number. It resolves to true so that it can also take the
  // place of `proveNumber`.
  const prove = async () => {
    security.keepTokens(await openSession(page.carrier.state, { guest: { mobilePhoneNo } }));
    return true;
  };
  // The guest's tokens are kept after the sign-out and the return to the page, so they are the
  // ones in use when the payment starts.
  await security.logoutUser();
  await page.comeAgain();
  await prove();
  page.globals.setGeneralSettings({ shipmentCreationTokenMobileNo: mobilePhoneNo });
  page.globals.isShipmentCreationGuestOTP.set(true);
  // Without it the page stops short of the payment, for a test that ends the session before
  // anything is paid.
  if (isPaying) await page.startPayment();
  return { page, prove };
}

/** Paid, and the first answer was that the labels aren't there yet. */
async function awaitingTheLabel(): Promise<Page> {
  const page = await onThePaymentPage();
  await page.press('pay');
  await page.wait(1, 0);
  return page;
}

/**
 * A fault stays until the faults are cleared. A number instead of a name is the time in
 * milliseconds that the carrier takes.
 */
const fail = (page: Page, fault: Fault, ...operations: string[]) =>
  operations.forEach((operation) => faults(page.carrier.state).set(operation, fault));

function tapTwice(page: Page, name: string): void {
  // Nothing is awaited between the two clicks, so the second one comes before an answer to the
  // first can.
  page.control(name)?.click();
  page.control(name)?.click();
}

/** Does what the alert or popover says, once the connection is back. */
async function tapAgain(page: Page, name: string): Promise<void> {
  // The mishap has to reach the user first, as an alert or as the time-out page. Clearing the
  // faults any sooner could let the first try succeed.
  await vi.waitFor(() => expect(page.told.length || page.show.mock.calls.some(([path]) => path === TIMED_OUT)).toBeTruthy());
  faults(page.carrier.state).clear();
  // One case cuts the time-out to 50 milliseconds; the second try must not be given up for that.
  page.globals.setGeneralSettings({ timeOutDelaySC: 60_000 });
  await page.tap(name);
}

/**
 * An alert is noted as its parts joined by "|": 'payment_unclearTitle|payment_needsProofDesc|'
 * gives 'payment_unclearTitle'.
 */
const headings = (page: Page) => page.told.map((alert) => alert.split('|')[0]);

/** What the carrier has made of all requests. */
function atTheCarrier(page: Page) {
  // An order without a payment counts as a shipment at once, one with a payment only when it is
  // 'shipped'. Payments count when 'paid' or 'shipped', so an order that is paid but not shipped
  // gives no shipment and one payment. Couriers are taken from all orders, whatever their status,
  // so a booking left behind would show up.
  const orders = page.orders();
  return {
    shipments: orders.filter(({ payment }) => !payment || payment.status === 'shipped').map(({ shipment }) => shipment.shipmentId),
    payments: orders.filter(({ payment }) => payment?.status === 'paid' || payment?.status === 'shipped').length,
    couriers: orders.flatMap(({ shipment }) => shipment.bookingNo ?? []),
  };
}

async function expectOneShipment(page: Page, payments: number): Promise<void> {
  const { shipmentId, bookingNo } = (await page.created()).shipmentCreationData;
  // Whole lists are compared, so a second shipment or courier fails here just as a missing one
  // does.
  expect(atTheCarrier(page)).toEqual({ shipments: [shipmentId], payments, couriers: [bookingNo] });
  expect(await TestBed.inject(UnclearShipment).all()).toHaveLength(1); // for as long as the shipment's page isn't there
  await openItsPage();
  // Opening the page has settled the entry, and nothing is left to be cleared up at a later start.
  expect(await TestBed.inject(UnclearShipment).all()).toEqual([]);
}

/** From then on the user knows of the shipment. */
async function openItsPage(): Promise<void> {
  await vi.waitFor(async () => {
    // Sent again on each round of `waitFor`, since whoever listens may not do so yet at the first
    // one. Entries without an outcome are not waited for.
    document.dispatchEvent(new Event('ionViewDidEnter'));
    expect((await TestBed.inject(UnclearShipment).all()).filter(({ outcome }) => outcome)).toEqual([]);
  });
}

// Only intervals are faked. `setTimeout` stays real, so the time-outs and pauses below take their
// real time, and `vi.getTimerCount` counts just the intervals that still run.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] }));
afterEach(() => void vi.useRealTimers());

describe('at the worst moment', () => {
  // `begin` leads up to the moment, `happen` is the mishap with what the user does about it, and
  // `told` lists the headings of the alerts in their order. An empty `told` means that the app
  // sorts it out without a word.
  it.each<{ mishap: string; begin: () => Promise<Page>; happen: (page: Page) => unknown; payments: number; told: string[] }>([
    {
      mishap: 'a double tap at Confirm',
      begin: byAccount,
      happen: (page) => tapTwice(page, 'Accept and ship'),
      payments: 0,
      told: [],
    },
    {
      mishap: 'a lost connection at Confirm',
      begin: () => byAccount('+lost'),
      happen: async (page) => {
        // With the list out of reach too, the first look for the lost shipment finds nothing out.
        // Only once the faults are cleared can a later look find it.
        fail(page, 'drop', LIST);
        await page.tap('Accept and ship');
        await page.lookAgain();
        faults(page.carrier.state).clear();
        await page.meanwhile(page.created());
      },
      payments: 0,
      told: [],
    },
    {
      mishap: 'a carrier that is still at work when the answer is given up',
      // The app gives up after 200 milliseconds while the carrier needs 1000, so the first look
      // comes before there is a shipment.
      begin: () => byAccount('', 200),
      happen: async (page) => {
        fail(page, 1000, CREATE);
        await page.tap('Accept and ship');
        await page.lookAgain();
        // Proves that the look came too early; otherwise the case would test no more than a lost
        // answer.
        expect(page.orders()).toEqual([]);
        await vi.waitFor(() => expect(page.orders()).toHaveLength(1), 2000);
        await page.lookAgain();
      },
      payments: 0,
      told: [],
    },
    {
      mishap: 'a carrier that needs more than two minutes, and an impatient user,',
      begin: () => byAccount('', 200),
      happen: async (page) => {
        fail(page, 3000, CREATE);
        // Answers yes when asked whether to send it again, which is how the second request comes
        // about.
        page.answers['shipment_sendAgainTitle'] = true;
        await page.tap('Accept and ship');
        await page.passTwoMinutes();
        // Waits for the second request to leave, as the pause below has to begin after it. Each
        // takes the carrier 3000 milliseconds, so 3500 outlast both.
        await vi.waitFor(() => expect(page.carrier.sent.filter(({ name }) => name === CREATE)).toHaveLength(2));
        await new Promise((resolve) => setTimeout(resolve, 3500)); // both are made
        await page.lookAgain();
      },
      payments: 0,
      told: ['shipment_sendAgainTitle'],
    },
    {
      mishap: 'an answer after the time-out at Confirm',
      begin: () => byAccount('+late', 500),
      happen: (page) => page.tap('Accept and ship'),
      payments: 0,
      told: [],
    },
    {
      mishap: 'HTTP 500 for a shipment that was created',
      begin: () => byAccount('+broken'),
      happen: (page) => page.tap('Accept and ship'),
      payments: 0,
      told: [],
    },
    ...(['hollow', 'declined'] as const).map((fault) => ({
      mishap: `a ${fault} reply to a shipment that was created`,
      begin: byAccount,
      happen: (page: Page) => {
        // Only the create request is at fault, and it stays so: the shipment has to be found in
        // another way than by asking for it again.
        fail(page, fault, CREATE);
        return page.tap('Accept and ship');
      },
      payments: 0,
      told: [],
    })),
    {
      mishap: 'a hollow reply instead of the labels',
      begin: onThePaymentPage,
      happen: async (page) => {
        fail(page, 'hollow', LABELS);
        // Pays at the carrier directly, without the bank's page. An order without a payment would
        // make this write to a throwaway object and change nothing.
        Object.assign(page.orders()[0].payment ?? {}, { status: 'paid' });
        page.media.browser.last.load(RETURN_ADDRESS);
        await tapAgain(page, 'Accept and pay');
      },
      payments: 1,
      told: ['payment_unclearTitle', CREATED_EARLIER],
    },
    {
      mishap: 'a double tap during the payment',
      begin: onThePaymentPage,
      happen: async (page) => {
        tapTwice(page, 'Accept and pay');
        // The bank's page gets its double tap as well, both presses started before either is
        // awaited.
        await Promise.all([page.press('pay'), page.press('pay')]);
        await page.wait(1, POLL);
      },
      payments: 1,
      told: [],
    },
    {
      mishap: 'a lost connection during the payment',
      begin: onThePaymentPage,
      happen: async (page) => {
        Object.assign(page.orders()[0].payment ?? {}, { status: 'paid' });
        // The browser reports a failure although the money has gone, so the app can't take its
        // word for an unpaid shipment.
        page.media.browser.last.leave('failure');
        await tapAgain(page, 'Accept and pay');
      },
      payments: 1,
      told: ['payment_unclearTitle', CREATED_EARLIER],
    },
    {
      mishap: "the bank's answer after the time-out of the payment",
      begin: onThePaymentPage,
      happen: async (page) => {
        // The cancellation at the time-out must not get through, or there would be no open payment
        // left for the bank to confirm.
        fail(page, 'drop', CANCEL);
        await page.press('later');
        await page.wait(1, LIMIT);
        await vi.waitFor(() => expect(page.show).toHaveBeenCalledWith(TIMED_OUT));
        // Only after the time-out page is shown, since the late answer is the point of this case.
        Object.assign(page.orders()[0].payment ?? {}, { status: 'paid' });
        await tapAgain(page, 'Accept and pay');
      },
      payments: 1,
      told: [CREATED_EARLIER],
    },
    {
      mishap: 'a double tap while the label is awaited',
      begin: awaitingTheLabel,
      happen: async (page) => {
        tapTwice(page, 'Accept and pay');
        await page.wait(1, POLL);
      },
      payments: 1,
      told: [],
    },
    {
      mishap: 'a lost connection while the label is awaited',
      begin: awaitingTheLabel,
      happen: async (page) => {
        // Neither the labels nor a cancellation get through, so the app can't learn how the
        // payment ended until the faults are cleared.
        fail(page, 'drop', LABELS, CANCEL);
        await page.wait(1, LIMIT);
        await tapAgain(page, 'Accept and pay');
      },
      payments: 1,
      told: [CREATED_EARLIER],
    },
    {
      mishap: 'an answer after the time-out while the label is awaited',
      begin: awaitingTheLabel,
      happen: async (page) => {
        // The request for the labels gets no answer, and the time-out of 50 milliseconds ends the
        // wait for it.
        fail(page, 'hang', LABELS);
        page.globals.setGeneralSettings({ timeOutDelaySC: 50 });
        await page.wait(1, LIMIT);
        await tapAgain(page, 'Accept and pay');
      },
      payments: 1,
      told: [CREATED_EARLIER],
    },
  ])('$mishap ends in one shipment with one courier', async ({ begin, happen, payments, told }) => {
    const page = await begin();

    await happen(page);

    await expectOneShipment(page, payments);
    // Waited for, because an alert may still be on its way when the shipment is already there.
    await vi.waitFor(() => expect(headings(page)).toEqual(told));
  });

  it.each([
    { moment: 'at Confirm', begin: byAccount, goOn: (page: Page) => page.tap('Accept and ship'), payments: 0 },
    { moment: 'during the payment', begin: onThePaymentPage, goOn: (page: Page) => page.press('pay'), payments: 1 },
    { moment: 'while the label is awaited', begin: awaitingTheLabel, goOn: (page: Page) => page.wait(1, POLL), payments: 1 },
  ])('an ended sign-in $moment shows no success, and warns whoever has paid', async ({ begin, goOn, payments }) => {
    const page = await begin();
    const showAlert = vi.spyOn(TestBed.inject(AlertUtil), 'showAlert');
    // Injecting it creates it, so that it is there before the sessions end.
    TestBed.inject(SignInWatch);

    // The phone keeps its tokens, but the carrier no longer knows them: the next request is the
    // one that finds out.
    sessions(page.carrier.state).clear();
    await goOn(page);

    await vi.waitFor(async () => {
      // Asked on every round, since the end of the sign-in may not have been noticed at the first
      // one. Who has paid gets an alert, others just a toast.
      await TestBed.inject(SignOut).explain();
      expect(page.told).toEqual([payments ? 'userSession_expired' : 'toast: userSession_expired']);
    });
    expect(showAlert.mock.calls).toEqual(payments ? [['userSession_expired', 'shipment_signedOutDesc']] : []);
    // The one page opened is that of the sync, so no page of a created shipment was shown.
    expect(page.navigator.root.mock.calls.map(([path]) => path)).toEqual(['/sync-data']);
    expect(atTheCarrier(page)).toEqual({ shipments: [], payments, couriers: [] });
    // No entry is left to show, and no interval goes on asking for the label.
    expect([await TestBed.inject(UnclearShipment).all(), vi.getTimerCount()]).toEqual([[], 0]);
    expect(TestBed.inject(ShipmentDraft).shipment()).toBeUndefined();

    // What was paid is shipped once the same user is back.
    page.leave();
    const ann = findUser(page.carrier.state, 'ann@trevik.example');
    TestBed.inject(SecurityService).keepTokens(await openSession(page.carrier.state, { user: ann }));
    page.globals.isGuest.set(false);
    page.globals.setUser({ userId: ann?._id });
    Object.assign(page.orders()[0]?.payment ?? {}, { delays: [] });
    await TestBed.inject(ClearUp).run();
    // The count of payments is the count of shipments expected: none for the shipment by account,
    // one for each of the paid cases.
    expect(atTheCarrier(page).shipments).toHaveLength(payments);
  });
});

describe("a guest's proof that ends during the payment", () => {
  /** The guest has paid, and is asked for the code: `answer` types it or closes the drawer. */
  async function askedForTheCode() {
    const { page, prove } = await aGuestsPayment();
    // Every question waits here with its resolver until `answer` takes it out, so a test decides
    // when the drawer closes.
    const asked: ((isProved: boolean) => void)[] = [];
    vi.spyOn(TestBed.inject(JWTService), 'proveNumber').mockImplementation(() => new Promise((resolve) => asked.push(resolve)));
    // Ended before the payment, so the bank is paid while the requests that follow lack a valid
    // proof.
    sessions(page.carrier.state).clear();
    await page.press('pay');
    const failures = () => vi.mocked(console.error).mock.calls.filter(([text]) => text === 'The shipment was not created:').length;
    let before = 0;
    const answer = async (isProved: boolean) => {
      await vi.waitFor(() => expect(asked).toHaveLength(1));
      // The answer must come after the page has noted a new failure. `before` remembers how many
      // there were, so an old failure doesn't count for the second question.
      await vi.waitFor(() => expect(failures()).toBeGreaterThan(before));
      before = failures();
      // The new session has to be there before the promise resolves, because the app goes on right
      // after it.
      if (isProved) await prove();
      asked.pop()?.(isProved);
    };
    return { page, answer };
  }

  // The mock keeps the expected errors out of the output, and `failures` counts its calls.
  beforeEach(() => void vi.spyOn(console, 'error').mockReturnValue());

  it('leads on to the shipment by itself once the number is proved again', async () => {
    const { page, answer } = await askedForTheCode();

    await answer(true);
    // No tap in between: the page itself has to ask for the label again.
    await page.wait(2, POLL);

    await expectOneShipment(page, 1);
    expect(page.told).toEqual([]);
  });

  it('holds up the shipment only until there is a new one, and tells who gives none that it is needed', async () => {
    const { page, prove } = await aGuestsPayment({ isPaying: false });
    // The one-time value goes first: the first question is answered with false, the later ones by
    // `prove`.
    vi.spyOn(TestBed.inject(JWTService), 'proveNumber').mockImplementation(prove).mockResolvedValueOnce(false);
    sessions(page.carrier.state).clear();
    await page.tap('Credit card');

    await page.tap('Accept and pay');
    await vi.waitFor(() => expect(page.told).toEqual(['shipmentotp_oneTimePassword']));
    await page.tap('Accept and pay');
    await vi.waitFor(() => expect(page.media.browser.opened).toHaveLength(1));
    // The refused attempt has left no order behind, so the second tap makes the only one.
    expect(page.orders()).toHaveLength(1);
  });

  it('tells how to go on when the code drawer is closed, and takes no second payment', async () => {
    const { page, answer } = await askedForTheCode();

    await answer(false);
    // The second tap takes up the payment that is already made, which leads to a second question
    // for the code.
    await tapAgain(page, 'Accept and pay');
    await answer(true);
    await page.wait(3, POLL);

    await expectOneShipment(page, 1);
    expect(page.told).toEqual(['payment_unclearTitle|payment_needsProofDesc|']);
  });
});

describe('a shipment whose draft is gone, as after a restart', () => {
  /** Twice, since nothing may be told a second time. */
  async function comeHome(page: Page): Promise<void> {
    vi.spyOn(TestBed.inject(ClearUp), 'inBackground').mockReturnValue(); // that of the app that has ended
    page.leave();
    // What was told before the restart doesn't count; the tests compare only what the new start
    // says.
    page.told.length = 0;
    TestBed.inject(ShipmentDraft).reset();
    // Made by hand, because the injector would return the instance of the app that has ended, with
    // whatever it remembers.
    const clearUp = TestBed.runInInjectionContext(() => new ClearUp());
    for (let times = 0; times < 2; times++) await page.meanwhile(clearUp.run());
  }

  it.each([
    ['completes what was paid', 'paid', 'shipped', ['shipment_paidEarlierTitle']],
    ['calls off what was not, and says so', 'open', 'cancelled', ['shipment_missingTitle']],
  ])('%s', async (_, status, statusAfter, told) => {
    const page = await onThePaymentPage();
    // Sets the state at the carrier behind the app's back, as when the app ended before it heard
    // of it.
    Object.assign(page.orders()[0].payment ?? {}, { status });

    await comeHome(page);

    expect([page.orders()[0].payment?.status, page.told]).toEqual([statusAfter, told]);
  });

  it.each([
    ['paid', 'drop', 'shipped', 'shipment_paidEarlierTitle'],
    ['paid', 'error', 'shipped', 'shipment_paidEarlierTitle'],
    ['paid', 'hollow', 'shipped', 'shipment_paidEarlierTitle'],
    ['open', 'outage', 'cancelled', 'shipment_missingTitle'],
  ] as const)('warns once, and is asked for at each start until it is known (%s, %s)', async (status, fault, statusAfter, ending) => {
    const page = await onThePaymentPage();
    Object.assign(page.orders()[0].payment ?? {}, { status });
    fail(page, fault, LABELS);
    await comeHome(page);
    // One warning for two runs: the second finds the payment just as unclear, but keeps quiet.
    expect(page.told).toEqual(['payment_unclearTitle']);

    faults(page.carrier.state).clear();
    await comeHome(page);

    // `comeHome` has emptied the list, so this is the ending alone, without the earlier warning.
    expect([page.orders()[0].payment?.status, page.told]).toEqual([statusAfter, [ending]]);
  });

  it('is known before the user sends another one, which then waits for a second word', async () => {
    // On the prototype, before the page is made, so that no instance clears up in the background
    // and the taps below have to do it.
    vi.spyOn(ClearUp.prototype, 'inBackground').mockReturnValue();
    const page = await onThePaymentPage();
    Object.assign(page.orders()[0].payment ?? {}, { status: 'paid' });
    TestBed.inject(ShipmentDraft).reset();
    await page.comeAgain();
    await page.tap('Credit card');

    page.device.network.go('none');
    await page.tap('Accept and pay');
    await vi.waitFor(() => expect(page.told).toEqual(['ui_offlineTitle']));
    page.device.network.go('wifi');
    await page.tap('Accept and pay');
    // Back online, the tap first settles the earlier payment and tells of it. The new shipment is
    // held back for that, and the order count stays at one.
    await vi.waitFor(() => expect(page.told).toEqual(['ui_offlineTitle', 'shipment_paidEarlierTitle', 'ui_notSentTitle']));
    expect(page.orders()).toHaveLength(1);

    await page.tap('Accept and pay');
    // Without an answer prepared, the question counts as declined, and still nothing is sent.
    await vi.waitFor(() => expect(page.told.at(-1), 'since it goes to the same receiver').toBe('shipment_anotherTitle'));
    expect(page.orders()).toHaveLength(1);

    page.answers['shipment_anotherTitle'] = true;
    await page.tap('Accept and pay');
    await vi.waitFor(() => expect(page.orders()).toHaveLength(2));
  });

  it('is completed after the next sign-in, when the sign-in has ended by the first start', async () => {
    const page = await onThePaymentPage();
    Object.assign(page.orders()[0].payment ?? {}, { status: 'paid' });
    sessions(page.carrier.state).clear();
    await comeHome(page);
    // Without a session nothing can be found out, and nothing is said either; the entry has to
    // survive for the next sign-in.
    expect(page.told).toEqual([]);

    const ann = findUser(page.carrier.state, 'ann@trevik.example');
    TestBed.inject(SecurityService).keepTokens(await openSession(page.carrier.state, { user: ann }));
    await comeHome(page);
    expect([page.orders()[0].payment?.status, page.told]).toEqual(['shipped', ['shipment_paidEarlierTitle']]);
  });

  it('completes what a guest has paid once the number is proved again, however many starts later', async () => {
    const { page, prove } = await aGuestsPayment();
    Object.assign(page.orders()[0].payment ?? {}, { status: 'paid' });
    const proveNumber = vi.spyOn(TestBed.inject(JWTService), 'proveNumber').mockImplementation(async () => {
      await prove();
      return true;
    });
    sessions(page.carrier.state).clear();
    page.globals.isShipmentCreationGuestOTP.set(false);

    await comeHome(page);
    // The drawer for the code isn't opened unasked: a question comes first, and here it isn't
    // answered with yes.
    expect(proveNumber).not.toHaveBeenCalled();
    expect(page.told, 'the question, and what to do without a proof').toEqual(['payment_unclearTitle', 'payment_unclearTitle']);
    page.answers['payment_unclearTitle'] = true;
    // Moves the clock well ahead, to show that the entry doesn't lapse with time.
    setClock('2026-12-15T12:00+01:00');
    await comeHome(page);

    expect([page.orders()[0].payment?.status, page.told]).toEqual(['shipped', ['payment_unclearTitle', 'shipment_paidEarlierTitle']]);
  });

  it.each([
    ['with the same number', '+32470111111', true],
    ['with another one, once signed out again', '+32470222222', false],
  ])('completes what a guest has paid who has signed in since, %s', async (_, userMobileNo, isOwner) => {
    const { page, prove } = await aGuestsPayment();
    const [order] = page.orders();
    const ann = findUser(page.carrier.state, 'ann@trevik.example');
    Object.assign(order.payment ?? {}, { status: 'paid' });
    // With the same number the carrier's order passes to the user. With another one it stays the
    // guest's, and Ann must neither complete it nor hear of it.
    if (isOwner) Object.assign(order, { holder: { user: ann } });
    const security = TestBed.inject(SecurityService);
    security.keepTokens(await openSession(page.carrier.state, { user: ann }));
    await security.loginUser();
    page.globals.isGuest.set(false);
    page.globals.setUser({ userId: ann?._id, userMobileNo });
    await comeHome(page);
    expect([order.payment?.status, page.told]).toEqual(isOwner ? ['shipped', ['shipment_paidEarlierTitle']] : ['paid', []]);
    if (isOwner) return;

    await security.logoutUser();
    page.answers['payment_unclearTitle'] = true;
    // Only the page for the code is answered, by a new proof of the guest's number; other pages
    // give false.
    page.show.mockImplementation(async (path) => path === 'shipment-creation-otp' && (await prove()));
    await comeHome(page);
    expect([order.payment?.status, page.told]).toEqual(['shipped', ['payment_unclearTitle', 'shipment_paidEarlierTitle']]);
  });

  it('is known to whoever has paid, though the app ended before its page was shown', async () => {
    const page = await awaitingTheLabel();
    await page.wait(1, POLL);
    // The shipment is made, but `openItsPage` isn't called, so its entry is still kept when the
    // app ends.
    await page.created();

    await comeHome(page);

    expect(page.told).toEqual(['shipment_paidEarlierTitle']);
  });

  it('is called neither refused nor missing when only a change of it got no answer', async () => {
    const page = await aCostSummary(aCounterDocument());
    // With an invoice already there, confirming changes the existing shipment instead of creating
    // one, and that change is what gets no answer.
    TestBed.inject(ShipmentDraft).finalShipmentCreate.set(anInvoice({ referenceNumber: '73500200' }));
    await page.comeAgain();
    fail(page, 'drop', 'shipments/updateShipmentForUser');
    await page.tap('I accept');
    await page.tap('Confirm shipment');
    await vi.waitFor(() => expect(headings(page)).toEqual(['shipment_unansweredTitle']));
    setClock('2026-12-15T10:03+01:00');

    await comeHome(page);

    expect(page.told).toEqual([]);
  });

  it('is known to be refused when the phone ends the app before its user has read that', async () => {
    const page = await byAccount('SHP10004');
    // A hidden document stands for an app in the background, whose user can't have read the
    // refusal.
    const hidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
    // The spy sits on the global document and would otherwise reach into the tests that follow.
    onTestFinished(() => hidden.mockRestore());
    await page.tap('Accept and ship');

    const sent = await vi.waitUntil(async () => (await TestBed.inject(UnclearShipment).all()).find(({ outcome }) => outcome));
    const interrupted = TestBed.inject(InterruptedShipment);
    await interrupted.tell(sent, (await interrupted.outcomeOf(sent))!);
    expect(page.told).toEqual(['shipment_missingTitle']);
  });

  it('is not called missing when its user knows, and may have sent another one in its place', async () => {
    const page = await byAccount();
    fail(page, 'error', CREATE);
    await page.tap('Accept and ship');
    await page.passTwoMinutes();
    // The user has been asked whether to send it again, and so knows that the first one didn't
    // arrive.
    await vi.waitFor(() => expect(page.told).toEqual(['shipment_sendAgainTitle']));

    await comeHome(page);

    expect(page.told).toEqual([]);
  });

  it('completes a payment that goes through just as it is called off', async () => {
    const page = await onThePaymentPage();
    vi.spyOn(TestBed.inject(ShipmentCreationService), 'cancelShipmentPayment').mockImplementation(async () => {
      // The cancellation reports success although the money has just gone through, so its answer
      // alone must not settle the case.
      Object.assign(page.orders()[0].payment ?? {}, { status: 'paid' });
      return true;
    });

    await comeHome(page);

    expect([page.orders()[0].payment?.status, page.told]).toEqual(['shipped', ['shipment_paidEarlierTitle']]);
  });

  it.each<[string, boolean, Partial<PartyAddress>]>([
    ['may be behind', false, { addLn1: 'With a corrected street 5' }],
    ["can't be had", true, {}],
  ])('gets no second one unasked from whoever enters it again while the list %s', async (_, isListOut, corrected) => {
    const page = await byAccount();
    const draft = TestBed.inject(ShipmentDraft);
    // Taken before the restart, which resets the draft; the user later enters the same again from
    // this.
    const entered = draft.shipment()!;
    fail(page, 'hang', CREATE);
    await page.tap('Accept and ship');
    // The request has to be on its way before the faults are cleared, or it would simply succeed.
    await vi.waitUntil(() => page.carrier.sent.some(({ name }) => name === CREATE));
    faults(page.carrier.state).clear();
    if (isListOut) fail(page, 'error', LIST);
    setClock('2026-12-15T10:03+01:00');
    await comeHome(page);
    const told = ['shipment_interruptedTitle', 'shipment_sendAgainTitle'];

    const { ratesDTOData: rates } = entered;
    const toLocObj = { ...rates.toLocObj, ...corrected };
    // Another reference, and in one case a corrected street, must not make it pass for a different
    // shipment.
    draft.resume({ ...entered, ratesDTOData: { ...rates, toLocObj, shipmentReference: 'Entered again' } });
    await page.comeAgain();
    await page.tap('Accept and ship');
    await vi.waitFor(() => expect(page.told).toEqual(told));
    expect(page.orders()).toEqual([]);

    setClock('2026-12-15T10:08+01:00');
    await page.tap('Accept and ship');
    await vi.waitFor(() => expect(page.orders()).toHaveLength(1));
    // Five minutes later the same tap sends it with no further question, so the list of alerts
    // hasn't grown.
    expect(page.told).toEqual(told);
  });

  it('gets no second one unasked from whoever enters it again though it was found', async () => {
    const page = await byAccount('+lost');
    const entered = TestBed.inject(ShipmentDraft).shipment()!;
    fail(page, 'hang', LIST);
    await page.tap('Accept and ship');
    // The shipment exists at the carrier while both its answer and the list fail to reach the app.
    await vi.waitFor(() => expect(page.orders()).toHaveLength(1));
    faults(page.carrier.state).clear();
    await comeHome(page);
    setClock('2026-12-15T10:30+01:00');
    TestBed.inject(ShipmentDraft).resume(entered);
    await page.comeAgain();

    await page.tap('Accept and ship');

    // The restart found it, so the question is now about another shipment, not about sending the
    // lost one again. Unanswered, it leaves the carrier with one order.
    await vi.waitFor(() => expect(page.told).toEqual(['shipment_foundTitle', 'shipment_anotherTitle']));
    expect(page.orders()).toHaveLength(1);
  });

  it('is asked about once, and not before each of the next ones', async () => {
    const page = await byAccount();
    // An entry sent 180,000 milliseconds, or three minutes, ago and already told as missing, with
    // content other than what is sent below.
    await TestBed.inject(UnclearShipment).keep({ mark: 'lost', content: 'other', sentAt: Date.now() - 180_000, told: 'missing' });
    page.answers['shipment_sendAgainTitle'] = true;

    for (const count of [1, 2]) {
      await page.tap('Accept and ship');
      await page.created();
      expect(page.orders()).toHaveLength(count);
      await openItsPage();
      page.navigator.root.mockClear();
      await page.comeAgain();
    }

    // Two shipments were sent, but the question came up before the first one only.
    expect(page.told).toEqual(['shipment_sendAgainTitle']);
  });

  it.each([
    ['is created soon after the restart', true, 'shipment_foundTitle'],
    ['is created or listed only minutes later', false, 'shipment_interruptedTitle'],
  ])('is known to its user when it %s', async (_, isSoon, told) => {
    const page = await byAccount();
    fail(page, 'hang', CREATE);
    await page.tap('Accept and ship');
    // The request is kept so that it can be carried out later, as if the carrier had taken that
    // long.
    const { body } = await vi.waitUntil(() => page.carrier.sent.find(({ name }) => name === CREATE));
    faults(page.carrier.state).clear();

    // Not awaited yet: the shipment has to appear, or the clock to move on, while the restarted
    // app is still looking.
    const home = comeHome(page);
    await page.lookAgain();
    expect(page.told).toEqual([]);
    // Goes straight to the carrier with the original data and token, past the app, which learns of
    // it only through its own search.
    const create = () => page.carrier.ask(CREATE, body?.data, body?.authentication.token ?? '');
    if (isSoon) await create();
    else setClock('2026-12-15T10:03+01:00');
    await home;
    expect(page.told).toEqual([told]);

    fail(page, 'error', LIST);
    await comeHome(page);
    expect(page.told).toEqual([]); // what is known isn't unclear again

    faults(page.carrier.state).clear();
    if (!isSoon) await create();
    await comeHome(page);
    // Found soon, it was told at the first start and isn't told again. Created later, it was
    // called interrupted first, and the start that finds it says so once.
    expect(page.told).toEqual(isSoon ? [] : ['shipment_foundTitle']);
  });
});
