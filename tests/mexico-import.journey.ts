import { addressForm, IN_BERLIN } from './address-form.ts';
import { expect, expectAccessible, test } from './app.ts';
import { enterGoods } from './goods.ts';
import * as Ship from './shipping.ts';

test('a guest in Mexico prepares an import from Berlin, within the limits for imports, and gets a barcode for the counter', async ({
  start,
  carrier,
}) => {
  test.slow(); // it goes through every step of a shipment
  const phone = await start({ country: 'MX' });
  await Ship.beginShipment(phone, 'counter', 'Packages');
  await phone.getByRole('radio', { name: 'International' }).check();
  await expectAccessible(phone);
  await phone.getByRole('radio', { name: 'Import' }).check();
  await Ship.enterSender(phone, { ...IN_BERLIN, email: 'mia@trevik.example' }, { carrier, number: '+4915123456789' });

  // An import is collected at a service point, so the receiver has no address.
  await addressForm(phone)
    .getByRole('button', { name: /^Service point/ })
    .click();
  await phone.getByRole('searchbox').fill('Guadalajara');
  await phone.keyboard.press('Enter');
  await expectAccessible(phone);
  await phone
    .getByRole('button', { name: /Guadalajara/ })
    .first()
    .click();
  await expectAccessible(phone);
  await Ship.enterReceiver(phone, { name: 'Luz Ortega', mobile: '3312345678' });
  await expectAccessible(phone);
  await Ship.choosePackaging(phone, 'My own packaging');
  await Ship.fillDetails(phone, { ...Ship.A_BOX, Weight: '25' });
  await Ship.choosePurpose(phone);
  await expectAccessible(phone);
  await Ship.fillDetails(phone, { 'Declared value': '90000' });
  await Ship.firstStep(phone).getByRole('button', { name: 'Continue' }).click();
  await expectAccessible(phone);
  await Ship.fillDetails(phone, { 'Declared value': '500' });
  await Ship.toShippingOptions(phone);
  await phone.getByRole('radio', { name: /Trevik Easy/ }).check();
  await expectAccessible(phone);
  await Ship.goOn(phone, /shipment-addon/);
  await expectAccessible(phone);
  await Ship.goOn(phone, /shipment-creation-invoice/);
  await expectAccessible(phone);
  await phone.getByRole('radio', { name: 'Create an invoice' }).check();
  await enterGoods(phone, [{ quantity: '2', value: '250', origin: 'Germany' }]);
  await expectAccessible(phone);
  await Ship.goOn(phone, /reviewshipment/);
  await expectAccessible(phone);
  await Ship.goOn(phone, /costsummary/);
  await phone.getByRole('checkbox', { name: 'I accept the terms' }).check();
  await expectAccessible(phone);
  await phone.getByRole('button', { name: 'Confirm shipment' }).click();
  await expect(phone).toHaveURL(/shipment-creation-dropoff/);
  await expectAccessible(phone);
});
