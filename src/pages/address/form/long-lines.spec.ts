import { spread } from './long-lines';

describe('address lines that are too long', () => {
  it.each([
    ['go on in a free line', ['Avenue Louise 240, Building C', '', ''], ['Avenue Louise', '240, Building C', '']],
    ['push the next one down', ['Avenue Louise 240, Building C', '3rd floor', ''], ['Avenue Louise', '240, Building C', '3rd floor']],
    [
      'take as many lines as they need',
      ['A long street, a long house and a door', '', ''],
      ['A long street, a', 'long house and a', 'door'],
    ],
    ['stay whole without a free line', ['Avenue Louise 240, Building C', 'a', 'b'], ['Avenue Louise 240, Building C', 'a', 'b']],
    ['stay whole when they are one word', ['Donaudampfschifffahrtsstrasse', '', ''], ['Donaudampfschifffahrtsstrasse', '', '']],
  ])('%s', (_, lines, expected) => {
    expect(spread(lines, [16, 16, 16])).toEqual(expected);
  });
});
