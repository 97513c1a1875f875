import { expect, expectAccessible, test } from './app.ts';

test('a guest mends an origin that does not match, and reads the notices of a destination under sanctions', async ({ start }) => {
  const phone = await start();
  const field = (name: string) => phone.getByRole('combobox', { name });
  const save = () => phone.getByRole('button', { name: 'Save and continue' }).click();
  await phone.getByRole('button', { name: 'Get a quote' }).click();
  await phone.getByRole('radio', { name: 'Packages' }).check();

  await field('Postcode').fill('1000');
  await field('City').fill('Ghent');
  await save();
  await expect(phone.getByText("The postcode and city don't match.")).toBeVisible();
  await field('City').fill('Bru');
  await expect(phone.getByRole('option')).toHaveText(['Brussels 1000', 'Bruges 8000']);
  await expectAccessible(phone);
  await phone.getByRole('option', { name: 'Bruges' }).tap();
  await expect(field('Postcode')).toHaveValue('8000');
  await save();

  await expect(phone.getByRole('heading', { name: 'To', exact: true })).toBeVisible();
  await field('Country').fill('ira');
  await expect(phone.getByRole('option').first()).toHaveText('Iran');
  await phone.keyboard.press('ArrowDown');
  await phone.keyboard.press('Enter');
  await expect(phone.getByText('Iran is under United Nations sanctions.')).toBeVisible();
  await expect(phone.getByRole('link', { name: 'What counts as a document?' })).toBeVisible();
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'OK' }).click();
  await expect(phone.locator('app-lanealert-popover')).toHaveCount(0);

  await field('Postcode').fill('11369-12345');
  await phone.getByRole('option', { name: 'Tehran' }).tap();
  await save();
  await expect(phone.locator('ion-modal')).toHaveCount(0);
  await expect(phone.getByText('Bruges')).toBeVisible();
  await expect(phone.getByText('Tehran')).toBeVisible();
});
