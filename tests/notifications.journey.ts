import { findUser } from '../carrier/state/users.ts';
import { expect, expectAccessible, test } from './app.ts';

test('the bell leads to the news, and to an invoice in the billing portal', async ({ start, carrier, page }) => {
  const ann = findUser(carrier.state, 'ann@trevik.example');
  if (ann) ann.settings.notifyPromotion = 'Y';
  // The last thing that the start asks for. Until then a list that is on its way can undo a read mark.
  const synced = page.waitForResponse((response) => response.url().includes('dataSyncConfig') && page.url().includes('/side-menu'));
  const phone = await start({ user: 'ann@trevik.example' });
  await synced;
  await phone.getByRole('button', { name: 'Notifications' }).click();
  await expect(phone.getByRole('button', { name: /^Unread.*waybill/ }).first()).toBeVisible();
  await expectAccessible(phone);

  await phone.getByRole('radio', { name: 'Offers 2' }).check();
  await phone.getByRole('button', { name: /^Unread.*10% off/ }).click();
  await expect(phone.getByRole('button', { name: 'Use this offer' })).toBeVisible();
  await expectAccessible(phone);
  await phone.goBack();
  await expect(phone.locator('ion-modal')).toHaveCount(0);
  await expect(phone.getByRole('radio', { name: 'Offers 1' })).toBeChecked();
  await phone.getByRole('button', { name: 'Delete: Your first pickup is free' }).press('Enter');
  await expect(phone.getByRole('radio', { name: 'Offers', exact: true })).toBeChecked();

  await phone.getByRole('radio', { name: 'Bills 3' }).check();
  await phone.getByRole('button', { name: /^Unread.*INV202612/ }).click();
  const portal = phone.locator('app-browser-frame');
  await expect(portal.frameLocator('iframe').getByText('Signed in as Ann Peeters')).toBeVisible();
  await expect(portal.frameLocator('iframe').getByText('Invoice INV202612')).toBeVisible({ timeout: 15_000 });
  await portal.getByRole('button', { name: 'Close' }).click();
  await portal.getByRole('button', { name: 'Leave' }).click();
  await expect(phone.getByRole('radio', { name: 'Bills 2' })).toBeChecked();
});

test('who is unknown to the billing portal signs in with an account of the portal', async ({ start }) => {
  const phone = await start({ user: 'lukas@trevik.example' });
  await phone.getByRole('button', { name: 'Menu' }).click();
  await phone.getByRole('button', { name: 'My bills' }).click();
  await expect(phone.getByText('Your Invora password may have changed')).toBeVisible();
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'OK' }).click();

  await phone.getByLabel('E-mail address').fill('ann@trevik.example');
  await phone.getByRole('textbox', { name: 'Password' }).fill('Trevik-2026');
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'Sign in', exact: true }).click();
  await expect(phone.frameLocator('app-browser-frame iframe').getByText('Signed in as Ann Peeters')).toBeVisible();
  await expect(phone).toHaveURL(/side-menu/);
});
