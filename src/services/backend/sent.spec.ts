import { Failure } from '@app/core/failure';
import { Outage } from './outage';
import { isRefused } from './sent';

describe('what was sent', () => {
  it.each([
    ['a code for shipments', new Failure('SHP10005', { statusCode: 'SHP10005' }), true],
    ['a code for promo codes', new Failure('pmc_200002'), true],
    ['a code for accounts', new Failure('10004'), true],
    ['a token that is refused', new Failure('token_expired', { statusCode: 500, message: 'token_expired' }), true],
    ['HTTP 500', new Failure('Server Error', { statusCode: 500, message: 'Oops' }), false],
    ['a status that says nothing', new Failure('500', { statusCode: '500' }), false],
    ['a time-out', new Outage('Timeout has occurred'), false],
    ['an error of the app itself', new TypeError('shipment is undefined'), false],
  ])('tells after %s whether it is refused', (_, error, refused) => {
    expect(isRefused(error)).toBe(refused);
  });
});
