import { Type } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { provideTranslateService } from '@ngx-translate/core';
import { oneTimeCodes } from '../../../carrier/state/one-time-codes';
import { findUser } from '../../../carrier/state/users';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { DeletionProof } from '@app/services/account/deletion-proof';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { SecurityService } from '@app/services/session/security.service';
import { SignInService } from '@app/services/account/sign-in.service';
import { InitDao } from '@app/storage/dao/init.dao';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { ForgotPasswordPage } from './forgot-password.page';
import { RegisterEtacPage } from './register-etac.page';
import { ResetPasswordCodePage } from './reset-password-code.page';
import { ResetPasswordPage } from './reset-password.page';

const ANN = 'ann@trevik.example';
const LUKAS = 'lukas@trevik.example';

async function start() {
  const carrier = useCarrier();
  let handOver: unknown;
  const showSystemError = vi.fn();
  const navigator = { forward: vi.fn(), root: vi.fn(), back: vi.fn(), handOver: () => handOver, takeHandOver: () => handOver };
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular(),
      provideTestDevice(),
      provideTestDatabase(),
      provideTranslateService(),
      { provide: AlertUtil, useValue: { while: (work: () => Promise<unknown>) => work(), showSystemError } },
      { provide: Navigator, useValue: navigator },
    ],
  });
  const globals = TestBed.inject(Globals);
  globals.setUser({ userCountryCd: 'BE', userLanguageCode: 'en', userEmail: ANN });

  await TestBed.inject(InitDao).createTables();

  async function open<T>(page: Type<T>, inputs?: unknown) {
    handOver = inputs;
    const fixture = TestBed.createComponent(page);
    (fixture.componentInstance as { ionViewWillEnter?(): void }).ionViewWillEnter?.();
    await fixture.whenStable();
    return screen(fixture);
  }
  return {
    carrier,
    globals,
    navigator,
    open,
    showSystemError,
    codeFor: (receiver: string) => oneTimeCodes(carrier.state).get(receiver)?.text ?? '',
  };
}

function screen(fixture: ComponentFixture<unknown>) {
  const element: HTMLElement = fixture.nativeElement;
  return {
    fill: async (text: string) => {
      const input = element.querySelector('input')!;
      input.value = text;
      input.dispatchEvent(new Event('input'));
      await fixture.whenStable();
    },
    press: () => element.querySelector<HTMLElement>('app-button-bar button')?.click(),
    says: (text: string | undefined) => vi.waitFor(() => expect(element.querySelector('[role=alert]')?.textContent.trim()).toBe(text)),
  };
}

describe('a forgotten password', () => {
  it.each([
    [' ', 'field_errormessage_extension'],
    ['ann', 'common_validEmailMobile'],
    ['+32 470 111111', 'common_validEmailMobile'],
    ['ann😀@trevik.example', 'field_errormessage_unsupportedChar'],
    ['nobody@trevik.example', 'common_nonExistingEmail'],
    ['+32470888777', 'common_nonExistingMobile'],
    ['blocked@trevik.example', 'common_emailBlocked'],
    ['the number of blocked@trevik.example', 'common_mobileBlocked'],
  ])('of "%s" gets no code: %s', async (entry, text) => {
    const { carrier, navigator, open } = await start();
    const { fill, press, says } = await open(ForgotPasswordPage);
    const owner = entry.startsWith('the number of ') && findUser(carrier.state, entry.slice(14));
    await fill(owner ? owner.mobilePhoneNo : entry);
    press();
    await says(text);
    expect(navigator.forward).not.toHaveBeenCalled();
  });

  it('is still explained when the page takes the focus after its opening', async () => {
    const { open } = await start();
    const { fill, press, says } = await open(ForgotPasswordPage);
    await fill('nobody@trevik.example');
    press();
    await says('common_nonExistingEmail');
    await new Promise((resolve) => setTimeout(resolve, 750));
    await says('common_nonExistingEmail');
  });

  it('says nothing against an e-mail address that nobody could look up', async () => {
    const { open, showSystemError } = await start();
    const { fill, press, says } = await open(ForgotPasswordPage);
    await fill('ann+error@trevik.example');
    press();
    await vi.waitFor(() => expect(showSystemError).toHaveBeenCalled());
    await says(undefined);
  });

  it('is replaced after a code by SMS', async () => {
    const { codeFor, globals, navigator, open } = await start();
    const request = await open(ForgotPasswordPage);
    await request.fill('+32470111111');
    request.press();
    await vi.waitFor(() => expect(navigator.forward).toHaveBeenLastCalledWith('/reset-password-code', { receiver: '+32470111111' }));
    expect(globals.currentUser()).toMatchObject({ userEmail: ANN }); // whoever has forgotten it may be somebody else
    expect(globals.currentUser().userMobileNo).toBeUndefined();

    await (await open(ResetPasswordCodePage, { receiver: '+32470111111' })).fill(codeFor('+32470111111'));
    await vi.waitFor(() => expect(navigator.forward).toHaveBeenLastCalledWith('/reset-password', { email: '+32470111111' }));

    const { fill, press, says } = await open(ResetPasswordPage, { email: '+32470111111' });
    await fill('Ann!Parcel7');
    press();
    await says('Choose a password without your name.');
    await fill('Parcel’2027');
    press();
    await vi.waitFor(() => expect(navigator.forward).toHaveBeenLastCalledWith('/login', { origin: 'forgotPage', email: '+32470111111' }));
    await TestBed.inject(SignInService).loginUser(ANN, "Parcel'2027"); // the phone's curly quote is saved as a plain one
  });

  it('signs out whoever else is in, once the code is right', async () => {
    const { codeFor, globals, navigator, open } = await start();
    const security = TestBed.inject(SecurityService);
    await TestBed.inject(SignInService).loginUser(ANN, 'Trevik-2026');
    globals.setUser({ userId: 'ann', userFirstName: 'Ann' });
    await security.loginUser();
    await TestBed.inject(OneTimeCodes).generateEmailActivationCode(LUKAS);
    const { fill, says } = await open(ResetPasswordCodePage, { receiver: LUKAS });
    await fill('111111');
    await says('common_invalidActivationCode');
    expect(security.userAlreadyLogin()).toBe(true);

    await fill(codeFor(LUKAS));
    await vi.waitFor(() => expect(navigator.forward).toHaveBeenLastCalledWith('/reset-password', { email: LUKAS }));
    expect([security.userAlreadyLogin(), globals.getUserFullName()]).toEqual([false, '']);
  });

  it('of who wants to delete the account changes the sign-in only with the new password', async () => {
    const { codeFor, navigator, open } = await start();
    await TestBed.inject(SignInService).loginUser(ANN, 'Trevik-2026');
    const security = TestBed.inject(SecurityService);
    const before = security.secureData().accessToken;
    const told = vi.fn();
    TestBed.inject(Events).subscribe(AppConstants.PAGE_DELETEACCOUNT_TOAST, told);

    await TestBed.inject(OneTimeCodes).generateEmailActivationCode(ANN);
    await (await open(ResetPasswordCodePage, { receiver: ANN, originDelete: true })).fill(codeFor(ANN));
    await vi.waitFor(() => expect(navigator.forward).toHaveBeenLastCalledWith('/reset-password', { email: ANN, originDelete: true }));
    expect(security.secureData().accessToken).toBe(before);

    const { fill, press } = await open(ResetPasswordPage, { email: ANN, originDelete: true });
    await fill('Parcel-2027');
    press();
    await vi.waitFor(() => expect(told).toHaveBeenCalledWith('deletePage'));
    expect(security.secureData().accessToken).not.toBe(before);
    expect(TestBed.inject(DeletionProof).forget()).toBe(false);
  });

  it('that has expired is replaced with the old one', async () => {
    const { navigator, open } = await start();
    const request = { passwordExpired: true, email: 'renew@trevik.example' };
    const mistyped = await open(ResetPasswordPage, { ...request, oldPassword: 'Trevik-2025' });
    await mistyped.fill('Parcel-2027');
    mistyped.press();
    await mistyped.says('editpassword_incorrectCurrentPassword');

    const { fill, press, says } = await open(ResetPasswordPage, { ...request, oldPassword: 'Trevik-2026' });
    await fill('Trevik-2026');
    press();
    await says('editpassword_passwordUsedPreviously');
    await fill('Parcel-2027');
    press();
    await vi.waitFor(() => expect(navigator.root).toHaveBeenCalledWith('/side-menu/dashboard', { newResetPage: 'expiredPassword' }));
  });
});

it("a new mobile number becomes the account's when its code was right and nobody else has it", async () => {
  const { codeFor, globals, navigator, open } = await start();
  await TestBed.inject(SignInService).loginUser(ANN, 'Trevik-2026');
  await TestBed.inject(OneTimeCodes).generateSMSActivationCode('+32470222333', 'BE');
  const closed = vi.fn();
  TestBed.inject(Events).subscribe('closeEditPhone', closed);

  const { fill } = await open(RegisterEtacPage, { newMobileNo: '+32470222333', internationalDailInNo: '+32' });
  await fill('12345a');
  await fill(codeFor('+32470222333'));

  await vi.waitFor(() => expect(closed).toHaveBeenCalled());
  expect(navigator.back).toHaveBeenCalledOnce();
  expect(globals.currentUser()).toMatchObject({ userMobileNo: '+32470222333', userInternationalDailInNo: '+32' });
});
