import { change } from '../carrier/state/changes.ts';
import { infoAlerts } from '../carrier/state/info-alerts.ts';
import { expect, expectAccessible, test } from './app.ts';

test('the menu leads to what the country offers, and nowhere else', async ({ carrier, start }) => {
  change(carrier.state, 'GB', 'Legal', 'N');
  const phone = await start({ country: 'GB' });
  await phone.getByRole('button', { name: 'Menu' }).click();
  const menu = phone.getByRole('navigation', { name: 'Menu' });
  await expect(menu.getByRole('button', { name: 'Get a quote' })).toBeVisible();
  await expect(menu.getByRole('button', { name: 'Legal' })).toBeHidden();
  await expect(menu.getByRole('button', { name: 'My bills' })).toBeHidden();
  await expectAccessible(phone);

  await menu.getByRole('button', { name: 'Track a shipment' }).click();
  await expect(phone).toHaveURL(/\/tracking$/);
  await phone.getByRole('button', { name: 'Back' }).click();
  await phone.getByRole('tab', { name: 'From me' }).click();
  await expect(phone.getByRole('heading', { name: 'From me' })).toBeVisible();
  await expectAccessible(phone);
});

test('a start tells what is new in the country, once; the header tells it again', async ({ carrier, start }) => {
  infoAlerts(carrier.state).set('GB', [{ message: 'Snow in <a href="/pages/legal/strike">Scotland</a>', seq: '1' }]);
  const phone = await start({ country: 'GB' });
  await expect(phone.getByText('Snow in Scotland')).toBeVisible();
  await phone.getByRole('button', { name: 'OK' }).click();
  await expect(phone.getByText('Snow in Scotland')).toBeHidden();

  await phone.getByRole('tab', { name: 'To me' }).click();
  await phone.getByRole('tab', { name: 'Home' }).click();
  await phone.getByRole('button', { name: 'Good to know' }).click();
  await expect(phone.getByText('Snow in Scotland')).toBeVisible();
});

test('without a network the tabs stay within reach', async ({ start }) => {
  const phone = await start();
  await phone.getByRole('tab', { name: 'To me' }).click();
  await phone.getByRole('button', { name: 'Menu' }).click();
  await phone.getByRole('button', { name: 'Legal' }).click();
  await expect(phone.locator('ion-tab-bar')).toBeHidden();
  await phone.context().setOffline(true);
  await expect(phone.getByText("You're offline.")).toBeVisible();

  await phone.getByRole('button', { name: 'Back' }).click();
  await phone.getByRole('tab', { name: 'Home' }).click({ timeout: 5_000 });
  await expect(phone).toHaveURL(/home-page-new$/);
  await expect(phone.getByText("You're offline.")).toBeVisible();
});

test('who moves to another country from the menu has its menu and its news at once', async ({ carrier, start }) => {
  change(carrier.state, 'IE', 'SchedulePickupGuest', 'N');
  infoAlerts(carrier.state).set('IE', [{ message: 'Strike in Cork', seq: '1' }]);
  const phone = await start({ country: 'GB' });
  await phone.getByRole('button', { name: 'Menu' }).click();
  await expect(phone.getByRole('button', { name: 'Book a pickup' })).toBeVisible();
  await phone.getByRole('button', { name: 'Country United Kingdom' }).click();
  await phone.getByRole('button', { name: 'Ireland' }).click();

  await expect(phone.getByText('Strike in Cork')).toBeVisible();
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'OK' }).click();
  await phone.getByRole('button', { name: 'Menu' }).click();
  await expect(phone.getByRole('button', { name: 'Country Ireland' })).toBeVisible();
  await expect(phone.getByRole('button', { name: 'Book a pickup' })).toBeHidden();
});

test('a tap on Home wins over the move to the expected shipments that is still loading', async ({ page, start }) => {
  const asked = Promise.withResolvers<void>();
  const tapped = Promise.withResolvers<void>();
  await page.route('**/*.js', async (route) => {
    const response = await route.fetch();
    if ((await response.text()).includes('app-to-me')) {
      asked.resolve();
      await tapped.promise;
    }
    await route.fulfill({ response });
  });
  const phone = await start({ user: 'ann@trevik.example' });
  await asked.promise;

  await phone.waitForTimeout(1500); // nobody has asked for that page, so the home page can be used however long it takes
  await phone.getByRole('tab', { name: 'Home' }).click();
  const loaded = phone.waitForResponse(async (response) => response.url().endsWith('.js') && (await response.text()).includes('app-to-me'));
  tapped.resolve();
  await loaded;

  await expectAccessible(phone);
  await expect(phone).toHaveURL(/home-page-new$/);
  await phone.unrouteAll({ behavior: 'ignoreErrors' });
});

test.describe('on a wide screen', () => {
  test.use({ viewport: { width: 1280, height: 900 } });

  test('the menu stays beside each page, and Back leads from page to page', async ({ start }) => {
    const phone = await start();
    const menu = phone.getByRole('navigation', { name: 'Menu' });
    const column = async () => (await phone.locator('.ion-page:not(.ion-page-hidden) > app-page-header').last().boundingBox())?.x;
    await menu.getByRole('button', { name: 'Get a quote' }).click();
    await expect(phone.getByRole('heading', { name: 'Get a quote' })).toBeFocused();
    const place = await column();

    await menu.getByRole('button', { name: 'Help and contact' }).click();
    await expect(phone.getByRole('heading', { name: 'Help and contact' })).toBeFocused();
    await expectAccessible(phone);
    expect(await column()).toBe(place);

    await phone.reload();
    await expect(phone.getByRole('heading', { name: 'Help and contact' })).toBeVisible();
    await menu.getByRole('button', { name: 'Get a quote' }).click();
    await expect(phone.getByRole('heading', { name: 'Get a quote' })).toBeFocused();
    await phone.goBack();
    await expect(phone.getByRole('heading', { name: 'Help and contact' })).toBeVisible();
  });
});
