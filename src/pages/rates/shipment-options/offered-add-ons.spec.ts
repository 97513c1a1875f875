import { AddOnService, RateOption } from '@app/core/records/rates';
import { aCounterDocument, anAccountParcel } from '@app/testing/shipment';
import { addOnsToRate, offeredAddOns } from './offered-add-ons';

const service = (code: string, differences: Partial<AddOnService> = {}): AddOnService => ({
  code,
  visible: 'Y',
  price: '1.000',
  ...differences,
});
const addonServices = [
  service('SG'),
  ...['II', 'IE', 'IB', 'IG', 'AA'].map((code) => service(code)),
  service('WY', { visible: 'N' }),
  service('HV', { price: '0.000' }),
];
const deliveryOption = { addonServices, deliveryOptionDetails: [{ code: 'AA' }] } as RateOption;
const codes = (services: AddOnService[]) => services.map(({ code }) => code).join(' ');

describe('the add-ons of a product', () => {
  it.each([
    ['insured goods on account', anAccountParcel({ isShipmentIns: 'Y' }), 'IE SG AA HV', 'SG II IE WY HV'],
    ['goods without insurance, paid by card', anAccountParcel({ otherAccountPayment: true }), 'SG AA HV', 'SG II IE'],
    ['documents at the counter', aCounterDocument(), 'IG SG AA HV', 'SG IB IG'],
  ])('are rated and offered for %s', (_, details, rated, offered) => {
    const shipment = { ...details, deliveryOption };
    expect([codes(addOnsToRate(shipment)), codes(offeredAddOns(deliveryOption, shipment))]).toEqual([rated, offered]);
  });
});
