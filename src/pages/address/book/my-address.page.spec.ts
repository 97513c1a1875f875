/*
 * Exercises the address book page, the AddressBook service and the menu of an entry against a
 * simulated backend. Most page tests go through openBook, which opens the page as a drawer and
 * adds a helper that waits for an exact list of headings. The others call the service directly and
 * compare what the phone's table and the backend hold afterwards. Faults and delayed answers stand
 * for a backend that is down or slow.
 */
import { TestBed } from '@angular/core/testing';
import { UserAddress } from '@app/core/records/user-address';
import { AddressBookService } from '@app/services/places/address-book.service';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { aDrawer } from '@app/testing/drawer';
import { syncPlaces } from '@app/testing/places';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { AddressChoiceInputs } from '@app/ui/navigation/screens/address.screens';
import { CarrierOptions } from '../../../../carrier/carrier';
import { faults } from '../../../../carrier/faults';
import { AddressBook } from '../address-book';
import { MyAddressPage } from './my-address.page';
import { SelectedAddressPopoverPage } from './selected-address-popover.page';

/**
 * The lower-case nickname and the umlaut in the town put sorting and searching to the test. With
 * both marks it belongs to each favourites list.
 */
const ZURICH: UserAddress = { _id: 'z', nickName: 'aunt', ctyNm: 'Zürich', ctryCd: 'CH', isFavouriteFrom: 'Y', isFavouriteTo: 'Y' };

describe('the address book', () => {
  /** On a phone that hasn't fetched the book yet. */
  async function openBook(addressPage: AddressChoiceInputs['addressPage'], options?: CarrierOptions) {
    const phone = await aDrawer('my-address', MyAddressPage, options);
    await syncPlaces();
    const book = await phone.open({ drawerHeader: true, addressPage, isMXWalkFlow: false, analyticsDataAddress: {} });
    // Compares the whole list in its order, so a surplus entry fails too, and repeats until the
    // entries have arrived.
    const shows = (...names: string[]) => vi.waitFor(() => expect(book.texts('button .heading')).toEqual(names));
    return { ...phone, ...book, shows };
  }

  it("offers a sender only addresses in the user's country, the own ones first", async () => {
    const { press, results, shows } = await openBook('ShipmentCreationShipFrom');
    await shows('Home');
    // For a sender the drawer starts on the user's own addresses, so the contacts need a change of
    // tab.
    await press('label', 'addrflow_otrAddress');
    // One contact fewer than a receiver is offered in the test further down, because the country
    // filter applies here.
    await shows('Studio');

    await press('button', 'Studio');
    expect(results).toMatchObject([{ companyNm: 'Peeters Ceramics' }]);
  });

  it("isn't called empty when it can't be fetched", async () => {
    const { all, carrier, press, shows } = await openBook('ShipmentCreationShipFrom', {
      faults: { 'registration/getUserAddressesV2': 'outage' },
    });
    // The phone holds no address at this point, so only the failed look-up tells this state apart
    // from a book that is really empty.
    await vi.waitFor(() => expect(all('app-empty-state')[0]?.textContent).toContain('syncData_failed'));

    // Ends the outage first, so that the same request succeeds on the next try.
    faults(carrier.state).clear();
    await press('button', 'common_tryAgain');

    await shows('Home');
  });

  it('follows a change, and searches the favourites that show in any letter case', async () => {
    const { all, drawer, press, shows } = await openBook('ShipmentCreationShipTo');
    // A receiver's address may lie anywhere, so the drawer starts on the contacts and shows them
    // from all countries.
    await shows('Lukas', 'Studio');
    // Goes to the service and not through the page, which has to notice the change by the event
    // that store publishes.
    await TestBed.inject(AddressBook).store(ZURICH);
    await shows('aunt', 'Lukas', 'Studio');

    // The filter drawer doesn't really open; the mock answers in its place.
    drawer.mockResolvedValue('to');
    await press('[aria-label=addrflow_filter]');
    // The entry stored above has both marks, so each of the two lists holds it and one other
    // contact.
    expect(drawer.mock.lastCall?.[1]).toEqual({ data: { all: 3, from: 2, to: 2, selectedList: 'all' } });
    await shows('aunt', 'Lukas');

    const [search] = all('input[type=search]') as HTMLInputElement[];
    // The spaces are trimmed and both sides are compared in upper case, so this finds "Zürich" in
    // the town field.
    search.value = ' ZÜR ';
    search.dispatchEvent(new Event('input'));
    await shows('aunt');
  });

  it('makes the first own address the default when a deletion leaves none', async () => {
    await aDrawer('my-address', MyAddressPage);
    const [book, backend, table] = [TestBed.inject(AddressBook), TestBed.inject(AddressBookService), TestBed.inject(UserAddressDao)];
    // An own address that isn't the default yet, so that it can take over when the default one
    // goes.
    await backend.addUserAddressOnline({ nickName: 'Flat', ctryCd: 'BE', isMyAddress: 'Y', isDefault: 'N' });
    await book.fetch();

    await book.deleteUserAddress((await table.getFirstDefaultAddress())[0]);
    expect(await table.getFirstDefaultAddress()).toMatchObject([{ nickName: 'Flat' }]);
    // The new default has to reach the backend as well as the table on the phone.
    expect((await backend.getUserAddressesOnline())?.find(({ isDefault }) => isDefault === 'Y')?.nickName).toBe('Flat');
  });

  it('keeps an entry that was added while an older book was on its way', async () => {
    const older = Promise.withResolvers<[]>();
    // The first request hangs until the test resolves it, and later ones answer at once with the
    // entry.
    const answer = vi.fn().mockReturnValueOnce(older.promise).mockReturnValue([ZURICH]);
    await aDrawer('my-address', MyAddressPage, { operations: { 'registration/getUserAddressesV2': answer } });
    const book = TestBed.inject(AddressBook);
    const fetching = book.fetch();
    // Makes sure that the request left before the entry is stored, so that its answer is the older
    // one.
    await vi.waitFor(() => expect(answer).toHaveBeenCalled());
    await book.store(ZURICH);

    older.resolve([]);
    await fetching;
    // The late, empty answer must not clear the table of the entry that was stored in between.
    expect(await TestBed.inject(UserAddressDao).verifyUserAddressDataExist()).toBe(true);
  });

  it("keeps an entry that the backend doesn't delete, and says so", async () => {
    const phone = await aDrawer('selected-address-popover', SelectedAddressPopoverPage, {
      faults: { 'registration/deleteUserAddress': 'outage' },
    });
    const alerts = TestBed.inject(AlertUtil);
    // Runs the work directly, so that the deletion goes ahead without its alert.
    vi.spyOn(alerts, 'while').mockImplementation((work) => work());
    const told = vi.spyOn(alerts, 'showSystemError').mockResolvedValue();
    phone.confirm.mockResolvedValue(true);
    const [, addressItem] = (await TestBed.inject(AddressBookService).getUserAddressesOnline()) ?? [];
    // Puts one entry into the table, so that a wrongly deleted one would be missed at the end.
    await TestBed.inject(AddressBook).store(addressItem);

    await (await phone.open({ addressItem })).press('button', 'common_buttonDelete');
    await vi.waitFor(() => expect(told).toHaveBeenCalled());
    // deleteUserAddress asks the backend first, so its failure ends the deletion before the table
    // is touched.
    expect(await TestBed.inject(UserAddressDao).verifyUserAddressDataExist()).toBe(true);
  });
});
