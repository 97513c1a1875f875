import type { Page } from '@playwright/test';
import { IN_BERLIN } from './address-form.ts';
import { expect, expectAccessible, test } from './app.ts';
import * as Ship from './shipping.ts';

/** Waits until a step is the only one on the screen. */
async function arriveAt(phone: Page, path: string) {
  const step = phone.locator(`app-${path}`);
  await expect(step).toBeVisible();
  await expect(phone.getByRole('button', { name: 'Continue' })).toHaveCount(1);
  return step;
}

const goOn = (phone: Page) => phone.getByRole('button', { name: 'Continue' }).click();

test('Ann reviews a parcel with an add-on, changes its weight, and finds the rest as she left it', async ({ start }) => {
  const phone = await start({ user: 'ann@trevik.example' });
  await Ship.beginShipment(phone, 'account', 'Packages');
  await Ship.enterSender(phone);
  await Ship.enterReceiver(phone, IN_BERLIN);
  await Ship.choosePackaging(phone, 'My own packaging');
  await Ship.fillDetails(phone, { ...Ship.A_BOX, 'Contents, in a few words': 'Books', 'Declared value': '120' });
  await Ship.choosePayers(phone, '950000001');
  await Ship.toShippingOptions(phone);

  const products = await arriveAt(phone, 'shipment-quote-details');
  await products.getByRole('radio', { name: /Trevik Express\sEUR/ }).check();
  await expectAccessible(phone);
  await goOn(phone);
  const addOns = await arriveAt(phone, 'shipment-addon');
  await addOns
    .getByRole('checkbox', { name: /signature/i })
    .first()
    .check();
  await expectAccessible(phone);
  await goOn(phone);
  const handIn = await arriveAt(phone, 'shipment-creation-pickupdropoff');
  await handIn.getByRole('radio', { name: /^Yes/ }).check();
  await handIn.getByRole('button', { name: 'Pickup location' }).click();
  await phone.getByRole('button', { name: 'Reception' }).click();
  await goOn(phone);

  const review = await arriveAt(phone, 'shipment-creation-reviewshipment');
  await expect(review).toContainText(/Berlin.*2[.,]00\skg.*950000001.*signature.*Reception/is);
  await expectAccessible(phone);

  await review.getByRole('button', { name: 'Edit: Shipment details' }).click();
  await arriveAt(phone, 'shipment-creation');
  await Ship.fillDetails(phone, { Weight: '3' });
  await Ship.toShippingOptions(phone);
  await arriveAt(phone, 'shipment-quote-details');
  await products.getByRole('radio', { name: /Trevik Express\sEUR/ }).check();
  await goOn(phone);
  await arriveAt(phone, 'shipment-addon');
  await goOn(phone);
  await arriveAt(phone, 'shipment-creation-pickupdropoff');
  await goOn(phone);
  await arriveAt(phone, 'shipment-creation-reviewshipment');
  await expect(review).toContainText(/3[.,]00\skg.*950000001.*Weight \(kg\)\s*3[.,]00.*Reception/s);

  await review.getByRole('button', { name: 'Back' }).click();
  await arriveAt(phone, 'shipment-creation-pickupdropoff');
  await handIn.getByRole('radio', { name: /^No/ }).check();
  await goOn(phone);
  await arriveAt(phone, 'shipment-creation-reviewshipment');
  await expect(review).not.toContainText('Reception');

  await goOn(phone);
  await expect(phone.getByText('8 Station Square, 2000, Antwerp')).toBeVisible();
  await phone.getByRole('button', { name: 'Which service points print labels?' }).click();
  await phone.getByRole('button', { name: 'OK', exact: true }).click();
  await expect(phone.locator('ion-modal')).toHaveCount(1);
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'Get a QR code' }).click();
  await expect(phone.locator('app-cost-card')).toContainText(/Transport.*Total/s);
});
