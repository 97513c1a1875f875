import { Failure } from '@app/core/failure';
import { checked, key, numberOrText, orRefusal, recordOf, rows, Shape, text, withoutBadRows } from './shape';

const PARCELS = rows({ id: key, note: text, pieces: rows({ weight: numberOrText }) });

describe('a reply', () => {
  it.each<[string, Shape, unknown]>([
    ['members that nobody asked about', PARCELS, [{ id: '1', note: null, colour: 7, pieces: [{ weight: 2 }, { weight: '2.5' }] }]],
    ['no list where none is needed', PARCELS, null],
    ['a refusal for a caller that reads it', orRefusal(PARCELS), { statusCode: 'SHP10018' }],
  ])('passes with %s', (_, shape, reply) => {
    expect(checked(reply, shape, 'Odd')).toBe(reply);
  });

  it.each<[string, Shape, unknown, string]>([
    ['a row without its key', PARCELS, [{ id: '1' }, { id: '' }], '.1.id'],
    ['a key from a page of the Wi-Fi', PARCELS, [{ id: '<h1>Welcome</h1>' }], '.0.id'],
    ['a number for a text', PARCELS, [{ id: '1', note: 5 }], '.0.note'],
    ['a row that is nothing', PARCELS, [{ id: '1', pieces: [null] }], '.0.pieces.0'],
    ['a refusal for a list', PARCELS, { statusCode: '500' }, ''],
    ['a list for a record', { note: text }, [], ''],
    ['a yes without what was asked for', orRefusal({ id: key }), { statusCode: 200 }, '.id'],
    ['a record among texts', recordOf(text), { yes: 'Yes', no: {} }, '.no'],
  ])('fails with %s, and tells where', (_, shape, reply, path) => {
    expect(() => checked(reply, shape, 'Odd')).toThrow(new Failure('Odd', { message: `Unexpected shape of reply${path}` }));
  });

  it('loses only its bad rows, unless all are bad or it is no list', () => {
    const good = [{ id: '1' }, { id: '3' }];
    expect(withoutBadRows([good[0], { id: 2 }, good[1]], PARCELS)).toEqual({ rest: good, bad: '.1.id' });
    for (const refused of [[{ id: 2 }], [], null, { statusCode: 500 }]) expect(withoutBadRows(refused, PARCELS)).toEqual({ rest: refused });
  });
});
