import type { Page } from '@playwright/test';
import type { Carrier } from '../carrier/carrier.ts';
import { oneTimeCodes } from '../carrier/state/one-time-codes.ts';
import { expect, expectAccessible, test, type Start } from './app.ts';

const ANN = 'ann@trevik.example';
/** As a password manager may make it. */
const LONG_PASSWORD = 'Parcels-2027-that-nobody-could-ever-guess-or-type';

const codeFor = (carrier: Carrier, receiver: string) => oneTimeCodes(carrier.state).get(receiver)?.text ?? '';

/** Of the page that comes in, while another one goes. */
const identifier = (phone: Page) => phone.getByRole('textbox', { name: 'E-mail address or mobile number' }).last();

/** Somebody tries to sign in with another address, has forgotten the password too, and asks for a code. */
async function askForCode(start: Start, emailOrNumber: string): Promise<Page> {
  const phone = await start({ at: '/login' });
  await expectAccessible(phone);
  await identifier(phone).fill('lukas@trevik.example');
  await phone.getByLabel('Password', { exact: true }).focus();
  await phone.getByRole('button', { name: 'Forgotten your password?' }).click();
  await expect(phone.getByRole('heading', { name: 'Reset password' })).toBeVisible();
  await identifier(phone).fill(emailOrNumber);
  await phone.getByRole('button', { name: 'Next' }).click();
  return phone;
}

/** As the phone does it, or somebody who pastes. */
const enter = (phone: Page, code: string) => phone.getByLabel('Digit 1 of 6').fill(code);

test('whoever has forgotten the password sets a new one after a code, and signs in with it', async ({ start, carrier }) => {
  const phone = await askForCode(start, ' Ann@Trevik.example ');
  await expect(phone.getByText('a******n@trevik.example')).toBeVisible();
  await expectAccessible(phone);
  const code = codeFor(carrier, ANN);
  await enter(phone, code);

  const password = phone.getByRole('textbox', { name: 'Password', exact: true });
  await expect(password).toBeVisible();
  await phone.goBack();
  await expect(password).toHaveCount(0);
  await expect(phone.getByLabel('Digit 1 of 6')).toHaveValue('');
  await enter(phone, code); // it has proved who it is, and still does
  await password.fill('Trevik-2026');
  await phone.getByRole('button', { name: 'Save' }).click();
  await expect(phone.getByText("You've had this password before.")).toBeVisible();
  await expectAccessible(phone);
  await password.fill(LONG_PASSWORD);
  await phone.getByRole('button', { name: 'Save' }).click();

  await expect(phone.getByText('Your new password is saved.')).toBeVisible();
  await expect(identifier(phone)).toHaveValue(ANN);
  await expect(password).toHaveCount(1);
  await password.fill(LONG_PASSWORD);
  await phone.getByRole('button', { name: 'Sign in' }).click();
  await expect(phone).toHaveURL(/\/side-menu/, { timeout: 30_000 });
});

test('a wrong, an expired or an often mistyped code is explained, and another one leads on', async ({ start, carrier }) => {
  const phone = await askForCode(start, 'nobody@trevik.example');
  await expect(phone.getByText("We can't find an account with this e-mail address.")).toBeVisible();
  await expectAccessible(phone);
  await identifier(phone).fill(ANN);
  await phone.getByRole('button', { name: 'Next' }).click();

  await enter(phone, '000410');
  await expect(phone.getByText('This code has expired.')).toBeVisible();
  await phone.getByRole('button', { name: 'Send a new one' }).click();
  await expect(phone.getByText('A new code is in your inbox.')).toBeVisible();

  for (const wrong of ['111111', '222222']) {
    await enter(phone, wrong);
    await expect(phone.getByText("That isn't the code we sent.")).toBeVisible();
    await expect(phone.getByLabel('Digit 1 of 6')).toBeFocused();
    await expect(phone.getByLabel('Digit 6 of 6')).toHaveValue('');
  }
  await enter(phone, '333333');
  await expect(phone.getByText('Too many tries. Please try again later.')).toBeVisible();
  await phone.getByRole('button', { name: 'Send a new one' }).click();
  await expect(phone.getByText('A new code is in your inbox.')).toBeVisible();

  await phone.getByLabel('Digit 1 of 6').focus();
  await phone.keyboard.type(codeFor(carrier, ANN), { delay: 20 });
  await expect(phone.getByRole('heading', { name: 'Choose a new password' })).toBeVisible();
});
