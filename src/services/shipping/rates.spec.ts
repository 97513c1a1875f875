import { TestBed } from '@angular/core/testing';
import { RateOption, RatesRequest } from '@app/core/records/rates';
import { aPackage, aRatesRequest, BERLIN, NEW_YORK } from '@app/testing/rates';
import { annsPhone } from '@app/testing/signed-in';
import { prepareRatesRequest } from './rates-request';
import { RatesService } from './rates.service';
import {
  checkPaymentBlockRestricted,
  getQuoteShipmentCategory,
  getQuoteShipmentCategoryPackages,
  getShipCategoryDiffRates,
} from './shipment-categories';

const USER = { countryCode: 'BE', langCd: 'en' };
const rates = () => TestBed.inject(RatesService);
const express = (offers: RateOption[]) => offers.filter(({ name }) => name === 'Trevik Express')[0];

describe('a rates request on the wire', () => {
  const packages = [aPackage({ weight: '2.5', pieces: '2' }), aPackage({ weight: '1.25', pieces: '4', customizable: 'N' })];

  it.each<[Partial<RatesRequest>, object]>([
    [{ shippingDate: '05/03/2024' }, { publishDate: '2024-03-05', type: 'Quote' }],
    [{ packages }, { packageCount: '10.00', packages: [{ isOwnPackage: 'Y', cost: '', dimentionUnit: 'cm' }, { isOwnPackage: 'N' }] }],
    [
      { weightDecimalPlace: undefined, dimensionWeight: 'LB' },
      { packageCount: '2', packages: [{ dimentionUnit: 'in' }] },
    ],
    [
      { customerAccNo: '950000001', otherAccountPayment: true, shipmentOnline: true },
      { customerAccNo: null, type: 'ClickFlow' },
    ],
    [
      { isShipmentImport: 'Y', isShipmentDropOff: true },
      { shipmentAccountType: 'IMPORT DROP OFF', type: 'WalkFlow' },
    ],
    [{ isShipmentDomestic: 'Y' }, { shipmentAccountType: 'EXPORT/DOMESTIC DROP OFF' }],
    [
      { isThirdPartySrv: true, dtAccntCtryCd: 'de' },
      { isThirdPartySrv: 'Y', isDutyTaxesSrv: false },
    ],
    [
      { isThirdPartySrv: true, dtAccntCtryCd: 'FR' },
      { isThirdPartySrv: 'N', isDutyTaxesSrv: true },
    ],
  ])('case %#', (differences, expected) => {
    expect(prepareRatesRequest(aRatesRequest(differences), [], USER)).toMatchObject(expected);
  });

  it.each<[Partial<RatesRequest>, string]>([
    [{ isShipmentIns: 'Y', isExtendedLiabilitySrv: true }, 'P II IE SG'],
    [{ isShipmentIns: 'N' }, 'P SG'],
    [{ isShipmentIns: 'N', isExtendedLiabilitySrv: true }, 'P IB IG SG'],
    [{}, 'P II IE IB IG SG'],
  ])('with %o names the products %s', (protection, codes) => {
    const request = aRatesRequest({ addOnsAllowed: true, productCode: 'P', productLocalCode: 'P', ...protection });
    const addOns = ['II', 'IE', 'IB', 'IG', 'SG'].map((code) => ({ code }));
    expect(prepareRatesRequest(request, addOns, USER).products?.map(({ code }) => code)).toEqual(codes.split(' '));
  });
});

describe('the rates', () => {
  it('come the dearest first, with the larger of the two weights', async () => {
    const deliveryOptionDetails = [
      { productPrice: 'NaN' },
      { productPrice: '12.50', chargeableWeight: '10', volumetricWeight: 12.5, isGarvio: 'y' },
      { productPrice: '99', chargeableWeight: '10', volumetricWeight: '8', isGarvio: 'Y' },
      { productPrice: '12.5' },
    ];
    await annsPhone({ operations: { 'rates/getRatesForLoginUserV3': () => ({ deliveryOptionDetails }) } });

    expect(await rates().getRates(aRatesRequest())).toMatchObject([
      { amount: '99', chargeableWeight: '10', isGarvio: 'Y' },
      { amount: '12.50', chargeableWeight: '12.5', isGarvio: 'N' },
      { amount: '12.5', deliveryOptionDetails: [], windowCutOffTimes: [] },
      { amount: 'NaN' },
    ]);
  });

  it('fail with the code of a refusal, and are empty for a reply without products', async () => {
    await annsPhone();
    const weighing = (weight: string) => rates().getRates(aRatesRequest({ packages: [aPackage({ weight })] }));

    await expect(weighing('66.01')).rejects.toMatchObject({ code: '410301' });
    expect(await weighing('66.05')).toEqual([]);
  });

  it('fail when the backend says no without a reason', async () => {
    await annsPhone({ operations: { 'rates/getRatesForLoginUserV3': () => ({ statusCode: '503' }) } });
    await expect(rates().getRates(aRatesRequest())).rejects.toMatchObject({ code: 'Server Error' });
  });

  it('refresh the account numbers after a quote for an account', async () => {
    const { carrier } = await annsPhone();
    await rates().getRates(aRatesRequest({ customerAccNo: '950000001' }));
    await expect.poll(() => carrier.sent.map(({ name }) => name)).toContain('registration/userAccNos');
  });

  it('price a chosen product as the quote did, plus its add-ons, in lines that add up', async () => {
    await annsPhone();
    const quote = aRatesRequest({ toLocObj: NEW_YORK, dutiable: 'Y', isPromocodeValid: 'Y', promocode: 'WELCOME10' });
    const { amount, productCode, productLocalCode, eddDate, eddTime, addonServices } = express(await rates().getRates(quote));
    const signature = addonServices.filter(({ code }) => code === 'SG');

    const [rated, ...others] = await rates().getRates({ ...quote, addOnsAllowed: true, productCode, productLocalCode }, signature);

    expect(others).toEqual([]);
    expect(rated).toMatchObject({ productCode, eddDate, eddTime });
    expect(Number(rated.amount)).toBeCloseTo(Number(amount) + Number(signature[0].price));
    const lines = rated.deliveryOptionDetails.map(({ netPrice, productPrice }) => Number(netPrice ?? productPrice));
    expect(lines.reduce((sum, price) => sum + price)).toBeCloseTo(Number(rated.amount));
  });

  it('know that goods to the Canary Islands pass customs', async () => {
    await annsPhone();
    const to = (zip: string) => rates().getSplIntraEUStatus([BERLIN, { ctryCd: 'ES', ctyNm: '', zip }]);
    expect([await to('35001'), await to('28001')]).toEqual([{ dutiable: 'Y' }, { dutiable: 'N' }]);
  });
});

describe('the category of a quote', () => {
  const statuses = ([click, walk, callForBooking]: string) => ({ click, walk, callForBooking });

  it.each([
    ['YYY', 'FR', false, 'ALL'],
    ['YYN', 'DE', false, 'WalkFlow'],
    ['YYN', 'kp', false, 'WalkFlow'],
    ['YYN', 'FR', true, 'ClickFlow'],
    ['NNN', 'FR', false, 'ALL'],
  ])('with %s to %s (account: %s) is %s', (flows, countryCd, isAccountUser, category) => {
    const paymentAllowed = checkPaymentBlockRestricted([{ blockedCtry: 'de' }], ['KP'], countryCd);
    expect(getQuoteShipmentCategory(statuses(flows), { paymentAllowed, isAccountUser })).toBe(category);
  });

  it.each([
    // click, walk, pickup, drop-off
    ['YYYY', 'Y', 'ALL'],
    ['YYYY', 'N', 'WalkFlow'],
    ['YYYN', 'Y', 'ClickFlow'],
    ['NNYY', 'Y', 'ALL'],
  ] as const)('with split rates and %s (payment allowed: %s) is %s', ([click, walk, pickup, dropOff], paymentAllowed, category) => {
    expect(getShipCategoryDiffRates({ click, walk, pickup, dropOff }, paymentAllowed)).toBe(category);
  });

  it.each([
    ['YYY NYY YYN NNN', 'ALL'],
    ['YNY YNN NNY', 'clickFlow'],
    ['NYN', 'walkFlow'],
  ])('of the package types with %s is %s', (rows, category) => {
    for (const flows of rows.split(' ')) expect(getQuoteShipmentCategoryPackages(statuses(flows))).toBe(category);
  });
});
