/*
 * Checks conversions, the hosts of links, tax numbers and the comparison of devices, mostly as
 * tables of input and expected result. The rows call the functions directly, with no setup between
 * them. Settings such as host lists and patterns are passed in as arguments, so a row shows all
 * that its result depends on.
 */
import { compareVersion, isSupportFaceId } from './device-util';
import * as ShippingUtil from './shipping-util';

describe('shipping', () => {
  // Results are texts with two decimals: 1 / 0.45359237 = 2.2046 becomes "2.20", and 2.2 *
  // 0.45359237 = 0.9979 becomes "1.00". An empty input counts as 0, and its "0.00" is then turned
  // into an empty text.
  it('converts weights and sizes; nothing stays nothing', () => {
    expect([ShippingUtil.convertWeight(1, false), ShippingUtil.convertWeight('2.2', true), ShippingUtil.convertWeight('', true)]).toEqual([
      '2.20',
      '1.00',
      '',
    ]);
    expect([ShippingUtil.convertDimension('10', false), ShippingUtil.convertDimension(0, true)]).toEqual(['3.94', '']);
  });

  it.each([
    ['https://delivery.trevik.example/x', true],
    ['https://www.delivery.trevik.example', true],
    ['https://VYD.trevik.example:8443/x', true],
    ['delivery.trevik.example/a?AWB=1', true],
    ['https://delivery.trevik.example.evil.example', false],
    ['mailto:help@delivery.trevik.example', false],
    ['https://notdelivery.trevik.example', false],
    ['https://evil.example/delivery.trevik.example', false],
    ['https://delivery.trevik.example@evil.example', false],
    ['javascript://delivery.trevik.example/%0aalert(1)', false],
    ['delivery', false],
    ['', false],
  ])('takes %s for the delivery site: %s', (link, expected) => {
    expect(ShippingUtil.isVydUrl(link, 'delivery.trevik.example^^vyd.trevik.example')).toBe(expected);
  });

  it.each([
    ['https://www.pay.example:8080/a?b', 'pay.example'],
    ['pay.example/a', 'pay.example'],
    ['https://pay.example/to/x@evil.example', 'pay.example'],
    ['', undefined],
  ])('shows the host of %s', (link, host) => expect(ShippingUtil.extractHostnameFromLink(link)).toBe(host));

  // For 501442600 the weights 9 down to 2 give 45+0+7+24+20+8+18+0 = 122, and 122 % 11 = 1. A rest
  // below 2 asks for the check digit 0, so the same number ending in 1 fails. The broken pattern
  // "(" counts as none and lets "BE01" pass.
  it.each([
    ['501442600', 'PT', 'origin', undefined, true],
    ['501442601', 'pt', 'Origin', undefined, false],
    ['50144260', 'PT', 'origin', undefined, false],
    ['501442601', 'PT', 'destination', '^\\d{9}$', true],
    ['BE01', 'BE', 'origin', '^\\d{9}$', false],
    ['BE01', 'BE', 'origin', '(', true],
  ])('checks the tax number %s of %s (%s)', (taxId, countryCd, direction, pattern, expected) => {
    expect(ShippingUtil.validateVATTaxIDEntryForCountry(taxId, countryCd, direction, pattern)).toBe(expected);
  });
});

describe('devices', () => {
  // Parts compare as numbers, so 4.10 is above 4.9. A missing version gives false, which is not
  // the same as 0 for equal.
  it.each([
    ['4.10', '4.9', 1],
    ['4.1', '4.1.0', -1],
    ['4.1.0', '4.1.0', 0],
    ['4.2.1-beta', '4.2.2', -1],
    ['4.1', undefined, false],
  ])('compares version %s with %s', (a, b, expected) => expect(compareVersion(a, b)).toBe(expected));

  // Neither an empty setting nor a trailing "^" may match a model.
  it('takes no phone for one that knows faces when the setting is empty', () => {
    expect([
      isSupportFaceId('iPhone15,2', 'iphone14^iphone15'),
      isSupportFaceId('iPhone8,1', ''),
      isSupportFaceId('iPhone8,1', 'iphone15^'),
    ]).toEqual([true, false, false]);
  });
});
