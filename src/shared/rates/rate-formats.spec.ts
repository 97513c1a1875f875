import { TestBed } from '@angular/core/testing';
import { CacheService } from '@app/services/country/cache.service';
import { annsPhone } from '@app/testing/signed-in';
import { Guarantees } from './guarantee';
import { RateFormats } from './rate-formats';

/** ISO 4217 keeps this code for tests. */
const UNKNOWN_CURRENCY = 'XTS';

describe('a price in a country with a decimal comma', () => {
  it.each([
    ['1234.5', 'EUR', '1.234,50'],
    ['-2.880', 'EUR', '-2,88'],
    ['-0.450', 'EUR', '-0,45'],
    ['4752.000', 'JPY', '4.752'],
    ['12.5', UNKNOWN_CURRENCY, '12,50'],
    ['0.00', 'EUR', '--,--'],
    ['0.000', 'EUR', '--,--'],
    ['NaN', 'EUR', '--,--'],
  ])('%s %s reads %s', async (amount, currency, text) => {
    const { globals } = await annsPhone();
    globals.setDecimalSeparatorType('comma');
    await TestBed.inject(CacheService).initCurrencyListByCountryCode('JP');
    expect(TestBed.inject(RateFormats).price(amount, currency)).toBe(`${currency}\u00a0${text}`);
  });
});

it('yen have no decimals, also after the currencies of the destination were asked for', async () => {
  await annsPhone();
  const cache = TestBed.inject(CacheService);
  await cache.initCacheService();
  await cache.initCurrencyListByCountryCode('KR');
  expect(TestBed.inject(RateFormats).price('5607.000', 'JPY')).toBe('JPY\u00a05,607');
});

describe('the link of the guarantee', () => {
  it.each([
    ['/content/guarantee.pdf', 'https://portal.example/content/guarantee.pdf'],
    ['http://old.example/content/guarantee', 'http://old.example/content/guarantee'],
  ])('%s leads to %s', async (labelValue, address) => {
    const { globals } = await annsPhone({ operations: { 'shipments/shipmentLabels': () => [{ labelValue }] } });
    globals.setGeneralSettings({ garvioURL: 'https://portal.example' });
    expect((await TestBed.inject(Guarantees).find('BE')).garvioLinkURL).toBe(address);
  });
});
