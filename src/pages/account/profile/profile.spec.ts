/*
 * Drives the four edit pages as a user would: open a page, type into fields found by their label
 * keys, send. The results are read from the simulated carrier's state, the user held on the phone,
 * the requests that were sent and the mocked navigation. annsSettings sets up a signed-in Ann anew
 * for each case, and its options can make a named backend operation fail. The order matters within
 * a case, because the pages read part of their state once, when they are opened.
 */
import { TestBed } from '@angular/core/testing';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { waitForConfirmation } from '@app/testing/registration';
import { annsSettings } from '@app/testing/settings';
import { findUser, hasPassword } from '../../../../carrier/state/users';
import { EditEmailPage } from './edit-email.page';
import { EditMobilenoPage } from './edit-mobileno.page';
import { EditNamePage } from './edit-name.page';
import { EditPasswordPage } from './edit-password.page';

/**
 * Ann's password at the start. The refused changes below check that she still has it.
 */
const PASSWORD = 'Trevik-2026';

describe('a new name', () => {
  it('is sent only when it is valid and differs, and is then stored and confirmed', async () => {
    const { ann, callback, globals, open, sent } = await annsSettings();
    const page = await open(EditNamePage);
    // Nothing has been typed yet, so this send has to stop at the unchanged names. The empty list
    // of requests further down covers it as well as the emoji.
    await page.send();
    await page.type('common_lastNamePH', '🙂');
    await page.send();
    await page.shows('field_errormessage_unsupportedChar');
    expect(sent('changeName')).toEqual([]);

    await page.type('common_lastNamePH', 'Müller');
    await page.send();
    // The first name was not edited but goes along in the request, so it has to come through
    // unharmed. The last name is checked at the carrier and on the phone.
    expect([ann.firstNm, ann.lastNm, globals.currentUser().userLastName]).toEqual(['Ann', 'Müller', 'Müller']);
    // Counts over the whole case: the two sends that were stopped must not have confirmed
    // anything.
    expect(callback).toHaveBeenCalledOnce();
  });

  it('changes nothing on the phone when the backend has not taken it', async () => {
    const { alert, callback, globals, open } = await annsSettings({ faults: { 'registration/changeName': 'outage' } });
    const page = await open(EditNamePage);
    await page.type('common_lastNamePH', 'Müller');
    await page.send();
    expect(alert).toHaveBeenCalledOnce();
    // Peeters is the name from before. The phone must not run ahead of a backend that failed.
    expect(globals.currentUser().userLastName).toBe('Peeters');
    expect(callback).not.toHaveBeenCalled();
  });
});

describe('a new password', () => {
  // Fills in both passwords, sends once and hands back the settings along with the page, so that a
  // case can look at the carrier, the callback and the screen.
  async function change(oldPassword: string, newPassword: string, options?: Parameters<typeof annsSettings>[0]) {
    const settings = await annsSettings(options);
    const page = await settings.open(EditPasswordPage);
    await page.type('editpassword_labelCurrentPassword', oldPassword);
    await page.type('editpassword_labelNewPassword', newPassword);
    await page.send();
    return { ...settings, page };
  }

  // The first row is caught by the form's comparison of the two fields. The last one expects a
  // full sentence instead of a label key, because a refusal may carry the backend's own words.
  it.each([
    [PASSWORD, PASSWORD, 'editpassword_sameOldNewPassword'],
    [PASSWORD, 'parcel', 'password_weakPwd'],
    [PASSWORD, 'Parcél-2027', 'password_leaveOut'],
    ['Wrong-2026', 'Parcel-2027', 'editpassword_incorrectCurrentPassword'],
    [PASSWORD, 'Ann-2027-x', 'Choose a password without your name.'],
  ])('from %s to %s is refused with "%s"', async (oldPassword, newPassword, message) => {
    const { ann, callback, page } = await change(oldPassword, newPassword);
    await page.shows(message);
    // Whatever the reason for the refusal, the old password must still work.
    expect(hasPassword(ann, PASSWORD)).toBe(true);
    expect(callback).not.toHaveBeenCalled();
  });

  it.each([undefined, 'declined'] as const)('is confirmed once the backend has it, whatever the reply says: %s', async (fault) => {
    // Without a fault this is undefined and the backend answers normally. With declined the reply
    // refuses although the password has been changed, as the next check of the carrier shows.
    const faults = fault && { 'registration/changePasswordUsingOldPassNew': fault };
    const { ann, callback } = await change(PASSWORD, 'Parcel-2027', { faults });
    expect(hasPassword(ann, 'Parcel-2027')).toBe(true);
    expect(callback).toHaveBeenCalledOnce();
  });

  it("doesn't blame the current password for a fault of the backend", async () => {
    const { alert, page } = await change(PASSWORD, 'Parcel-2027', { faults: { 'registration/changePasswordUsingOldPassNew': 'outage' } });
    // An outage belongs to neither field, so it has to end in the alert and not as a message at
    // the current password.
    expect(alert).toHaveBeenCalledOnce();
    expect(page.screen.textContent).not.toContain('editpassword_incorrectCurrentPassword');
  });
});

describe('a new mobile number', () => {
  const NUMBER = 'editmobile_newMobNumber';

  // 4701 is below the five characters the form wants. 470111111 and 0470111111 both lead to Ann's
  // own number, which shows that the leading zero makes no difference. 12345 is long enough for
  // the form and fails on its format later. The last row ends in a block, not in a refusal of the
  // number.
  it.each([
    ['4701', 'register_invalidphone'],
    ['470111111', 'editmobile_sameNumberError'],
    ['0470111111', 'editmobile_sameNumberError'],
    ['12345', 'register_invalidphone_format'],
    ['470999888', 'updateMobile_alreadyExist'],
    ['470120403', 'common_mobileBlocked'],
  ])('%s is refused with "%s"', async (number, message) => {
    const { carrier, navigator, open } = await annsSettings();
    // Has to match what the page builds from 470999888 and the dialling code +32, or the search
    // for another account would find nothing.
    findUser(carrier.state, 'lukas@trevik.example')!.mobilePhoneNo = '+32470999888';
    const page = await open(EditMobilenoPage);
    await page.type(NUMBER, number);
    await page.send();
    await page.shows(message);
    expect(navigator.forward).not.toHaveBeenCalled();
  });

  it('is put behind the dialling code, without its first zero, where the backend checks no formats', async () => {
    const { navigator, open, sent } = await annsSettings();
    // With no features stored the format check is off, so formatMobileNo has no answer and the
    // page falls back on the number it built itself.
    await TestBed.inject(FeatureDao).saveOrUpdate([]);
    const page = await open(EditMobilenoPage);
    await page.type(NUMBER, '0470555666');
    await page.send();
    expect(sent('validateUserMobileNumber')).toEqual([]);
    // One zero is dropped from 0470555666 and +32 is put in front. The dialling code also travels
    // separately.
    expect(navigator.forward).toHaveBeenCalledWith('/register-etac', { newMobileNo: '+32470555666', internationalDailInNo: '+32' });
  });

  it('leads to the code only after a captcha is solved', async () => {
    const { navigator, open, overlays } = await annsSettings();
    // The first captcha is closed unsolved and the second one solved, in the order of the two
    // sends.
    overlays.popover.mockResolvedValueOnce({ isClosed: true }).mockResolvedValueOnce(true);
    const page = await open(EditMobilenoPage);
    await page.type(NUMBER, '470120412');
    await page.send();
    expect(navigator.forward).not.toHaveBeenCalled();
    // The same number is sent again without reopening the page: leaving a captcha must not count
    // as a block.
    await page.send();
    expect(navigator.forward).toHaveBeenCalledOnce();
  });
});

describe('a new e-mail address', () => {
  const ADDRESS = 'common_labelEnterNewEmail';

  it.each([
    ['ann', 'editemail_invalidEmailError'],
    ['Ann@Trevik.example', 'editemail_sameEmailError'],
    ['lukas@trevik.example', 'updateEmail_alreadyExist'],
    ['ann0429@trevik.example', 'common_maxAttempts'],
  ])('%s is refused with "%s"', async (address, message) => {
    const { open, overlays } = await annsSettings();
    const page = await open(EditEmailPage);
    await page.type(ADDRESS, address);
    await page.send();
    await page.shows(message);
    // The code page is opened through overlays.page, so no call means that the user stayed here.
    expect(overlays.page).not.toHaveBeenCalled();
  });

  it('leads to the code in lower case, after a captcha where one is wanted', async () => {
    const { open, overlays } = await annsSettings();
    overlays.popover.mockResolvedValue(true);
    const page = await open(EditEmailPage);
    await page.type(ADDRESS, 'Ann-0412@Trevik.example');
    await page.send();
    // One prompt is enough: after the solved captcha the page goes straight on to the code.
    expect(overlays.popover).toHaveBeenCalledOnce();
    expect(overlays.page).toHaveBeenCalledWith('register-email', { newEmail: 'ann-0412@trevik.example' });
  });

  it('replaces an unconfirmed one without a code', async () => {
    const { carrier, globals, open } = await annsSettings();
    const nora = findUser(carrier.state, 'unverified@trevik.example')!;
    // Must be set before the page is opened, because the page decides just once whether it serves
    // a guest.
    globals.isGuest.set(true);
    // Opens the registration that the page reads the old address from and writes the new one to.
    const registration = waitForConfirmation(nora, PASSWORD);
    const page = await open(EditEmailPage);
    await page.type(ADDRESS, 'nora@trevik.example');
    await page.send();
    // The carrier and the open registration have to agree, or the confirmation would go on with
    // the old address.
    expect([nora.email, registration.current()?.email]).toEqual(['nora@trevik.example', 'nora@trevik.example']);
    // The signed-in user's own address isn't touched by a correction of the registration.
    expect(globals.currentUser().userEmail).toBe('ann@trevik.example');
  });

  it('keeps the sign-in by fingerprint switched on', async () => {
    const { globals } = await annsSettings();
    const fingerPrints = TestBed.inject(FingerPrintService);
    await fingerPrints.setUserFingerPrint(true);
    // No page is involved: the address is changed directly on the user, as a stand-alone test that
    // the fingerprint setting survives it.
    globals.setUser({ userEmail: 'ann@elsewhere.example' });
    expect((await fingerPrints.getUsersFingerPrint()).available).toBe(true);
  });
});
