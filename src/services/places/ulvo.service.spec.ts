import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { useCarrier } from '@app/testing/carrier';
import { provideTestDevice } from '@app/testing/device';
import { UlvoService } from './ulvo.service';

function ulvoOf(userCountryCd: string) {
  TestBed.configureTestingModule({ providers: [provideTestDevice()] });
  TestBed.inject(Globals).setUser({ userCountryCd });
  return TestBed.inject(UlvoService);
}

describe('addresses while somebody types', () => {
  it('leads from a line to the whole address', async () => {
    useCarrier();
    const ulvo = ulvoOf('be');

    const [search, first] = await ulvo.getULVOSuggestionPostalLookup('Rue Neuve 1');
    if (!search || !first) throw new Error('There are no suggestions');
    const [address] = await ulvo.getULVODetailsPostalLookup({ prvdrID: first.PrvdrID, prvdrAddrID: first.PrvdrAddrID, ...search });

    expect(first.AddrDsc).toBe('Rue Neuve 1, 1000 Brussels');
    expect(address).toMatchObject({ Zip: '1000', CtyNm: 'Brussels', 1: 'Rue Neuve 1' });
  });

  it('fails with what the provider says when it has no more answers', async () => {
    useCarrier();
    await expect(ulvoOf('BE').getULVOSuggestionPostalLookup('quota')).rejects.toMatchObject({
      code: 'RAT10001',
      detail: { statusDesc: 'Provider quota has exceeded' },
    });
  });
});

it.each([
  ['gb', 'sw1a2aa', '', ['SW1A 2AA London']],
  ['GB', 'M11 1AA', '', []],
  ['GB', '', 'London', ['E14 5AB London']],
  ['PT', '1000123', '', ['1000-123 Lisbon']],
  ['US', '60607-1234', 'chi', ['60607-1234 Chicago']],
  ['PL', '', 'Kraków', ['31-006 Krakow']],
  ['AT', '1010', '', ['1010 Vienna']],
  ['AT', '101', '', []],
])('finds places in %s for "%s" and "%s"', async (countryCode, postalCode, city, expected) => {
  useCarrier();
  const place = { countryCode, postalCode, city, cityDistrict: '', stateOrProvinceCode: '', stateOrProvinceName: '' };
  const { postalLocationList = [] } = await ulvoOf('BE').getPostalLocationV2Pelmo(place);
  expect(postalLocationList.slice(0, 1).map((found) => `${found.postalCode} ${found.city}`)).toEqual(expected);
});
