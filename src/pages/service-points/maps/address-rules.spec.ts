/*
 * Checks the rules behind the map and its address widget by calling plain functions, without
 * Angular's test bed. Most checks are tables of input and expected result, from the point a map
 * starts at to the script address Android gets. Map rows state just the fields that matter and are
 * laid over a shared blank record.
 */
import { MapData } from '@app/core/records/map-address';
import { AddressPart } from '@app/platform/maps/map-library';
import { AddressParts } from '@app/services/places/map-places.service';
import { startOf } from './map-start';
import { androidMapUrl, pickedAddress } from './picked-address';
import { filterCountryCode, isValidated, typedPoint } from './widget-rules';

/**
 * A coordinate of 0 here means not given: the row with only lat 51 keeps lgtd 0 and therefore
 * starts from the address.
 */
const NOWHERE: MapData = { lat: 0, lgtd: 0, location: '', decodeAddress: '' };

// The flag lastTappedFromPelmo occurs both in a row that starts at the point and in one that
// starts at the address; the first also has a location.
it.each<[string, Partial<MapData>, string]>([
  ['a place that was picked before', { lat: 51, lgtd: 4, location: 'Mill Lane', lastTappedFromPelmo: true }, 'point'],
  ['a known point', { lat: 51, lgtd: 4, decodeAddress: 'Ghent' }, 'point'],
  ['a point that a suggestion has made out of date', { lat: 51, lgtd: 4, lastTappedFromPelmo: true }, 'address'],
  ['half a point', { lat: 51, decodeAddress: 'Ghent' }, 'address'],
  ['nothing', {}, 'user'],
])('a map that is opened with %s starts right', (_, mapData, at) => expect(startOf({ ...NOWHERE, ...mapData }).at).toBe(at));

describe('the address widget', () => {
  const house = { streetName: 'Mill Lane', streetNumber: '12' };

  // Distance outweighs precision: 20 m passes without a location type, while 20.02 m fails even
  // with ROOFTOP.
  it.each<[string, AddressParts, string | undefined, number, boolean]>([
    ['a house 20 m from the pin', house, undefined, 20, true],
    ['a house 20.02 m from the pin', house, 'ROOFTOP', 20.02, false],
    ['a named building in a street', { streetName: 'Mill Lane', premise: 'The Mill' }, undefined, 0, true],
    ['a rooftop without a street', {}, 'ROOFTOP', 0, true],
    ['a street without a number', { streetName: 'Mill Lane' }, 'APPROXIMATE', 0, false],
  ])('judges %s', (_, addressComponents, locationType, metres, expected) => {
    // Moves the pin east of the house along latitude 60, where the division turns metres into
    // degrees of longitude; 20 m becomes about 0.00036 degrees.
    const pin = { lat: 60, lng: 4 + metres / 55_659.75 };
    expect(isValidated({ addressComponents, locationType, latlng: { lat: 60, lng: 4 } }, pin)).toBe(expected);
  });

  it('reads two numbers, and nothing else, as a point', () => {
    expect([' -33.87 , 151 ', '-33.87  151'].map(typedPoint)).toEqual(Array(2).fill({ lat: -33.87, lng: 151 }));
    expect(['9000', '12, 9000 Ghent', '1,2,3'].map(typedPoint)).toEqual(Array(3).fill(undefined));
  });

  it('finds a country by its exact name before one whose name holds it', () => {
    // NIGERIA stands before NIGER, so taking the first name that contains 'Niger' would give NG
    // instead of NE. 'Netherlands' has no exact match and is found within 'NETHERLANDS, THE';
    // 'Nederland' is found by cmsName.
    const countries = [
      { CtryCd: 'NG', CtryNm: 'NIGERIA' },
      { CtryCd: 'NE', CtryNm: 'NIGER' },
      { CtryCd: 'NL', CtryNm: 'NETHERLANDS, THE', cmsName: 'Nederland' },
    ];
    const codes = ['Niger', 'Netherlands', 'Nederland', 'Atlantis', ''].map((name) => filterCountryCode(countries, name));
    expect(codes).toEqual(['NE', 'NL', 'NL', '', '']);
  });
});

describe("the picker's address", () => {
  // Builds one geocoder result with a single type per part. The short name is the first two
  // letters in capitals, which is how 'France' leads to the country code FR.
  const address = (names: Record<string, string>): AddressPart[] =>
    Object.entries(names).map(([type, long_name]) => ({ long_name, short_name: long_name.slice(0, 2).toUpperCase(), types: [type] }));

  it.each<[string, Record<string, string>, object]>([
    [
      'has no accents, and names the city once',
      { street_number: '4', route: 'Rue Łódź-Müller', locality: 'Genève', administrative_area_level_2: 'Genève', country: 'France' },
      { formattedFullAddress: '4, Rue Łodź-Muller, Geneve', suburbanName: 'Geneve', countryCode: 'FR' },
    ],
    [
      'moves its lines up by one',
      { sublocality_level_1: 'Fort', administrative_area_level_3: 'South', postal_town: 'Bath' },
      { addressLine1: 'Fort', addressLine2: 'South', addressLine3: '', cityName: 'Bath' },
    ],
    ['moves no line up by two', { administrative_area_level_3: 'South' }, { addressLine1: '', addressLine2: 'South' }],
    ['begins without a comma', { locality: 'Ghent', postal_code: '9000' }, { formattedFullAddress: 'Ghent, 9000' }],
  ])('%s', (_, names, expected) => expect(pickedAddress([address(names)], NOWHERE)).toMatchObject(expected));

  // The empty result and the one with a one-word Arabic city are passed over, though the latter's
  // street is in Latin letters. The third is taken: its Arabic city consists of two words with a
  // space between.
  it('is the first one without a word in Arabic letters alone', () => {
    const arabic = address({ route: 'Al Wasl', locality: 'دبي' });
    expect(pickedAddress([[], arabic, address({ locality: 'أبو ظبي' })], NOWHERE)?.cityName).toBe('أبو ظبي');
    expect(pickedAddress([arabic], NOWHERE)).toBeUndefined();
  });
});

// An android entry wins over an ALL entry that follows it, so the first setting gives b. Without
// one, the last ALL entry counts and the ios entry is ignored, which gives c.
it.each([
  ['ALL^https://a|x^android^https://b|ALL^https://c', 'https://b'],
  ['ALL^https://a|ios^https://b|ALL^https://c', 'https://c'],
  ['', undefined],
])("Android gets the map's script by the setting '%s'", (setting, url) => expect(androidMapUrl(setting)).toBe(url));
