import { expect, expectAccessible, test } from './app.ts';

test('in the Emirates a shipment is made and paid in the web portal, which leads back to the app', async ({ start }) => {
  const phone = await start({ country: 'AE' });
  const portal = phone.frameLocator('iframe[title="Create a shipment"]');

  await phone.getByRole('button', { name: 'Create a shipment' }).first().click();
  await portal.getByRole('button', { name: 'Pay and ship' }).click();
  await phone.frameLocator('iframe[title="Payment"]').getByRole('button', { name: 'Pay' }).click();
  await expect(portal.getByRole('heading', { name: 'Your shipment is ready' })).toBeVisible();
  await expectAccessible(phone);

  const download = phone.waitForEvent('download');
  await portal.getByRole('button', { name: 'Print the label' }).click();
  expect((await download).suggestedFilename()).toMatch(/^Trevik.Express.*\.pdf$/);

  await portal.getByRole('link', { name: 'My shipments' }).click();
  await expect(phone.locator('iframe')).toHaveCount(0);
  await expect(phone).toHaveURL(/from-me/);
});
