import { TestBed } from '@angular/core/testing';
import { FinalData } from '@app/core/records/final-data';
import { RateOption } from '@app/core/records/rates';
import { setClock } from '@app/testing/clock';
import { aCardParcel, aFinalData, anAccountParcel, aParcelToPay, aPickup } from '@app/testing/shipment';
import { annsPhone } from '@app/testing/signed-in';
import { hasMissedPickupCutOff, ReRating } from './re-rating';

const rateAgain = ({ ratesDTOData, deliveryOptionsData: [product] }: FinalData, changes: Partial<RateOption> = {}) =>
  TestBed.inject(ReRating).getNewRates(ratesDTOData, { ...product, ...changes });

describe('rating the chosen product again', () => {
  const addonServices = [
    { code: 'AA', localCode: 'AA', label: 'Saturday', price: '30.000' },
    { code: 'ZZ', localCode: 'ZZ', label: 'Gift wrap', price: '5.000' },
    { code: 'ZY', localCode: 'ZY', label: 'Greeting card', price: '0.000' },
  ];

  it.each([
    ['an account', anAccountParcel, ['P', 'FF', 'SC', 'CR', 'AA', 'ZZ', 'ZY', 'deliveryservice_vattax']],
    ['a card', aCardParcel, ['P', 'FF', 'CR', 'AA', 'ZZ']],
  ])('orders the lines for %s, with the add-ons that were not priced; only accounts see what is free', async (_, details, lines) => {
    await annsPhone();

    const shipment = await aFinalData(details());
    shipment.ratesDTOData.packages[0].weight = '66.08';

    const product = await rateAgain(shipment, { addonServices });

    expect(product?.deliveryOptionDetailsNew.map(({ code, name }) => code || name)).toEqual(lines);
  });

  it('keeps what was decided about the product, and asks with the decimals of the weight', async () => {
    const { carrier } = await annsPhone();
    const decided = { isPLT: false, isLabelless: false, hideTariff: 'Y', hidePickup: 'Y', hideTransittime: 'Y' } as const;

    const product = await rateAgain(await aFinalData(aCardParcel()), decided);

    expect(product).toMatchObject(decided);
    expect(carrier.sent.at(-1)?.body?.data).toMatchObject({ packageCount: '2.00', customerAccNo: null, isProductQuote: true });
  });

  it('takes no product that arrives at another time', async () => {
    await annsPhone();

    expect(await rateAgain(await aFinalData(anAccountParcel()), { eddTime: '09:00' })).toBeUndefined();
  });
});

describe('the cut-off of a pickup', () => {
  it.each([
    ['18:30', true, '2026-12-15', '', false],
    ['18:31', true, '2026-12-15', '', true],
    ['18:31', true, '2026-12-16', '', false],
    ['18:31', false, '2026-12-15', '', false],
    ['15:01', true, '2026-12-15', '15:00:00', true],
    ['19:00', true, '2026-12-15', '19:00:00', false],
  ])(
    'at %s, with a courier: %s, on %s, at an address with the cut-off "%s" is missed: %s',
    async (time, isSchedulepickup, puDate, puCutOffTime, isMissed) => {
      await annsPhone();
      const { ratesDTOData, deliveryOptionsData, ...shipment } = await aParcelToPay();
      const windowCutOffTimes = ['12:00', '18:30'].map((puCutoffTm) => ({ puCutoffTm, bkgCutoffTm: '', minPuBkgTimeDiff: '' }));
      setClock(`2026-12-15T${time}+01:00`);

      const missed = hasMissedPickupCutOff({
        ...shipment,
        ratesDTOData: { ...ratesDTOData, isSchedulepickup },
        deliveryOptionsData: [{ ...deliveryOptionsData[0], windowCutOffTimes }],
        schedulePickup: aPickup({ puDate, puCutOffTime }),
      });

      expect(missed).toBe(isMissed);
    },
  );
});
