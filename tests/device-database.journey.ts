import { expect, test, type Page } from '@playwright/test';
import { openDatabasePage } from './database-page.ts';

test('what was saved is there after a reload, and after the app dies in the middle of a save', async ({ context }) => {
  const first = await openDatabasePage(context);
  await first.evaluate(() => database.run('CREATE TABLE parcels (awb TEXT)'));
  await first.evaluate(() => database.batch([['INSERT INTO parcels VALUES (?)', ["O'Neill"]]]));
  await first.reload();
  expect(await parcels(first)).toEqual(["O'Neill"]);

  // More than SQLite keeps in memory, so that part of it has reached the file.
  const saved = first.evaluate(() =>
    database.batch([
      ['DELETE FROM parcels'],
      ...Array.from({ length: 3000 }, () => ['INSERT INTO parcels VALUES (?)', ['x'.repeat(20_000)]] as const),
    ]),
  );
  const outcome = saved.then(
    () => 'saved',
    () => 'died',
  );
  await first.waitForTimeout(400);
  await first.close();
  expect(await outcome).toBe('died');
  expect(await parcels(await openDatabasePage(context))).toEqual(["O'Neill"]);
});

test('a second tab says that the app is open elsewhere, and begins anew when the first one goes', async ({ context }) => {
  const first = await openDatabasePage(context);
  await first.evaluate(() => database.run('CREATE TABLE parcels (awb TEXT)'));

  const second = await openDatabasePage(context);
  expect(await second.evaluate(() => database.run('DELETE FROM parcels').catch((failure: { code: string }) => failure.code))).toBe(
    'in-use',
  );
  expect(await second.evaluate(() => database.availability())).toBe('in-use');

  await first.evaluate(() => database.run("INSERT INTO parcels VALUES ('1')"));
  const reload = second.waitForEvent('load');
  await first.close();
  await reload;
  await second.waitForFunction('globalThis.hasRun');
  expect(await parcels(second)).toEqual(['1']);
});

test('a tab in the background leaves the file to the one that is being reloaded', async ({ context }) => {
  const first = await openDatabasePage(context);
  await first.evaluate(() => database.open());
  const second = await openDatabasePage(context);
  await second.evaluate(() => Object.defineProperty(document, 'hidden', { value: true, configurable: true }));
  await second.evaluate(() => database.open().catch(() => undefined));

  await first.goto('about:blank');
  await second.waitForTimeout(500); // on a slow line the reload takes longer than the other tab needs
  await first.goBack();
  await first.waitForFunction('globalThis.hasRun');
  await first.evaluate(() => database.open());

  const reload = second.waitForEvent('load');
  await first.close();
  await second.evaluate(() => {
    Object.defineProperty(document, 'hidden', { value: false });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  await reload;
});

function parcels(page: Page): Promise<string[]> {
  return page.evaluate(async () => (await database.all('SELECT awb FROM parcels')).map((row) => row['awb'] as string));
}
