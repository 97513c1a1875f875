import type { Page } from '@playwright/test';
import { change } from '../carrier/state/changes.ts';
import { expect, expectAccessible, signIn, test } from './app.ts';

const home = (phone: Page) => phone.locator('app-homenew');

test('a guest finds a parcel from the home page, by its number or the code on its label', async ({ start }) => {
  const phone = await start();
  await phone.getByRole('button', { name: 'Waybill number' }).click();
  await phone.getByLabel('Waybill number').fill('1000000006');
  await phone.keyboard.press('Enter');
  const details = phone.locator('app-tracking-details');
  await expect(details).toContainText('Out for delivery');
  await details.getByRole('button', { name: 'Back' }).click();
  await phone.locator('app-tracking').getByRole('button', { name: 'Back' }).click();

  await home(phone).getByRole('button', { name: 'Scan a code' }).click();
  const chooser = phone.waitForEvent('filechooser');
  await phone.getByRole('button', { name: 'Choose a picture instead' }).click();
  await (await chooser).setFiles('tests/pictures/piece-label.png');
  await expect(details.getByRole('heading', { name: '1000000002' })).toBeVisible();
});

test('the home page offers what the country does, and no more', async ({ carrier, start }) => {
  for (const code of ['RatesClickFlow', 'RatesWalkFlow', 'ShipmentDropOffGuest']) change(carrier.state, 'GB', code, 'N');
  change(carrier.state, 'GB', 'CFB', 'Y');
  const phone = await start({ country: 'GB' });
  const tiles = home(phone).locator('.tiles').getByRole('button');
  await expect(tiles).toHaveText(['Create a shipment', 'Book by phone']);
  await expectAccessible(phone);

  change(carrier.state, 'GB', 'ShipmentOnlineGuest', 'N');
  change(carrier.state, 'GB', 'CFB', 'N');
  await phone.goto(carrier.url);
  await expect(tiles).toHaveCount(0);
  await expect(home(phone).getByRole('button', { name: 'Sign up' })).toBeVisible();
});

test('a receiver has the next parcel come on another day, and sees the new one', async ({ start }) => {
  const phone = await start({ user: 'ann@trevik.example' });
  await expect(phone).toHaveTitle(/To me/); // the start leads there by itself
  await phone.getByText('4810026227').click();
  const delivery = phone.locator('app-delivery-card');
  await expect(delivery).toContainText('Today');
  await expectAccessible(phone);

  await phone.getByRole('button', { name: 'Change delivery' }).click();
  const site = phone.frameLocator('iframe');
  await expect(site.getByRole('heading', { name: 'Ann, your delivery' })).toBeVisible();
  await site.getByLabel('Deliver on').selectOption({ index: 0 });
  await site.getByRole('button', { name: 'Change delivery' }).click();
  await site.getByText('We come on').waitFor();
  await phone.getByRole('button', { name: 'Close' }).click();
  await expect(delivery).toContainText('Tomorrow');
});

test('whoever has not confirmed the e-mail address gets another e-mail, until there have been too many', async ({ start }) => {
  const phone = await start();
  await signIn(phone, 'unverified@trevik.example');
  await expect(home(phone)).toContainText('unverified@trevik.example');
  await expect(home(phone)).not.toContainText('Nora'); // somebody else may hold the phone by now
  await expectAccessible(phone);

  const again = home(phone).getByRole('button', { name: 'Send again' });
  const sent = () => phone.waitForResponse((response) => response.url().includes('newRegcreateUser'));
  for (let count = 0; count < 6; count++) await Promise.all([sent(), again.click()]);
  await phone.getByText('try again in 30 minutes').waitFor();
  await phone.getByRole('button', { name: 'OK' }).click();
  await expect(again).toBeHidden();
  await expect(home(phone).getByRole('button', { name: 'Change e-mail address' })).toBeVisible();
});
