import { expect, expectAccessible, test } from './app.ts';

test('a guest finds the nearest service point, and the one at which a parcel waits', async ({ start, context }) => {
  await context.setGeolocation({ latitude: 51.05, longitude: 3.72 });
  const phone = await start();
  const nearest = phone.locator('iframe:visible').contentFrame().getByRole('heading', { level: 2 }).first();

  await context.grantPermissions(['geolocation']);
  await phone.getByRole('tab', { name: 'Service points' }).click();
  await phone.getByRole('button', { name: /^Allow/ }).click();
  await expect(nearest).toHaveText('Trevik Point Ghent');
  await expect(phone.frameLocator('iframe').getByRole('button', { name: 'Trevik Point Ghent' })).toBeVisible();
  await expectAccessible(phone);

  await phone.getByRole('tab', { name: 'Home' }).click();
  await phone.locator('app-search-entry').getByRole('button').first().click();
  await phone.getByLabel('Waybill number', { exact: true }).fill('1000000008');
  await phone.getByLabel('Waybill number', { exact: true }).press('Enter');
  await phone
    .locator('app-tracking-details')
    .getByRole('button', { name: /service point/i })
    .click();
  const page = phone.locator('app-service-point-locator', { has: phone.getByRole('button', { name: 'Back' }) });
  await expect(page.frameLocator('iframe').getByRole('heading', { level: 2 }).first()).toHaveText('Trevik Point Antwerp');
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(phone).toHaveURL(/tracking-details/);
});
