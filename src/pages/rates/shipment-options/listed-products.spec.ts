import { RateOption, RatesRequest } from '@app/core/records/rates';
import { aPackage } from '@app/testing/rates';
import { aCounterDocument, anAccountParcel } from '@app/testing/shipment';
import { listedProducts, preselected } from './listed-products';

const product = (productCode: string, amount: string | null = '10.000') =>
  ({ productCode, productLocalCode: productCode, amount, deliveryOptionDetails: [] }) as unknown as RateOption;
const codes = (products: RateOption[]) => products.map(({ productCode }) => productCode).join('');
const inMexico = (request: Partial<RatesRequest>) => ({ ...aCounterDocument(request), isMXWalkFlow: true });
const weighing = (...weights: string[]) => weights.map((weight) => aPackage({ weight }));

describe('the products of a shipment', () => {
  it('are listed without a price only for those who pay by account', () => {
    const rated = [product('A', '0.0'), product('B', 'NaN'), product('C', null), product('D', '0.000')];
    const listed = [anAccountParcel(), anAccountParcel({ otherAccountPayment: true }), aCounterDocument()].map((details) =>
      codes(listedProducts(rated, details, '')),
    );
    expect(listed).toEqual(['ABCD', 'D', 'D']);
  });

  it.each<[string, Partial<RatesRequest>, string, string]>([
    ['P8P', { dutiable: 'Y', isShipmentDomestic: 'N' }, '', '8'],
    ['P', { dutiable: 'Y', isShipmentDomestic: 'N' }, '', 'P'],
    ['D7', { isShipmentDomestic: 'N', packages: weighing('0.1', '0.2', '0.2') }, '', '7'],
    ['D7', { isShipmentDomestic: 'N', packages: weighing('0.6') }, '', 'D'],
    ['D7', { isShipmentDomestic: 'N', packages: [aPackage({ weight: '0.6', pieces: '2' })] }, '1', 'D'],
    ['D7', { isShipmentDomestic: 'N', packages: weighing('0.1') }, 'light', 'D'],
    ['GN', { isShipmentDomestic: 'Y' }, '', 'N'],
    ['A7B8', { dutiable: 'Y', isShipmentDomestic: 'Y' }, '', '87AB'],
  ])('at the counter in Mexico, of %s (%#)', (rated, request, setting, expected) => {
    const products = [...rated].map((code) => product(code));
    expect(codes(listedProducts(products, inMexico(request), setting))).toBe(expected);
  });

  it('have the only one chosen, except for dutiable goods within Mexico', () => {
    const only = product('N');
    const chosen = [aCounterDocument(), inMexico({ dutiable: 'Y', isShipmentDomestic: 'Y' })].map((details) =>
      preselected([only], details),
    );
    expect(chosen).toEqual([only, undefined]);
  });
});
