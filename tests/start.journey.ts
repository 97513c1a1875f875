import { expect, test } from './app.ts';

test('the address shows the app, and an unbuilt screen says so', async ({ phone }) => {
  await expect(phone).toHaveURL(/\/splash$/);
  await expect(phone.getByText('“splash” is not built yet.')).toBeVisible();
});
