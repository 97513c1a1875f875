import type { Page } from '@playwright/test';
import { change } from '../carrier/state/changes.ts';
import { expect, expectAccessible, test } from './app.ts';

async function moveTo(phone: Page, country: string): Promise<void> {
  await phone.getByRole('button', { name: /^Country/ }).click();
  await phone.getByRole('button', { name: country }).click();
  await expect(phone.getByRole('button', { name: `Country ${country}` })).toBeVisible();
}

test('whoever moves to another country on the first page is asked to accept the terms of that country', async ({ phone }) => {
  const [terms, privacy] = [phone.getByRole('checkbox').first(), phone.getByRole('checkbox').last()];
  await terms.check();
  await privacy.check();

  await phone.getByRole('button', { name: /^Country/ }).click();
  await phone.getByRole('searchbox').fill('belg');
  await expectAccessible(phone);
  await phone.getByRole('searchbox').press('ArrowDown'); // the country of now
  await phone.keyboard.press('ArrowDown');
  await phone.keyboard.press('Enter');

  await expect(phone.getByRole('button', { name: 'Country Belgium' })).toBeVisible();
  await expect(terms).not.toBeChecked();
  await expect(privacy).not.toBeChecked();
  await expect(phone.getByRole('button', { name: 'Agree and continue' })).toBeDisabled();

  await phone.getByRole('link', { name: 'terms of use' }).dblclick(); // one page opens, not two
  await expect(phone.frameLocator('iframe').getByText("Trevik's app in Belgium")).toBeVisible();
});

test('where a country has no terms to accept, the privacy notice is enough', async ({ carrier, phone }) => {
  change(carrier.state, 'DE', 'hide_termsNcondition', 'Y');
  await expect(phone.getByRole('link', { name: 'terms of use' })).toBeVisible();
  await moveTo(phone, 'Germany');

  await expect(phone.getByRole('link', { name: 'terms of use' })).toBeHidden();
  await phone.getByRole('checkbox').check();
  await expect(phone.getByRole('button', { name: 'Agree and continue' })).toBeEnabled();
});

test('a language is picked among those of the country, and its labels follow', async ({ phone, page }) => {
  await page.route('**/static/languages/fr*.json*', (route) => route.fulfill({ json: { terms_user: 'Bienvenue chez Trevik' } }));
  await moveTo(phone, 'Belgium');

  await phone.getByRole('button', { name: /^Language/ }).click();
  await phone.getByRole('button', { name: 'Français', exact: true }).click();

  await expect(phone.getByRole('heading', { name: 'Bienvenue chez Trevik' })).toBeVisible();
  await expect(phone.getByRole('button', { name: 'Language Français' })).toBeVisible();
  await expect(phone.getByRole('button', { name: 'Country Belgique' })).toBeVisible();

  await phone.getByRole('button', { name: /^Language/ }).click();
  await phone.getByRole('button', { name: 'Nederlands' }).click();
  await expect(phone.getByText("Nederlands isn't available right now, so the app speaks English.")).toBeVisible();
});
