/*
 * Plays a user who enters a one-time code on a small page around a real `CodeEntry`, against the
 * carrier that `useCarrier` sets up. `open` has a code sent, renders the page and gives back what
 * the tests type, tap and look with; the right code and the number of messages come from the
 * carrier's state. `verify` records its calls and passes them on to the real service, so a test
 * sees both what was sent and what the screen made of the answer. The countdown runs on a faked
 * clock that `pass` moves.
 */
import { Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { CarrierOptions } from '../../../carrier/carrier';
import { oneTimeCodes } from '../../../carrier/state/one-time-codes';
import { outbox } from '../../../carrier/state/outbox';
import { Globals } from '@app/core/globals/globals';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { CodeEntryComponent } from '@app/ui/parts/code-entry.component';
import { place } from '@app/ui/parts/code-field.component';
import { CaptchaPrompt } from './captcha-prompt.service';
import { CodeEntry } from './code-entry';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';

/**
 * Shared by the tests, hence reset before each; a reset mock gives undefined, which counts as a
 * captcha that wasn't solved.
 */
const captchas = { solveForCode: vi.fn() };

/** A screen that asks for the code that was just sent. */
async function open(receiver = '+32470555444', { stopsWhenExpired = false, faults }: { stopsWhenExpired?: boolean } & CarrierOptions = {}) {
  const carrier = useCarrier({ faults });
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(),
      provideTestDatabase(),
      provideTranslateService(),
      { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work() } },
      { provide: CaptchaPrompt, useValue: captchas },
    ],
  });
  TestBed.inject(Globals).setUser({ userCountryCd: 'BE', userLanguageCode: 'en' });

  @Component({ imports: [CodeEntryComponent], template: '<app-code-entry [entry]="entry" />' })
  class Page {
    private readonly codes = inject(OneTimeCodes);
    readonly verify = vi.fn((code: string) =>
      receiver.includes('@')
        ? this.codes.verifyEmailActivationCode(receiver, code)
        : this.codes.verifySMSActivationCode(receiver, code, 'BE'),
    );
    readonly entry = new CodeEntry({ receiver: () => receiver, verify: this.verify, stopsWhenExpired });
  }
  const codes = TestBed.inject(OneTimeCodes);
  // The first message goes out here, before the page exists, so `codesSent` is 2 after one
  // replacement.
  await (receiver.includes('@') ? codes.generateEmailActivationCode(receiver) : codes.generateSMSActivationCode(receiver, 'BE'));
  const page = TestBed.createComponent(Page);
  await page.whenStable();
  const element: HTMLElement = page.nativeElement;
  const boxes = [...element.querySelectorAll('input')];
  const { entry, verify } = page.componentInstance;
  return {
    boxes,
    timeLeft: entry.timeLeft,
    typed: () => boxes.map(({ value }) => value).join(''),
    code: () => oneTimeCodes(carrier.state).get(receiver)?.text ?? '',
    codesSent: () => outbox(carrier.state).length,
    answers: () => Promise.allSettled(verify.mock.results.map(({ value }) => value)),
    verified: () => verify.mock.calls.map(([code]) => code),
    // Tries again until the screen matches, so it waits for answers too. The first paragraph is
    // left out, and white space is evened out so that a text in several parts reads as one line.
    shows: (...lines: string[]) =>
      vi.waitFor(() => {
        const texts = [...element.querySelectorAll('p')].slice(1).map((line) => line.textContent.replace(/\s+/g, ' ').trim());
        expect(texts).toEqual(lines);
      }),
    // Puts the whole text into one box with a single input event, as pasting does.
    fill: (text: string, box = 0) => {
      boxes[box].value = text;
      boxes[box].dispatchEvent(new Event('input'));
    },
    tapLink: () => {
      // Two taps in a row, of which only one may count: the numbers of messages and calls in the
      // tests would give a second one away.
      const link = element.querySelector('button');
      link?.click();
      link?.click();
    },
    pass: (seconds: number) => vi.advanceTimersByTime(seconds * 1000),
  };
}

const COUNTDOWN = 'registration_codeExpiry';
const MISSING = 'registration_didntGetCode common_resend';
const EXPIRED = 'common_expiredCode common_expiredCode_ClickToResend';
const USED = 'common_usedCode common_expiredCode_ClickToResend';
const EXHAUSTED = 'common_maxAttempts common_expiredCode_ClickToResend';

describe('a one-time code', () => {
  beforeEach(() => {
    // `setTimeout` stays real, so whatever waits on it goes on by itself while minutes of the
    // countdown pass at once. `Date` is faked along with the intervals to keep the two in step.
    vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
    captchas.solveForCode.mockReset();
  });
  afterEach(() => vi.useRealTimers());

  // A dot is an empty box. With '39' in the third box, which held 3, the 9 is what was typed: in
  // '123...' it goes to the empty box behind, giving '1239..', but in '123456' the next box is
  // full, so it takes the place of the 3, giving '129456'.
  it.each([
    ['typed into an empty box', '12....', 2, '3', '123...'],
    ['typed over another', '123456', 2, '39', '129456'],
    ['typed behind one, where the next was deleted', '123...', 2, '39', '1239..'],
    ['deleted', '123456', 3, '', '123.56'],
    ['pasted whole', '9.....', 0, '123 456', '123456'],
    ['pasted whole beside one', '9.....', 0, '9123456', '123456'],
    ['pasted with its message', '......', 0, 'Your Trevik code is 123456. It ends at 10:15.', '123456'],
    ['pasted with a hyphen', '......', 0, '123-456', '123456'],
    ['pasted in part', '12....', 2, '345', '12345.'],
  ])('takes what is %s', (_, before, box, text, after) => {
    const boxes = [...before].map((character) => character.replace('.', ''));
    expect(
      place(boxes, box, text)
        .boxes.map((character) => character || '.')
        .join(''),
    ).toBe(after);
  });

  it('is sent once, typed or filled in, and moves on as it is typed', async () => {
    const { answers, boxes, code, fill, verified } = await open();

    [...code()].forEach((digit, box) => {
      // The first box is excused, since nothing was typed yet that could have moved the focus
      // there.
      expect(document.activeElement === boxes[box] || box === 0).toBe(true);
      fill(digit, box);
    });
    // These follow without a pause, before an answer can arrive, so a full code that is already on
    // its way mustn't be sent again.
    fill(code());
    fill(code());

    expect(verified()).toEqual([code()]);
    expect(await answers()).toMatchObject([{ status: 'fulfilled' }]);
  });

  it('can be replaced after half a minute, and is kept back after the countdown where a screen wants that', async () => {
    const { code, codesSent, fill, pass, shows, tapLink, timeLeft, typed, verified } = await open(undefined, { stopsWhenExpired: true });

    // After 31 seconds 04:30 is left, which is 270 seconds, and there is no link yet; one second
    // later there is. Another 270 then go past the end.
    pass(31);
    await shows(COUNTDOWN);
    expect(timeLeft()).toBe('04:30');
    pass(1);
    await shows(COUNTDOWN, MISSING);
    pass(270);
    await shows(EXPIRED);
    fill(code());
    expect(verified()).toEqual([]);

    tapLink();
    await shows(COUNTDOWN, 'registeretac_numSentToNewMobile');
    expect(codesSent()).toBe(2);
    expect(typed()).toBe('');
    // `code` reads the carrier anew, so this is the replacement, not the code that was kept back
    // above.
    fill(code());
    expect(verified()).toEqual([code()]);
  });

  it('is left to the backend to judge after the countdown', async () => {
    const { answers, code, fill, pass, shows, verified } = await open();
    // As many seconds as in the test before, 31 + 1 + 270, but without `stopsWhenExpired` the
    // entry still passes the code on.
    pass(302);
    await shows(EXPIRED);
    fill(code());
    expect(verified()).toEqual([code()]);
    await answers();
  });

  it('that is wrong is typed anew, until the tries are used up', async () => {
    const { fill, shows, tapLink, typed, verified } = await open('mara@trevik.example');

    fill('111111');
    await shows(COUNTDOWN, 'common_invalidActivationCode');
    await vi.waitFor(() => expect(typed()).toBe(''));
    // The first digit of a new try takes the error line away.
    fill('2');
    await shows(COUNTDOWN);
    fill('222222');
    await shows(COUNTDOWN, 'common_invalidActivationCode');
    fill('333333');
    await shows(EXHAUSTED);

    tapLink();
    await shows(COUNTDOWN, 'common_numSentToMail');
    // This fills the boxes, but not with digits alone: it is turned down before `verify`, and so
    // is missing from the calls listed at the end.
    fill('12345😀');
    await shows(COUNTDOWN, 'field_errormessage_unsupportedChar');
    // The expired line comes from the answer to this code here; the clock wasn't moved.
    fill('000410');
    await shows(EXPIRED);
    expect(verified()).toEqual(['111111', '222222', '333333', '000410']);
  });

  it('can be sent again when nobody answered', async () => {
    const { fill, shows, tapLink, verified } = await open();
    fill('000500');
    await shows(COUNTDOWN, 'common_serverError common_tryAgain');
    // The link now sends the same code again instead of asking for a new one, and the two taps
    // make one call.
    tapLink();
    expect(verified()).toEqual(['000500', '000500']);
    // Nothing is taken while that is on its way.
    await vi.waitFor(() => {
      // Typing the last digit over itself completes 000500 once more. This repeats until the entry
      // takes it, which makes the third call.
      fill('0', 5);
      expect(verified()).toEqual(['000500', '000500', '000500']);
    });
    await shows(COUNTDOWN, 'common_serverError common_tryAgain');
  });

  it('that may be used up, since the answer to it was lost, is replaced at once', async () => {
    const { code, codesSent, fill, shows, tapLink, verified } = await open(undefined, {
      faults: { 'registration/user_gettoken': 'declined' },
    });
    // Held on to, since `code` gives the new one after the replacement, and the old one must be
    // wrong by then.
    const right = code();
    fill(right);
    await shows(COUNTDOWN, 'common_serverError common_tryAgain');
    // The code was used up although the first try looked like a failure, so the same code now
    // counts as used, and the link offers another without the wait of half a minute.
    fill(right);
    await shows(USED);
    expect(verified()).toEqual([right, right]);

    tapLink();
    await shows(COUNTDOWN, 'registeretac_numSentToNewMobile');
    expect(codesSent()).toBe(2);
    fill(right);
    await shows(COUNTDOWN, 'common_invalidActivationCode');
  });

  // A block or too many requests leaves neither countdown nor link, while a failing server leaves
  // the link for another try.
  it.each([
    ['a blocked number', '+32470121403', ['common_mobileBlocked']],
    ['a blocked e-mail address', 'ann1403@trevik.example', ['common_emailBlocked']],
    ['too many requests', '+32470121429', ['common_maxAttempts']],
    ['a failing server', '+32470121500', ['common_serverError', MISSING]],
  ])("isn't replaced after %s", async (_, receiver, lines) => {
    const { pass, shows, tapLink } = await open(receiver);
    // Past the half minute, or there would be no link to tap.
    pass(40);
    await shows(COUNTDOWN, MISSING);
    tapLink();
    await shows(...lines);
  });

  it('comes after a captcha where one is wanted', async () => {
    const { pass, shows, tapLink } = await open('+32470121412');
    pass(40);
    await shows(COUNTDOWN, MISSING);
    tapLink();
    await vi.waitFor(() => expect(captchas.solveForCode).toHaveBeenCalledTimes(1));
    // The captcha wasn't solved, so no new countdown starts, but the link stays and the next tap
    // can ask again.
    await shows(MISSING);
    captchas.solveForCode.mockResolvedValue(true);
    tapLink();
    await shows(COUNTDOWN, 'registeretac_numSentToNewMobile');
  });
});
