import { TestBed } from '@angular/core/testing';
import { FinalData } from '@app/core/records/final-data';
import { RateOption } from '@app/core/records/rates';
import { RatesService } from '@app/services/shipping/rates.service';
import { aCardParcel, aFinalData, anAccountParcel } from '@app/testing/shipment';
import { annsPhone } from '@app/testing/signed-in';
import { ReRating } from './re-rating';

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

  it('finds the product that comes on the same day, or else by its codes, since it may arrive later by now', async () => {
    await annsPhone();
    const shipment = await aFinalData(anAccountParcel());

    expect(await rateAgain(shipment, { eddDate: '2026-12-17' })).toMatchObject({ eddDate: '2026-12-18' });
    const [offer] = await TestBed.inject(RatesService).getRates(anAccountParcel().ratesDTO);
    const days = ['2026-12-17', '2026-12-18'].map((eddDate) => ({ ...offer, eddDate }));
    const rating = vi.spyOn(TestBed.inject(RatesService), 'getRates').mockResolvedValue(days);
    expect(await rateAgain(shipment, days[1])).toMatchObject({ eddDate: '2026-12-18' });
    rating.mockRestore();
    expect(await rateAgain(shipment, { productLocalCode: '?' })).toBeUndefined();
  });
});
