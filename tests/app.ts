import { expect, test as base, type Page } from '@playwright/test';
import { createCarrier, type Carrier } from '../carrier/carrier.ts';
import { serveCarrier } from '../carrier/serve.ts';

export { expect } from '@playwright/test';

/** A journey has a carrier of its own, and a phone that was never used before. */
export const test = base.extend<{ carrier: Carrier & { url: string }; phone: Page }>({
  carrier: async ({}, use) => {
    const carrier = createCarrier({ app: process.env['APP'] }); // another build than dist/ while trying things out
    const { url, close } = await serveCarrier(carrier);
    await use({ ...carrier, url });
    close();
  },
  phone: async ({ page, carrier }, use) => {
    await page.goto(carrier.url);
    await use(page);
  },
});

/** The first sync fetches everything; on a busy machine that takes its time. */
const FIRST_SYNC = { timeout: 30_000 };

/** The first start of a new user: accepts the terms and comes to the home page. */
export async function agree(phone: Page): Promise<void> {
  const button = phone.getByRole('button', { name: 'Agree and continue' });
  await button.waitFor();
  for (const box of await phone.getByRole('checkbox').all()) await box.check();
  await button.click();
  await expect(phone).toHaveURL(/\/side-menu/, FIRST_SYNC);
}

/** Signs in whoever the carrier knows, and waits for the home page. */
export async function signIn(phone: Page, email = 'ann@trevik.example'): Promise<void> {
  await phone.goto(new URL('/login', phone.url()).href);
  await phone.getByLabel('E-mail address or mobile number').fill(email);
  await phone.getByLabel('Password', { exact: true }).fill('Trevik-2026');
  await phone.getByRole('button', { name: 'Sign in' }).click();
  await expect(phone).toHaveURL(/\/side-menu/, FIRST_SYNC);
}
