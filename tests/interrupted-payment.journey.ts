import { oneTimeCodes } from '../carrier/state/one-time-codes.ts';
import { orders } from '../carrier/state/orders.ts';
import { sessions } from '../carrier/state/sessions.ts';
import { expect, expectAccessible, test } from './app.ts';
import * as Ship from './shipping.ts';

const GUESTS_NUMBER = '+32470123456';

test("a guest's proof ends during the payment, back is pressed and the app is ended: one payment, one shipment", async ({
  start,
  carrier,
}) => {
  test.slow(); // it goes through every step of a shipment
  const phone = await start();
  await Ship.toTheCardPayment(phone, carrier, GUESTS_NUMBER);
  await phone.getByRole('button', { name: 'Accept and pay' }).dblclick();
  const pay = phone.frameLocator('iframe').getByRole('button', { name: 'Pay', exact: true });
  await pay.waitFor();

  sessions(carrier.state).clear();
  await pay.click();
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
