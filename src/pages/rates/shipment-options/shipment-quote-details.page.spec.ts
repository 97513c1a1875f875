import { TestBed } from '@angular/core/testing';
import { AddOnsData, ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { ShipmentSteps } from '@app/shared/shipment/shipment-steps';
import { setClock } from '@app/testing/clock';
import { aPackage } from '@app/testing/rates';
import { aCounterDocument, aFinalData, anAccountParcel } from '@app/testing/shipment';
import { aStep } from '@app/testing/step';
import { CarrierOptions } from '../../../../carrier/carrier';
import { faults } from '../../../../carrier/faults';
import { ShipmentQuoteDetailsPage } from './shipment-quote-details.page';

const INSURED = { isShipmentIns: 'Y', insuredValue: '120.00' } as const;
const weighing = (weight: string) => ({ packages: [aPackage({ weight })] });

async function opened(details?: ShipmentDetailsData, options?: CarrierOptions) {
  const step = await aStep('shipment-quote-details', ShipmentQuoteDetailsPage, options);
  const rated = () => vi.waitUntil(() => !step.screen.querySelector('app-skeleton'));
  step.draft.details.set(details);
  await step.enter();
  await rated();
  return {
    ...step,
    rated,
    chosen: () => step.screen.querySelector('app-product-card .selected')?.textContent,
    choose: (name: string) => step.tap('app-product-card', name),
    /** Gives where the page has led, or nothing when it has only told the user something. */
    goOn: async () => {
      const [went, told] = [step.went.length, step.told.length];
      await step.tap('app-button-bar button');
      await vi.waitUntil(() => step.went.length > went || step.told.length > told);
      await vi.waitUntil(() => step.screen.querySelector('app-button-bar button:not([aria-busy=true])'));
      return step.went.at(went);
    },
  };
}

describe('the products of a shipment', () => {
  it('ask for a choice, and lead with it to its add-ons', async () => {
    const { goOn, choose, told, actions } = await opened(anAccountParcel(INSURED));
    expect([await goOn(), told]).toEqual([undefined, [['mandatory_shipping_option']]]);

    await choose('Trevik Express');
    const next = await goOn();
    expect(next).toMatchObject({
      to: '/shipment-addon',
      data: { deliveryOption: { name: 'Trevik Express', hideTariff: 'N' }, addOnsCurrency: 'EUR' },
    });
    expect((next?.data as AddOnsData).addOnsList.map(({ code }) => code)).toEqual(expect.arrayContaining(['IE', 'SG']));
    expect(actions).toHaveBeenCalledWith(
      'Select Shipping Option',
      expect.objectContaining({ 'vomo.shipping.option': 'Trevik Express', 'vomo.create.shipment.mode': 'CLICKFLOW' }),
    );
  });

  it('lead past the add-ons of a product that has none', async () => {
    const { goOn, choose, draft } = await opened(aCounterDocument());
    await choose('Trevik Economy');
    expect((await goOn())?.to).toBe('/shipment-creation-reviewshipment');
    expect(draft.shipment()).toMatchObject({ deliveryOptionsData: [{ name: 'Trevik Economy' }] });
  });

  it('take off an insurance that the product cannot have, say so, and put it back for another one', async () => {
    const { goOn, choose, draft, enter, rated, told, went } = await opened(anAccountParcel(INSURED));
    await choose('Trevik Economy');
    await goOn();

    await vi.waitFor(() => expect(went).toMatchObject([{ to: '/shipment-creation-invoice' }]));
    expect(told).toEqual([['clickflow_shipmentprotection_nooffered']]);
    expect(draft.shipment()?.ratesDTOData).toMatchObject({ isShipmentIns: 'N', insuredValue: '' });

    await enter();
    await rated();
    await choose('Trevik Express');
    expect(((await goOn())?.data as AddOnsData).addOnsList.map(({ code }) => code)).toContain('IE');
    expect(draft.shipment()?.ratesDTOData).toMatchObject(INSURED);
  });

  it('are found again after the cut-off, with their later dates and their add-ons', async () => {
    const { goOn, choose, told } = await opened(anAccountParcel(INSURED));
    await choose('Trevik Express');
    setClock('2026-12-15T16:05+01:00');
    const next = await goOn();

    expect([next?.to, told]).toEqual(['/shipment-addon', []]);
    const { addOnsList, deliveryOption } = next?.data as AddOnsData;
    expect(addOnsList.map(({ code }) => code)).toContain('IE');
    expect(deliveryOption).toMatchObject({ name: 'Trevik Express', puDate: '2026-12-16' });
  });

  it('have the dates of today after a night, and keep the choice', async () => {
    const { chosen, choose, device, screen } = await opened(anAccountParcel());
    await choose('Trevik Express');
    expect(screen.textContent).toContain('Fri 18 Dec');

    setClock('2026-12-16T08:00+01:00');
    device.app.resume();

    await expect.poll(() => screen.textContent).toContain('Mon 21 Dec');
    expect(chosen()).toContain('Trevik Express');
  });

  it.each([
    ['66.01', undefined, 'rates_error_410518'],
    ['66.02', 'common_serverError', 'common_tryAgain'],
    ['66.03', 'clickflow_serviceErrorDesc', 'common_tryAgain'],
    ['66.04', 'rates_infoUnavailableDesc', 'rates_error_410518'],
    ['66.05', undefined, 'rates_error_410518'],
  ])('are none for a package of %s kg, with the alert %s and the notice %s', async (weight, message, notice) => {
    const { screen, told } = await opened(aCounterDocument(weighing(weight)));
    expect(told.at(0)?.[1]).toBe(message);
    expect(screen.textContent).toContain(notice);
    expect(screen.querySelector('app-button-bar button')?.hasAttribute('disabled')).toBe(true);
  });

  it('can be asked for again after an outage', async () => {
    const { screen, tap, carrier } = await opened(aCounterDocument(), { faults: { 'rates/getRatesForLoginUserV3': 'error' } });
    faults(carrier.state).clear();

    await tap('app-notice button', 'common_tryAgain');

    await expect.poll(() => screen.textContent).toContain('Trevik Express');
    expect(screen.textContent).not.toContain('common_tryAgain');
  });

  it('stay with their choice when the add-ons cannot be rated, for another try', async () => {
    const { goOn, choose, chosen, told } = await opened(anAccountParcel(weighing('66.07')));
    await choose('Trevik Express');
    expect([await goOn(), await goOn()]).toEqual([undefined, undefined]);
    expect(told).toEqual(Array(2).fill(['rates_infoUnavailableTitle', 'clickflow_serviceErrorDesc']));
    expect(chosen()).toContain('Trevik Express');
  });

  it('ask for nothing when a guest does not prove the number', async () => {
    const { tap, choose, carrier, went } = await opened(aCounterDocument());
    const check = vi.spyOn(TestBed.inject(ShipmentSteps), 'mayGoOn').mockResolvedValue(false);
    await choose('Trevik Express');
    await tap('app-button-bar button');
    expect([check.mock.calls.length, went, carrier.sent.filter(({ body }) => body?.data['isProductQuote'])]).toEqual([1, [], []]);
  });

  it.each([
    ['an account that masks everything', anAccountParcel({ customerAccNo: '950000777' }), 'YYY'],
    ["somebody else's account", anAccountParcel({ isThirdPartyTransportSrv: true }), 'YNN'],
  ])('show no price for %s, here or later', async (_, details, flags) => {
    const { goOn, choose, chosen } = await opened(details);
    await choose('Trevik Express');
    const { hideTariff, hidePickup, hideTransittime } = ((await goOn())?.data as AddOnsData).deliveryOption;
    expect(chosen()).toContain('EUR\u00a0*****');
    expect([hideTariff, hidePickup, hideTransittime].join('')).toBe(flags);
  });

  it('are rated again once a later step has changed what their price depends on, and keep the choice and its ticks', async () => {
    const { goOn, choose, chosen, enter, rated, draft, carrier, told } = await opened(anAccountParcel(INSURED));
    await choose('Trevik Express');
    const { deliveryOption } = (await goOn())?.data as AddOnsData;
    const ratings = () => carrier.sent.filter(({ name }) => name.startsWith('rates/getRates'));
    const before = ratings().length;
    await enter();
    expect(ratings()).toHaveLength(before);

    draft.chooseProduct(deliveryOption, [{ code: 'SG', name: 'Signature' }]);
    draft.changeValues({ declaredValue: 150, insuredValue: 150 });
    draft.protect(false);
    await enter();
    await rated();
    expect(ratings().at(-1)?.body?.data).toMatchObject({ isShipmentIns: 'N', declatedValue: 150 });
    expect(chosen()).toContain('Trevik Express');
    expect(await goOn()).toMatchObject({ data: { preSelectedaddOns: [{ code: 'SG' }] } });
    await choose('Trevik Economy');
    await goOn();
    await vi.waitFor(() => expect(told).toEqual([['common_notAvailable', 'Signature']]));
    await enter();
    await rated();
    await choose('Trevik Morning');
    expect(await goOn()).toMatchObject({ data: { preSelectedaddOns: [{ code: 'SG' }] } });
  });

  it('lead home after a reload, and to the first step with a shipment that has never been here', async () => {
    const { draft, enter, went } = await opened();
    await aFinalData(aCounterDocument());
    draft.resume(draft.shipment()!);
    await enter({ reloadRates: true });
    expect(went).toMatchObject([{ to: '/side-menu' }, { to: '/shipment-creation', data: { isEdit: true } }]);
  });
});
