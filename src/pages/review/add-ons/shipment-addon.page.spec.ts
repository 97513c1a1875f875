import { AddOnService, RateServiceLine } from '@app/core/records/rates';
import { AddOnsData, ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { aCounterDocument, anAccountParcel, withProduct } from '@app/testing/shipment';
import { aStep } from '@app/testing/step';
import { ShipmentAddonPage } from './shipment-addon.page';

const service = (code: string, price = '5.000', visible: 'Y' | 'N' = 'Y'): AddOnService => ({
  code,
  name: code,
  label: `${code} SERVICE`,
  price,
  visible,
});
const OFFERED = [
  service('SG'),
  service('II'),
  service('IE'),
  service('IB'),
  service('IG', '0.000'),
  service('WY', '1.000', 'N'),
  service('HV', '0.000'),
];
const insured = () => anAccountParcel({ isShipmentIns: 'Y', insuredValue: '120.00' });

async function opened(details: ShipmentDetailsData, change = (data: AddOnsData) => data) {
  const step = await aStep('shipment-addon', ShipmentAddonPage);
  step.draft.details.set(details);
  await step.enter(change({ ...(await withProduct(details)), addOnsList: OFFERED, addOnsCurrency: 'EUR', preSelectedaddOns: [] }));
  const rows = () => [...step.screen.querySelectorAll('app-check-row')];
  return {
    ...step,
    /** The codes of the rows; a ticked one has a plus. */
    shown: () =>
      rows()
        .map((row) => row.textContent.trim().slice(0, 2).toUpperCase() + (row.querySelector('input')?.checked ? '+' : ''))
        .join(' '),
    tick: (name: string) => step.tap('app-check-row label', name),
    goOn: async () => {
      const before = step.went.length;
      await step.tap('app-button-bar button');
      await vi.waitUntil(() => step.went.at(before));
      return step.draft.shipment()!;
    },
  };
}

describe('the add-ons', () => {
  const includesInsurance = (data: AddOnsData) => ({
    ...data,
    deliveryOption: { ...data.deliveryOption, deliveryOptionDetails: [{ code: 'II' } as RateServiceLine] },
  });

  it.each([
    ['insured goods', insured(), undefined, 'IE+ SG HV'],
    ['goods without insurance', anAccountParcel(), undefined, 'SG HV'],
    ['documents', aCounterDocument(), undefined, 'IB SG HV'],
    ['documents with extended liability', aCounterDocument({ isExtendedLiabilitySrv: true }), undefined, 'IB+ SG HV'],
    ['a product whose price includes insurance', aCounterDocument(), includesInsurance, 'SG HV'],
    [
      'a second visit',
      aCounterDocument(),
      (data: AddOnsData) => ({ ...data, preSelectedaddOns: [service('IB'), service('HV')] }),
      'IB SG HV+',
    ],
  ])('are shown and ticked for %s', async (_, details, change, expected) => {
    const { shown } = await opened(details, change);
    expect(shown()).toBe(expected);
  });

  it.each([
    [anAccountParcel(), ['*****', '*****']],
    [aCounterDocument(), ['5.00', '5.00', '--.--']],
  ])('hide their prices with those of the product, but not at the counter', async (details, expected) => {
    const { screen } = await opened(details, (data) => ({ ...data, deliveryOption: { ...data.deliveryOption, hideTariff: 'Y' } }));
    expect([...screen.querySelectorAll('app-check-row .num')].map(({ textContent }) => textContent.slice(4))).toEqual(expected);
  });

  it('go on with what is ticked at each Continue, and stay ticked when the user comes back', async () => {
    const { tick, goOn, enter, actions } = await opened(aCounterDocument());
    await tick('Sg');
    await goOn();
    await enter();
    await tick('Ib');
    const { deliveryOptionsData, ratesDTOData } = await goOn();

    expect([deliveryOptionsData[0].addonServices.map(({ code }) => code), ratesDTOData.isExtendedLiabilitySrv]).toEqual([
      ['IB', 'SG'],
      true,
    ]);
    await vi.waitFor(() => expect(actions.mock.calls.map(([, context]) => context?.['vomo.add.on.item'])).toEqual(['SG', 'IB,SG']));
  });

  it.each([
    ['as an add-on', insured(), '57.060'],
    ['as a part of the product', anAccountParcel(), '63.060'],
  ])('hand on the price of a product that was rated with insurance %s', async (_, details, amount) => {
    const deliveryOptionDetails = [{ code: 'IE', productPrice: '6.000' } as RateServiceLine];
    const { goOn } = await opened(details, (data) => ({
      ...data,
      deliveryOption: { ...data.deliveryOption, amount: '63.060', deliveryOptionDetails },
    }));
    expect((await goOn()).deliveryOptionsData[0].amount).toBe(amount);
  });

  it('give insurance that is ticked again its value back', async () => {
    const { tick, goOn } = await opened(insured());
    await tick('Ie');
    expect((await goOn()).ratesDTOData).toMatchObject({ isShipmentIns: 'N', insuredValue: '' });
    await tick('Ie');
    expect((await goOn()).ratesDTOData).toMatchObject({ isShipmentIns: 'Y', insuredValue: '120.00' });
  });

  it('say which of those from an earlier visit cannot be had any more', async () => {
    const { shown, told } = await opened(aCounterDocument(), (data) => ({ ...data, preSelectedaddOns: [service('SG'), service('ZZ')] }));
    expect([shown(), told]).toEqual(['IB SG+ HV', [['common_notAvailable', 'Zz Service']]]);
  });
});
