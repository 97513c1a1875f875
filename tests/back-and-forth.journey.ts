import type { Locator, Page } from '@playwright/test';
import { orders } from '../carrier/state/orders.ts';
import { addressForm, enterAddress } from './address-form.ts';
import { expect, test } from './app.ts';
import { enterGoods } from './goods.ts';
import * as Ship from './shipping.ts';

const step = (phone: Page, name: string): Locator => phone.locator(`app-shipment-creation-${name}`);
test.use({ actionTimeout: 12000 });
const say = async (phone, n) => {
  await phone.waitForTimeout(800);
  console.log(
    '=====',
    n,
    phone.url(),
    '\n',
    await phone.locator('ion-router-outlet > .ion-page:not(.ion-page-hidden)').last().ariaSnapshot(),
  );
};

test('Ann changes everything from the review, goes back to the start and on again, and the carrier gets what she last saw', async ({
  start,
  carrier,
}) => {
  test.setTimeout(180_000);
  const phone = await Ship.atTheInvoice(start);
  await phone.getByRole('radio', { name: 'Create an invoice' }).check();
  await enterGoods(phone, [{ quantity: '4', value: '30', weight: '0,4' }]);
  await say(phone, 'invoice');
  await Ship.goOn(phone, /print-additional-mrn/);
  await say(phone, 'mrn');
  await Ship.goOn(phone, /pickupdropoff/);
  await phone.getByRole('radio', { name: /^Yes/ }).check();
  await phone.getByRole('button', { name: 'Pickup location' }).click();
  await phone.getByRole('button', { name: 'Reception' }).click();
  await say(phone, 'pickup');
  await Ship.goOn(phone, /reviewshipment/);
  await say(phone, 'review');
  await phone.getByRole('button', { name: 'Edit: Shipment details' }).click();
  await say(phone, 'details');
  await Ship.toShippingOptions(phone);
  await say(phone, 'products');
  await phone.getByRole('radio', { name: /Trevik Express\sEUR/ }).check();
  await Ship.goOn(phone, /shipment-addon/);
  await say(phone, 'addons');
});
