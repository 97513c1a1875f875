import { expect, type Page } from '@playwright/test';

const BOOKS = { description: 'Printed books', quantity: '2', weight: '1', value: '25', origin: 'Belgium' };

export type Goods = Partial<typeof BOOKS>;

/** Fills the open drawer of an invoice's items with one line for each of the goods, and closes it with "Continue". */
export async function enterGoods(phone: Page, goods: Goods[] = [BOOKS]): Promise<void> {
  const drawer = phone.getByRole('dialog', { name: 'Items in your shipment' });
  for (const [index, given] of goods.entries()) {
    if (index) await phone.getByRole('button', { name: 'Add another item' }).click();
    const { description, quantity, weight, value, origin } = { ...BOOKS, ...given };
    const line = phone.getByRole('group', { name: `Item ${index + 1}`, exact: true });
    await line.getByLabel('Item description').fill(description);
    await line.getByLabel('Quantity').fill(quantity);
    await line.getByLabel('Weight per item').fill(weight);
    await line.getByLabel('Value per item').fill(value);
    await line.getByRole('combobox').fill(origin);
    await line.getByRole('option', { name: origin, exact: true }).click();
  }
  await phone.locator('ion-modal').getByRole('button', { name: 'Continue' }).click();
  await expect(drawer).toBeHidden();
}
