import type { Page } from '@playwright/test';
import { addInbound } from '../carrier/state/shipments.ts';
import { findUser } from '../carrier/state/users.ts';
import { expect, expectAccessible, signIn, test } from './app.ts';

const cards = (phone: Page) => phone.locator('app-shipment-card:visible');

async function showOnly(phone: Page, group: string): Promise<void> {
  await phone.getByRole('button', { name: 'Show shipments' }).click();
  await phone.getByRole('button', { name: group }).click();
}

test('people find, open and delete what comes to them', async ({ start }) => {
  const phone = await start();
  await phone.getByRole('tab', { name: 'To me' }).click();
  await expect(phone.getByText('Know what is coming')).toBeVisible();
  await expectAccessible(phone);
  await signIn(phone);
  await phone.getByRole('tab', { name: 'To me' }).click();

  await phone.getByRole('searchbox').fill('WIŚNIEWSKA');
  await expect(cards(phone)).toHaveCount(3);
  const unread = cards(phone).filter({ hasText: 'Unread' });
  await expect(unread).toHaveCount(1);
  await expectAccessible(phone);
  await unread.click();
  const details = phone.locator('app-tracking-details');
  await expect(details).toBeVisible();
  await phone.goBack();
  await expect(details).toHaveCount(0);
  await expect(cards(phone)).toHaveCount(3);
  await expect(unread).toHaveCount(0);

  await phone.getByRole('searchbox').fill('nobody');
  await expect(phone.getByText('Nothing found')).toBeVisible();
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'Clear' }).click();

  await showOnly(phone, 'Delivered 4');
  await expect(cards(phone)).toHaveCount(4);
  const carrierKnows = phone.waitForResponse(/markAsDelete/); // the list doesn't wait for it
  await cards(phone)
    .first()
    .getByRole('button', { name: /^Delete/ })
    .click();
  await expect(cards(phone)).toHaveCount(3);
  await carrierKnows;
  await phone.reload();
  await phone.getByRole('tab', { name: 'To me' }).click();
  await showOnly(phone, 'Delivered 3');
  await expect(cards(phone)).toHaveCount(3);
});

test('a long list goes on while somebody scrolls, each day under one heading', async ({ carrier, start }) => {
  const ann = findUser(carrier.state, 'ann@trevik.example');
  if (ann) addInbound(carrier.state, ann._id, 200);
  const phone = await start({ user: 'ann@trevik.example' });
  await phone.getByRole('tab', { name: 'To me' }).click();
  await expect(cards(phone).nth(3), 'the first day fills the screen').toBeInViewport();
  await cards(phone).first().hover();

  const headings = phone.locator('app-to-me h2');
  const closed = headings.filter({ hasText: 'Closed' });
  while (!(await closed.count())) await phone.mouse.wheel(0, 2000);
  const names = await headings.allTextContents();
  expect(new Set(names).size).toBe(names.length);
  expect(await cards(phone).count()).toBeLessThan(100);
});

test('what was sent is listed with what waits to be handed over', async ({ start }) => {
  const phone = await start({ user: 'ann@trevik.example' });
  await phone.getByRole('tab', { name: 'From me' }).click();

  await phone.getByRole('searchbox', { name: 'Number or receiver' }).fill('٧٣٥٠٠١٠٢'); // 73500102 on an Arabic keyboard
  await expect(cards(phone)).toHaveCount(1);
  await expect(cards(phone)).toContainText('The last day to drop it off has passed.');
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'Clear' }).click();
  await expect(cards(phone)).not.toHaveCount(1); // the filter names the groups that are listed as it opens
  await showOnly(phone, 'To be picked up 2');
  await expect(cards(phone)).toHaveCount(2);
  await cards(phone).filter({ hasText: 'no day set yet' }).click();
  await expect(phone).toHaveURL(/shipment-creation-dropoff/);
});

test.describe('with a mouse', () => {
  test.use({ isMobile: false, hasTouch: false });

  test('a click on the status opens the shipment, and the bin is beside it', async ({ start }) => {
    const phone = await start({ user: 'ann@trevik.example', at: '/side-menu/dashboard/to-me' });
    const card = cards(phone).filter({ hasText: 'Out for delivery' }).first();
    await card.hover();
    await expect(card.getByRole('button', { name: /^Delete/ })).toBeInViewport({ ratio: 0.9 });
    await card.locator('app-chip').click({ force: true }); // whatever lies above it gets the click
    await expect(phone).toHaveURL(/tracking-details/);
  });
});
