/*
 * Tests the later pages of a registration, and the change of an e-mail address, against a carrier
 * whose state the tests can read and whose faults they can set. Each test calls start() first,
 * which sets up the providers and the database, and then builds a page with open(). The navigator,
 * the alerts and the overlays are mocks, so a page's way out shows as a call to the navigator.
 * What a page has done is read from the carrier's users, the globals and the open registration.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import { faults } from '../../../../carrier/faults';
import { oneTimeCodes } from '../../../../carrier/state/one-time-codes';
import { findUser } from '../../../../carrier/state/users';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { OpenRegistration } from '@app/services/account/open-registration';
import { SecurityService } from '@app/services/session/security.service';
import { SignInService } from '@app/services/account/sign-in.service';
import { InitDao } from '@app/storage/dao/init.dao';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { waitForConfirmation } from '@app/testing/registration';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { RegisterEmailPage } from './register-email.page';
import { RegistrationCompletePage } from './registration-complete.page';
import { RegistrationVerifyPage } from './registration-verify.page';

const PASSWORD = 'Trevik-2026';
const ANN = 'ann@trevik.example';
/**
 * Has the shape of what the details page hands to the verify page, with the number already in its
 * international form.
 */
const NORA = { firstName: 'Nora', lastName: 'Janssens', email: 'nora@trevik.example', mobileNo: '+32470123456', password: 'Parcel-2027' };

async function start() {
  const carrier = useCarrier();
  let handOver: unknown;
  // Gives whatever the latest open() was given, and gives it again on each call. The other methods
  // return undefined, so the pages see no result from them.
  const navigator = { forward: vi.fn(), root: vi.fn(), back: vi.fn(), takeHandOver: () => handOver };
  // The mocked while() has to run the work and return its promise, or the pages would neither do
  // anything nor get a result.
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideTestDevice(),
      provideTestDatabase(),
      provideTranslateService(),
      { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work(), showAlertToast: vi.fn() } },
      { provide: Navigator, useValue: navigator },
      { provide: Overlays, useValue: { closeAll: vi.fn() } },
    ],
  });
  // The tables must exist before a page or service reads or stores anything.
  await TestBed.inject(InitDao).createTables();

  async function open(page: Type<unknown>, given?: unknown, inputs: Record<string, unknown> = {}) {
    // Set before the page is created, so it is there as soon as the page asks for its hand-over.
    handOver = given;
    const fixture = TestBed.createComponent(page);
    for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
    // No Ionic outlet is at work here, so the hook is called by hand, after the inputs are set. A
    // page without the hook is simply skipped.
    await (fixture.componentInstance as { ionViewWillEnter?(): unknown }).ionViewWillEnter?.();
    await fixture.whenStable();
    const element: HTMLElement = fixture.nativeElement;
    // Tries again until the text is there or the time is up, as the pages answer asynchronously.
    const says = (text: string) => vi.waitFor(() => expect(element.textContent).toContain(text));
    // A button that isn't found is no error here; it shows in the expectation that follows.
    const press = (text: string) => [...element.querySelectorAll('button')].find((button) => button.textContent.includes(text))?.click();
    const enter = async (code: string) => {
      const input = element.querySelector('input')!;
      input.value = code;
      // Setting the value from code fires no event, so the page would not notice the text without
      // this one. No button is pressed afterwards: the entered code sets the verification going.
      input.dispatchEvent(new Event('input'));
      await fixture.whenStable();
    };
    return { element, enter, press, says };
  }
  // Empty when no code was sent to the receiver, so a test has to request one first.
  const codeFor = (receiver: string) => oneTimeCodes(carrier.state).get(receiver)?.text ?? '';
  return { carrier, codeFor, globals: TestBed.inject(Globals), navigator, open, registration: TestBed.inject(OpenRegistration) };
}

describe('a new user who comes back from the e-mail', () => {
  // The rows give the address, whether its owner ends up signed in, and the state of the
  // registration left behind. For lukas it is undefined, because no registration remains after a
  // successful sign-in.
  it.each([
    ['unverified@trevik.example', 'a guest', 'pending'],
    ['outdated@trevik.example', 'a guest', 'expired'],
    ['lukas@trevik.example', 'in', undefined],
  ])('as %s is %s', async (email, as, state) => {
    const { carrier, globals, navigator, open } = await start();
    const user = findUser(carrier.state, email)!;
    globals.setUser({ userEmail: ANN }); // who has used the phone before
    const registration = waitForConfirmation(user, PASSWORD);

    (await open(RegistrationCompletePage)).press('registration_ok');
    // The press doesn't wait for the work it starts. The navigation marks its end, and only then
    // are the results below settled.
    await vi.waitFor(() => expect(navigator.root).toHaveBeenCalledWith('/sync-data', expect.anything()));

    expect(TestBed.inject(SecurityService).userAlreadyLogin()).toBe(as === 'in');
    // With a state of expired this expects an object with that state; with undefined the
    // expression is undefined itself, and so must the registration be.
    expect(registration.current()).toEqual(state && expect.objectContaining({ email, password: PASSWORD, state }));
    expect(globals.generalSettings().isNewUserRegistered).toBe(as === 'in');
  });

  it.each(['hollow', 'declined'] as const)('is not in without tokens: %s', async (fault) => {
    const { carrier, navigator, open } = await start();
    waitForConfirmation(findUser(carrier.state, 'lukas@trevik.example')!, PASSWORD);
    faults(carrier.state).set('registration/user_login_register', fault);

    const page = await open(RegistrationCompletePage);
    page.press('registration_ok');
    // Waited for first, because the absence of a sign-in and of a navigation means something only
    // once the attempt is over.
    await page.says('common_serverError');
    expect([TestBed.inject(SecurityService).userAlreadyLogin(), navigator.root.mock.calls]).toEqual([false, []]);
  });

  it('for another one too often goes on as a guest', async () => {
    const { carrier, navigator, open } = await start();
    const user = findUser(carrier.state, 'unverified@trevik.example')!;
    // The other address is what makes the carrier refuse a further account; the rest of the user
    // stays as it was.
    const registration = waitForConfirmation({ ...user, email: 'nora0429@trevik.example' }, PASSWORD);

    (await open(RegistrationCompletePage)).press('registration_resend');
    await vi.waitFor(() => expect(navigator.root).toHaveBeenCalled());
    // The registration isn't dropped but marked, so it can be told from one that still waits for
    // its confirmation.
    expect(registration.current()?.state).toBe('limit');
  });
});

it('an account belongs to who has typed it in, though somebody else was still signed in', async () => {
  const { carrier, codeFor, globals, navigator, open, registration } = await start();
  globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'en', userEmail: ANN, userFirstName: 'Ann' });
  // Ann is signed in both as the user and in the session, so the verification has somebody to sign
  // out.
  await TestBed.inject(SignInService).loginUser(ANN, PASSWORD);
  await TestBed.inject(SecurityService).loginUser();
  await TestBed.inject(OneTimeCodes).generateSMSActivationCode(NORA.mobileNo, 'BE');

  await (await open(RegistrationVerifyPage, NORA)).enter(codeFor(NORA.mobileNo));
  await vi.waitFor(() => expect(navigator.forward).toHaveBeenCalledWith('/registration-complete'));

  // The names come from the hand-over and not from Ann, who was the current user when the page
  // opened.
  expect(findUser(carrier.state, NORA.email)).toMatchObject({ firstNm: 'Nora', lastNm: 'Janssens', mobilePhoneNo: NORA.mobileNo });
  expect(registration.current()).toMatchObject({ ...NORA, countryCd: 'BE', state: 'pending' });
  // Nothing of Ann is left, and Nora isn't signed in either, as her address is still to be
  // confirmed.
  expect(globals.currentUser().userFirstName).toBeUndefined();
  expect(TestBed.inject(SecurityService).userAlreadyLogin()).toBe(false);
});

it.each(['hollow', 'declined'] as const)(
  'an account that was opened without a good answer is its owner’s all the same: %s',
  async (fault) => {
    const { carrier, codeFor, globals, navigator, open, registration } = await start();
    globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'en' });
    await TestBed.inject(OneTimeCodes).generateSMSActivationCode(NORA.mobileNo, 'BE');
    // Spoils the answer to the creation alone. The page then finds the account through its lookup
    // and goes on as usual.
    faults(carrier.state).set('registration/newRegcreateUser', fault);

    await (await open(RegistrationVerifyPage, NORA)).enter(codeFor(NORA.mobileNo));
    await vi.waitFor(() => expect(navigator.forward).toHaveBeenCalledWith('/registration-complete'));
    expect(registration.current()).toMatchObject({ ...NORA, state: 'pending' });
  },
);

it('whoever is refused an account is not asked to confirm its e-mail address', async () => {
  const { codeFor, globals, open, registration } = await start();
  globals.setUser({ userCountryCd: 'BE' });
  await TestBed.inject(OneTimeCodes).generateSMSActivationCode(NORA.mobileNo, 'BE');
  const page = await open(RegistrationVerifyPage, { ...NORA, email: 'nora0429@trevik.example' });
  await page.enter(codeFor(NORA.mobileNo));
  await page.says('common_maxLimit');
  // The refusal is thrown before anything is kept, and there was no earlier registration to mark
  // with the limit.
  expect(registration.current()).toBeUndefined();
});

it('an account moves to a new e-mail address with its code, unless somebody else has it by then', async () => {
  const { carrier, codeFor, globals, open } = await start();
  const closed = vi.fn();
  // Subscribed before the first page opens, so that no closing can be missed.
  TestBed.inject(Events).subscribe('closeEditEmail', closed);
  globals.setUser({ userCountryCd: 'BE', userEmail: ANN });
  await TestBed.inject(SignInService).loginUser(ANN, PASSWORD);

  // Requests a code for the new address and enters it. This page gets the address as an input, not
  // as a hand-over.
  const changeTo = async (newEmail: string) => {
    await TestBed.inject(OneTimeCodes).generateEmailActivationCode(newEmail);
    const page = await open(RegisterEmailPage, undefined, { newEmail });
    await page.enter(codeFor(newEmail));
    return page;
  };
  // The code is right here; the address is refused because lukas has an account with it.
  await (await changeTo('lukas@trevik.example')).says('updateEmail_alreadyExist');
  expect(globals.currentUser().userEmail).toBe(ANN);

  await changeTo('ann.peeters@trevik.example');
  // Exactly once for both attempts together, so the refused one must not have closed anything.
  await vi.waitFor(() => expect(closed).toHaveBeenCalledOnce());
  expect(globals.currentUser().userEmail).toBe('ann.peeters@trevik.example');
  // The first name shows that Ann's own account was moved and no new one was made.
  expect(findUser(carrier.state, 'ann.peeters@trevik.example')?.firstNm).toBe('Ann');
});
