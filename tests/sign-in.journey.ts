import type { CDPSession, Page } from '@playwright/test';
import { findUser } from '../carrier/state/users.ts';
import { agree, expect, expectAccessible, FIRST_SYNC, signIn, test } from './app.ts';
import { keptValue } from './kept-values.ts';

const list = (phone: Page) => phone.getByText('4810026153');
async function signOut(phone: Page): Promise<void> {
  await phone.getByRole('button', { name: 'Menu' }).click();
  await phone.getByRole('button', { name: 'Sign out' }).click();
  await expect(phone).toHaveURL(/sync-data/);
  await expect(phone).toHaveURL(/side-menu/, FIRST_SYNC);
}

const tab = (phone: Page, name: string) => phone.getByRole('tab', { name }).click();

async function tryToSignIn(phone: Page, emailOrNumber: string, password = 'Trevik-2026'): Promise<void> {
  await phone.getByLabel('E-mail address or mobile number').fill(emailOrNumber);
  await phone.getByLabel('Password', { exact: true }).fill(password);
  await phone.locator('app-login').getByRole('button', { name: 'Sign in' }).click(); // the page before may still be going
}

test('whoever signs in stays signed in, until they sign out', async ({ carrier, setClock, start }) => {
  const phone = await start();
  await phone.getByRole('button', { name: 'Sign in' }).click();
  await tryToSignIn(phone, '+32470111111');
  await expect(list(phone)).toBeVisible();
  await setClock('2026-12-16T10:00+01:00'); // the token has expired, and the app renews it
  await phone.goto(`${carrier.url}/login`); // nothing for whoever is in
  await expect(list(phone)).toBeVisible();

  await signOut(phone);
  await tab(phone, 'To me');
  await expect(phone.getByRole('heading', { name: 'Know what is coming' })).toBeVisible();
});

test('a user leaves nothing to the next one who signs in', async ({ start }) => {
  const phone = await start({ user: 'ann@trevik.example' });
  await expect(list(phone)).toBeVisible();
  await signOut(phone);
  await signIn(phone, 'sofia@trevik.example');
  await expect(phone.getByText('Hello, Sofía Hernández')).toBeVisible();
  await tab(phone, 'To me');
  await expect(phone.getByRole('heading', { name: 'Nothing on its way to you' })).toBeVisible();
});

test('a guest comes to no page of an account, also not beside the menu of a wide screen', async ({ start }) => {
  const phone = await start({ at: '/side-menu/beside/delete-account' });
  await expect(phone).toHaveURL(/home-page-new/);
});

test('whoever is not let in learns why, and can try again', async ({ start }) => {
  const phone = await start({ at: '/login' });
  const refusals = [
    ['ann@', 'x', "Those sign-in details aren't right"],
    ['04', 'x', "Those sign-in details aren't right"],
    ['notadmitted@trevik.example', undefined, 'Not everyone in your country can open an account'],
    ['faraway@trevik.example', undefined, 'Not everyone in your country can open an account'],
    ['ann+drop@trevik.example', undefined, 'Please try again in a moment.'],
    ...Array<[string, string, string]>(4).fill(['ann@trevik.example', 'wrong', "Those sign-in details aren't right"]),
    ['ann@trevik.example', 'wrong', 'Too many tries'],
    ['ann@trevik.example', undefined, 'Please try again later.'],
  ] as const;
  for (const [name, password, reason] of refusals) {
    await tryToSignIn(phone, name, password);
    await expect(phone.getByRole('alertdialog')).toContainText(reason);
    await phone.getByRole('button', { name: 'OK' }).click();
    await expect(phone.getByRole('alertdialog')).toBeHidden();
  }

  await tryToSignIn(phone, 'renew@trevik.example');
  await phone.getByRole('button', { name: 'OK' }).click();
  await expect(phone.getByRole('heading', { name: 'Choose a new password' })).toBeVisible();
  await expectAccessible(phone);
});

test('who lives in Korea is in only with the consent that is asked for there', async ({ carrier, phone }) => {
  const page = phone.frameLocator('iframe');
  const jiwoo = findUser(carrier.state, 'jiwoo@trevik.example');
  await agree(phone);
  await phone.goto(`${carrier.url}/login`);
  await tryToSignIn(phone, 'jiwoo@trevik.example');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('button', { name: 'Cancel' })).toBeHidden();
  await phone.goto(carrier.url);
  await expect(phone.getByText('Hello, Jiwoo Kim')).toBeHidden();

  await phone.goto(`${carrier.url}/login`);
  await tryToSignIn(phone, 'jiwoo@trevik.example');
  const agreeButton = page.getByRole('button', { name: 'I agree and consent' });
  await page.getByLabel('Trevik may send me offers').check();
  await expect(agreeButton).toBeDisabled();
  await expectAccessible(phone);
  await page.getByLabel('I agree to everything').check();
  await page.getByLabel('Trevik may send me offers').uncheck();
  await agreeButton.click();
  await expect(phone.getByText('Hello, Jiwoo Kim')).toBeVisible();
  expect(jiwoo?.consent).toEqual({ privacyConsent: 'Y', marketingConsent: 'Y', advertisingConsent: 'N' });
});

test('a finger opens the app for who wants that, and another one doesn’t', async ({ carrier, context, phone }) => {
  const sensor = await addSensor(await context.newCDPSession(phone));
  await agree(phone);
  await signIn(phone);
  await expect(list(phone)).toBeVisible();
  await phone.goto(`${carrier.url}/assets/icon.svg`); // the app itself would write over it
  const settings = await keptValue<object>(phone, 'GENERAL_SETTINGS');
  await keptValue(phone, 'GENERAL_SETTINGS', { ...settings, isFingerprintRegistration: true }); // as after a registration
  await phone.goto(carrier.url);
  await phone.getByRole('button', { name: 'Sign in with a fingerprint' }).click();
  await expect.poll(() => keptValue(phone, 'FINGER_PRINT_DATA')).toBeDefined();

  for (let start = 1; start <= 2; start++) {
    await phone.goto(carrier.url);
    await expect(list(phone)).toBeVisible();
    expect(await sensor.uses()).toBe(start);
  }
  await sensor.refuse();
  await phone.goto(carrier.url);
  await expect(phone.getByRole('heading', { name: 'Sign in' })).toBeVisible();
});

test('an e-mail address is confirmed by the link in the e-mail when its owner signs in', async ({ carrier, start }) => {
  const phone = await start();
  await phone.goto(`${carrier.url}/?link=${encodeURIComponent(`${carrier.url}/verify/email/?tkn=nora&lang=en`)}`);
  await tryToSignIn(phone, 'unverified@trevik.example');
  await expect(phone.getByText('Your account is ready')).toBeVisible();
  await expect(phone.getByText('Hello, Nora Bakker')).toBeVisible();
});

/** A finger sensor that knows its owner, as far as a browser can tell. */
async function addSensor(browser: CDPSession) {
  await browser.send('WebAuthn.enable');
  const { authenticatorId } = await browser.send('WebAuthn.addVirtualAuthenticator', {
    options: {
      protocol: 'ctap2',
      transport: 'internal',
      hasUserVerification: true,
      isUserVerified: true,
      automaticPresenceSimulation: true,
    },
  });
  return {
    uses: async () => (await browser.send('WebAuthn.getCredentials', { authenticatorId })).credentials[0]?.signCount,
    refuse: () => browser.send('WebAuthn.setUserVerified', { authenticatorId, isUserVerified: false }),
  };
}
