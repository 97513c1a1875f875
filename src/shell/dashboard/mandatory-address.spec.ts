/*
 * Runs the real check for a mandatory address against a test database, with only the address book
 * service and the drawer faked. The database starts without addresses, so a check that needs one
 * first stores the fetched `book` and then looks for the user's own entry. The number of drawer
 * calls tells whether the user was asked.
 */
import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { UserAddress } from '@app/core/records/user-address';
import { AddressBookService } from '@app/services/places/address-book.service';
import { CountryDao } from '@app/storage/dao/country.dao';
import { InitDao } from '@app/storage/dao/init.dao';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice } from '@app/testing/device';
import { Overlays } from '@app/ui/navigation/overlays';
import { MandatoryAddress } from './mandatory-address';

/**
 * `isMyAddress` is what separates the two samples: only 'Y' counts as the user's own address.
 */
const HOME = { _id: '1', isMyAddress: 'Y', ctryCd: 'PT', ctyNm: 'Porto' } as UserAddress;
const FRIEND = { _id: '2', isMyAddress: 'N', ctryCd: 'PT', ctyNm: 'Lisboa' } as UserAddress;

describe('the mandatory address', () => {
  /** A user in a country that wants one; the phone hasn't fetched the address book yet. */
  async function open(book: UserAddress[], mandateAddressRegistration = 'Y', saves = true) {
    const drawer = vi.fn(async () => saves);
    TestBed.configureTestingModule({
      providers: [
        provideTestDatabase(),
        provideTestDevice(),
        { provide: AddressBookService, useValue: { getUserAddressesOnline: async () => book } },
        { provide: Overlays, useValue: { drawer } },
      ],
    });
    await TestBed.inject(InitDao).createTables();
    await TestBed.inject(CountryDao).saveOrUpdateCountries([{ CtryCd: 'PT', CtryNm: 'PORTUGAL' }]);
    const globals = TestBed.inject(Globals);
    globals.isGuest.set(false);
    globals.setGeneralSettings({ mandateAddressRegistration });
    return { address: TestBed.inject(MandatoryAddress), drawer };
  }

  // After the name come the book, the country's setting, whether the drawer saves, the expected
  // result and the number of drawers. With only FRIEND in the book one drawer opens, and saving
  // there lets the user go on; with 'N' the check ends before the book is read.
  it.each<[string, UserAddress[], string, boolean, boolean, number]>([
    ['has an address', [HOME], 'Y', true, true, 0],
    ['only knows others', [FRIEND], 'Y', true, true, 1],
    ['gives none', [], 'Y', false, false, 1],
    ['needs none', [], 'N', true, true, 0],
  ])('is asked of who %s', async (_, book, wanted, saves, mayGoOn, asked) => {
    const { address, drawer } = await open(book, wanted, saves);
    expect(await address.verifyMandateAddress()).toBe(mayGoOn);
    expect(drawer).toHaveBeenCalledTimes(asked);
  });

  it('is asked once, however often somebody taps', async () => {
    const { address, drawer } = await open([]);
    // Both calls start before either settles, so the second gets the promise of the first and
    // shares its answer.
    expect(await Promise.all([address.verifyMandateAddress(), address.verifyMandateAddress()])).toEqual([true, true]);
    expect(drawer).toHaveBeenCalledTimes(1);
  });
});
