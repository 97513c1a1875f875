import { isOwnPage } from './frame-sender';

describe('the sender of a message', () => {
  it.each([
    ['https://delivery.example', true],
    ['https://DELIVERY.example:443', true],
    ['http://delivery.example', false],
    ['https://delivery.example:8443', false],
    ['https://delivery.example.evil.example', false],
    ['https://evil.example/delivery.example', false],
    ['https://delivery.example@evil.example', false],
    ['null', false],
    ['', false],
    [location.origin, false],
  ])('%s', (origin, own) => expect(isOwnPage(origin, ['locator.example', 'delivery.example'])).toBe(own));

  it('may be what served the app, where the build says so', () => {
    expect(isOwnPage(location.origin, [''])).toBe(true);
    expect(isOwnPage('https://evil.example', [''])).toBe(false);
    expect(isOwnPage('', [''])).toBe(false);
  });
});
