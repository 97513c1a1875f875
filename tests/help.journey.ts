import type { Locator, Page } from '@playwright/test';
import { expect, expectAccessible, signIn, test } from './app.ts';

async function openFromMenu(phone: Page, name: string): Promise<void> {
  await phone.getByRole('button', { name: 'Menu' }).click();
  await phone.getByRole('navigation', { name: 'Menu' }).getByRole('button', { name }).click();
}

test('Ann chats from the home page, for a moment without network, and ends the chat by leaving', async ({ start, carrier, context }) => {
  const phone = await start({ user: 'ann@trevik.example' });
  await expect(phone).toHaveTitle(/To me/);
  await phone.getByRole('tab', { name: 'Home' }).click();
  await phone.getByRole('button', { name: 'Chat with us (Online)' }).click();
  const chat = phone.frameLocator('app-chat iframe');
  await expect(chat.getByRole('log')).toContainText('Hello Ann');
  await expect(phone.locator('app-chat app-loading')).toBeHidden();
  await chat.getByLabel('Your message').fill('Where is my parcel?');
  await context.setOffline(true);
  await expect(phone.getByText('The chat goes on')).toBeVisible();
  await context.setOffline(false);
  await expect(phone.getByText('The chat goes on')).toBeHidden();
  await chat.getByRole('button', { name: 'Send' }).click();
  await expect(chat.getByRole('log')).toContainText('What is the waybill number?');
  await expectAccessible(phone);

  await phone.locator('app-chat').getByRole('button', { name: 'Back' }).click();
  await phone.getByRole('button', { name: 'Leave' }).click();
  await expect.poll(() => carrier.log).toContain('A chat was ended');
  await expect(phone.locator('app-chat')).toHaveCount(0, { timeout: 15_000 });
});

test('whoever signs in to an account of another country can chat at once', async ({ start }) => {
  const phone = await start({ country: 'GB' });
  await signIn(phone, 'ann@trevik.example');
  await phone.getByRole('tab', { name: 'Home' }).click();
  await expect(phone.locator('app-homenew').getByRole('button', { name: 'Chat with us' })).toBeVisible();
});

test('the chat button can be dragged aside, but not over the header or the button below', async ({ start }) => {
  const phone = await start({ at: '/getaquote' });
  const bubble = phone.getByRole('button', { name: 'Chat with us' });
  const edgesOf = (part: Locator) => part.evaluate((element) => element.getBoundingClientRect().toJSON() as DOMRect);
  const dragTo = async (x: number, y: number) => {
    await bubble.hover();
    await phone.mouse.down();
    await phone.mouse.move(x, y, { steps: 3 });
    await phone.mouse.up();
    return edgesOf(bubble);
  };

  // The first sync makes the button anew, maybe in the middle of a drag.
  await expect(async () => {
    const atTheTop = await dragTo(20, 20);
    expect(atTheTop.left).toBeLessThan(20);
    expect(atTheTop.top).toBeGreaterThanOrEqual((await edgesOf(phone.getByRole('button', { name: 'Back' }))).bottom);
    expect((await dragTo(200, 830)).bottom).toBeLessThanOrEqual((await edgesOf(phone.getByRole('button', { name: 'See prices' }))).top);
  }).toPass({ timeout: 20_000 });
  await expect(phone.locator('app-chat, ion-alert')).toHaveCount(0);
});

test('on a Sunday a guest learns when technical support chats, and reads the privacy notice', async ({ start, setClock }) => {
  await setClock('2026-12-20T11:00+01:00');
  const phone = await start();
  await openFromMenu(phone, 'Help and contact');
  const technical = phone.locator('app-contact-card', { hasText: 'Technical support' });
  await expect(phone.locator('app-contactus').getByRole('button', { name: 'Chat with us Online' })).toBeVisible();
  await expectAccessible(phone);
  await technical.getByRole('button', { name: 'Chat with us Offline' }).click();
  await expect(phone.getByRole('alertdialog')).toContainText('Saturday 09:00-13:00');
  await expect(phone.getByRole('link', { name: '+32 000 000 200' })).toHaveAttribute('href', 'tel:+32000000200');
  await phone.getByRole('button', { name: 'OK', exact: true }).click();
  await phone.locator('app-contactus').getByRole('button', { name: 'Back' }).click();

  await openFromMenu(phone, 'Legal');
  await expect(phone.getByRole('button', { name: 'Privacy notice' })).toBeVisible();
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'Privacy notice' }).click();
  await expect(phone.frameLocator('app-browser-frame iframe').getByRole('heading', { name: 'Privacy notice' })).toBeVisible();
});
