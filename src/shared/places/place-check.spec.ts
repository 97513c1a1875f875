import { PostalPlace } from '@app/services/backend/reference-operations.service';
import { PostalLocationReply } from '@app/services/places/postal-location.service';
import { emptyPlace, PlaceField, toLocObj } from './place';
import { PlaceCheck, Source, Texts } from './place-check';
import { Need, PlaceRules } from './place-rules.service';
import { IN_ADDRESS, IN_QUOTE, PlaceUse } from './place-uses';
import { rearrangePELMOValidations } from './place-verdict';

const country = (needs: Partial<Record<PlaceField, Need>>): PlaceRules => ({
  countryCd: 'XX',
  needs: { postCode: 'hidden', city: 'mandatory', suburb: 'hidden', state: 'hidden', province: 'hidden', ...needs },
  postcodeLabels: [],
  formats: [{ CtryCd: 'XX', ZipFmtCd: '9999', SgnfChar: '4' }],
});
const COUNTRIES = {
  postcodes: country({ postCode: 'mandatory' }),
  states: country({ postCode: 'mandatory', state: 'mandatory' }),
  provinces: country({ postCode: 'mandatory', province: 'mandatory' }),
  suburbs: country({ suburb: 'mandatory' }),
  'suburbs and states': country({ suburb: 'mandatory', state: 'mandatory' }),
  'provinces alone': country({ province: 'mandatory' }),
};
const REPLIES = {
  confirmed: { validPL: 'true' },
  overwritten: { validPL: 'true', overwrittenIndicator: 'Y', postalCode: '1000' },
  ambiguous: { validPL: 'ambiguous' },
  false: { validPL: 'false' },
  'city named': { rejected: ['city'] },
  failed: null,
} satisfies Record<string, PostalLocationReply | null>;
const TEXTS: Texts = { postCode: '1000', city: 'Town', suburb: 'Hill', state: 'North', province: 'South' };

/** Reference data that knows every text as it was asked for, unless it is told otherwise. */
function checkOf(rules: PlaceRules, reply: PostalLocationReply | null, use: PlaceUse = IN_QUOTE, source: Source = 'typed') {
  const search = vi.fn((_: string, parts: PostalPlace) => Promise.resolve([toLocObj(parts)]));
  const validate = vi.fn(() => Promise.resolve(reply));
  const shown = Object.entries(TEXTS).filter(([field]) => rules.needs[field as PlaceField] !== 'hidden');
  const run = (texts: Partial<Texts> = {}) =>
    new PlaceCheck({ search, validate }, rules, use, source).run({ ...emptyPlace(), ...Object.fromEntries(shown), ...texts });
  return { search, validate, run };
}

describe('verification of a place', () => {
  it.each<[keyof typeof COUNTRIES, keyof typeof REPLIES, Partial<Texts>, string]>([
    ['states', 'confirmed', {}, 'nothing'],
    ['postcodes', 'confirmed', { postCode: '10' }, 'postCode ulvo_errorMsgZip'],
    ['postcodes', 'confirmed', { postCode: '10000' }, 'postCode ulvo_errorMsgFormat'],
    ['postcodes', 'overwritten', {}, 'city ulvo_errorMsgZipCity'],
    ['postcodes', 'overwritten', { city: '' }, 'postCode ulvo_errorMsgZip'],
    ['postcodes', 'ambiguous', {}, 'postCode ulvo_errorMsgFormat'],
    ['postcodes', 'false', {}, 'city ulvo_errorMsgCity'],
    ['postcodes', 'failed', {}, 'city common_serverError'],
    ['states', 'ambiguous', {}, 'state ulvo_errorMsgPostCdStateCity'],
    ['states', 'ambiguous', { state: '' }, 'city ulvo_errorMsgZipCity'],
    ['states', 'ambiguous', { postCode: '' }, 'state ulvo_errorMsgState'],
    ['states', 'false', {}, 'city ulvo_errorMsgCity'],
    ['states', 'city named', {}, 'state ulvo_errorMsgState'],
    ['states', 'confirmed', { state: 'NY', city: 'X' }, 'state ulvo_errorMsgState'],
    ['provinces', 'overwritten', {}, 'province ulvo_errorMsgPostCdProvinceCity'],
    ['suburbs', 'ambiguous', {}, 'suburb ulvo_errorMsgSuburb'],
    ['suburbs', 'false', { city: '' }, 'suburb ulvo_errorMsgInvalidSuburb'],
    ['suburbs and states', 'false', { city: '' }, 'state ulvo_errorMsgState'],
    ['suburbs and states', 'failed', { city: '' }, 'nothing'],
    ['provinces alone', 'false', { city: '' }, 'nothing'],
  ])('in a country with %s, the reply "%s" to %j tells: %s', async (name, reply, texts, told) => {
    const { outcomes } = await checkOf(COUNTRIES[name], REPLIES[reply]).run(texts);
    const { problem } = rearrangePELMOValidations(outcomes, COUNTRIES[name]);
    expect(problem ? `${problem.field} ${problem.label}` : 'nothing').toBe(told);
  });

  it('asks for the missing postcode in an address, where a quote tells of a mismatch', async () => {
    const cityIn = async (use: PlaceUse) =>
      (await checkOf(COUNTRIES.postcodes, REPLIES.ambiguous, use).run({ postCode: '' })).outcomes.city;
    expect([await cityIn(IN_ADDRESS), await cityIn(IN_QUOTE)]).toEqual(['postcodeMissing', 'postcodeAndCity']);
  });

  it('shows no tick beside a field that is wrong by itself', async () => {
    const { outcomes } = await checkOf(COUNTRIES.postcodes, REPLIES.confirmed).run({ city: 'X' });
    expect([outcomes.postCode, rearrangePELMOValidations(outcomes, COUNTRIES.postcodes).good]).toEqual(['good', []]);
  });

  it('searches for nothing but the postcode after a suggestion, and asks each question once', async () => {
    const { search, validate, run } = checkOf(COUNTRIES.states, REPLIES.confirmed, IN_QUOTE, 'suggestion');
    await run();
    expect(search.mock.calls).toEqual([['XX', { postalCode: '1000' }]]);
    expect(validate.mock.calls).toEqual([['XX', { city: 'Town', cityDistrict: '', postalCode: '1000', stateOrProvinceName: 'North' }]]);
  });

  it('sends a city alone when two searches find only other names', async () => {
    const { search, validate, run } = checkOf(COUNTRIES.suburbs, REPLIES.confirmed);
    search.mockResolvedValue([toLocObj({ city: 'Townsville' })]);
    const { outcomes } = await run();
    expect(search).toHaveBeenCalledWith('XX', expect.objectContaining({ city: 'Town', cityDistrict: 'Hill' }));
    expect(validate.mock.calls).toEqual([['XX', { city: 'Town', cityDistrict: '', postalCode: '', stateOrProvinceName: '' }]]);
    expect(outcomes.suburb).toBe('unknown');
  });

  it('objects to nothing when the searches fail', async () => {
    const { search, run } = checkOf(COUNTRIES.states, REPLIES.false);
    search.mockRejectedValue(new Error('offline'));
    expect(rearrangePELMOValidations((await run()).outcomes, COUNTRIES.states)).toEqual({ good: [] });
  });
});
