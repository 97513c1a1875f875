import type { Page } from '@playwright/test';
import type { Carrier } from '../carrier/carrier.ts';
import { oneTimeCodes } from '../carrier/state/one-time-codes.ts';
import { orders } from '../carrier/state/orders.ts';
import { sessions } from '../carrier/state/sessions.ts';
import { IN_BERLIN, IN_BRUSSELS } from './address-form.ts';
import { expect, expectAccessible, test } from './app.ts';
import * as Ship from './shipping.ts';

const GUESTS_NUMBER = '+32470123456';

async function toThePaymentPage(phone: Page, carrier: Carrier): Promise<void> {
  await Ship.beginShipment(phone, 'online', 'Packages');
  await Ship.enterSender(phone, IN_BRUSSELS, { carrier, number: GUESTS_NUMBER });
  await Ship.enterReceiver(phone, IN_BERLIN);
  await Ship.fillDetails(phone, { ...Ship.A_BOX, Contents: 'Books' });
  await Ship.choosePayers(phone, 'Card');
  await Ship.toShippingOptions(phone);
  await phone.getByRole('radio', { name: /Trevik Express\sEUR/ }).check();
  await Ship.goOn(phone, /shipment-addon/);
  await Ship.goOn(phone, /pickupdropoff/);
  await phone.getByRole('radio', { name: /^No/ }).check();
  await Ship.goOn(phone, /reviewshipment/);
  await phone.locator('app-shipment-creation-reviewshipment').getByRole('button', { name: 'Continue' }).click();
  await phone.getByRole('button', { name: 'Print the label myself' }).click();
  await phone.locator('app-payment-section').getByRole('radio').first().check();
  await phone.getByRole('button', { name: 'OK', exact: true }).click();
  await phone.getByRole('button', { name: 'Accept and pay' }).dblclick();
  await phone.frameLocator('iframe').getByRole('button', { name: 'Pay', exact: true }).waitFor();
}

test("a guest's proof ends during the payment, back is pressed and the app is ended: one payment, one shipment", async ({
  start,
  carrier,
}) => {
  test.slow(); // it goes through every step of a shipment
  const phone = await start();
  await toThePaymentPage(phone, carrier);

  sessions(carrier.state).clear();
  await phone.frameLocator('iframe').getByRole('button', { name: 'Pay', exact: true }).click();
  const code = phone.getByLabel('Digit 1 of 6');
  await code.waitFor();
  await expect(phone.getByRole('alertdialog')).toHaveCount(0);
  Object.assign(orders(carrier.state)[0].payment ?? {}, { delays: Array(100).fill('SHP10009') });
  await code.fill(oneTimeCodes(carrier.state).get(GUESTS_NUMBER)?.text ?? '');

  const waiting = phone.getByText('Checking your payment');
  await waiting.waitFor();
  await phone.goBack();
  await phone.waitForResponse(/NonAccountLabels/);
  await expect(waiting).toBeVisible();
  await expect(phone).toHaveURL(/costsummary/);

  await phone.goto('about:blank');
  const [{ shipment, payment }, ...doubles] = orders(carrier.state);
  Object.assign(payment ?? {}, { delays: [] });
  await phone.goto(carrier.url);
  await expect(phone.getByRole('alertdialog')).toContainText(new RegExp(`paid and created.*${shipment.shipmentId}`));
  await expectAccessible(phone);
  expect([payment?.status, doubles]).toEqual(['shipped', []]);
});
