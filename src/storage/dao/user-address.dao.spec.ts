/*
 * Checks the address book on a test database that knows two countries, Belgium and France. The
 * tests mix the two ways in which addresses arrive, the backend's whole book through replaceAll
 * and changes on the phone through the other methods, because the DAO stamps the latter with a
 * time and lets recent ones win over the book. Most results are read through getUserAddress, which
 * leaves out deleted addresses and those in unknown countries.
 */
import { TestBed } from '@angular/core/testing';
import { UserAddress } from '@app/core/records/user-address';
import { setClock } from '@app/testing/clock';
import { provideTestDatabase } from '@app/testing/database';
import { CountryDao } from './country.dao';
import { InitDao } from './init.dao';
import { UserAddressDao } from './user-address.dao';

describe('address book', () => {
  let dao: UserAddressDao;

  const own = (_id: string, others: Partial<UserAddress> = {}): UserAddress => ({
    _id,
    ctryCd: 'BE',
    isMyAddress: 'Y',
    isDefault: 'N',
    ...others,
  });
  const contact = (_id: string, others: Partial<UserAddress> = {}) => own(_id, { isMyAddress: 'N', ...others });
  const ids = (addresses: UserAddress[]) => addresses.map(({ _id }) => _id);
  // Looks through own addresses and contacts alike, so a contact left as default would show up
  // too.
  const defaults = async () => ids((await dao.getUserAddress()).filter(({ isDefault }) => isDefault === 'Y'));

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    await TestBed.inject(InitDao).createTables();
    // France has an empty cmsName, so lists have to fall back on CtryNm.
    await TestBed.inject(CountryDao).saveOrUpdateCountries([
      { CtryCd: 'BE', CtryNm: 'BELGIUM', cmsName: 'Belgium' },
      { CtryCd: 'FR', CtryNm: 'FRANCE', cmsName: '' },
    ]);
    dao = TestBed.inject(UserAddressDao);
  });

  it('answers for an empty book', async () => {
    expect(await dao.getUserAddress()).toEqual([]);
    expect(await dao.verifyUserAddressDataExist()).toBe(false);
    expect([await dao.checkFirstDefaultAddress(), await dao.takeFirstRecord()]).toEqual([false, '']);
  });

  it('stores an edited address whole and in its place, and a new one behind', async () => {
    await dao.replaceAll([own('gone')]);
    await dao.replaceAll([own('1', { nickName: 'Home', USCINumber: '91' }), own('2')]);
    // Address 1 comes without its USCINumber, which must be gone afterwards and not survive from
    // the earlier record. Its row is updated in place, so it still precedes 2.
    await dao.saveOrUpdate([own('3'), own('1', { nickName: 'Office' })]);

    expect(await dao.getUserProfileAddress()).toEqual(
      [own('1', { nickName: 'Office' }), own('2'), own('3')].map((address) => ({ ...address, ctryNm: 'Belgium' })),
    );
  });

  it('keeps what was just changed here while the backend’s book is some minutes behind', async () => {
    const before = [own('1', { nickName: 'Home', isDefault: 'Y' }), own('2'), contact('3'), contact('gone')];
    // An absent nickname leaves two spaces, as in "3  N". Sorting takes the order of the list out
    // of the comparison.
    const book = async () =>
      (await dao.getUserAddress()).map(({ _id, nickName = '', isDefault }) => `${_id} ${nickName} ${isDefault}`).sort();
    await dao.replaceAll(before);
    await dao.saveOrUpdate([own('2', { nickName: 'Flat' }), contact('4', { nickName: 'Mia' })]);
    // Choosing a default stamps every row as changed, so the next book can't bring back 1 as the
    // default.
    await dao.setAsDefault('2');
    await dao.deleteData('gone');

    // This book still names the deleted address and lacks 4. The recent deletion hides the one,
    // and the other is added to what the book holds.
    await dao.replaceAll([...before, contact('5')]);
    expect(await book()).toEqual(['1 Home N', '2 Flat Y', '3  N', '4 Mia N', '5  N']);

    // Six minutes later no change counts as recent, so 4 disappears and the deleted address
    // returns.
    setClock(new Date(Date.now() + 360_000)); // by now the book is right
    await dao.replaceAll(before);
    expect(await book()).toEqual(['1 Home Y', '2  N', '3  N', 'gone  N']);
  });

  it('loses nothing that is saved while the book comes', async () => {
    // A save that fell between the reading and the writing of replaceAll would be wiped out, as 2
    // is neither in the book nor among the rows read.
    await Promise.all([dao.replaceAll([own('1')]), dao.saveOrUpdate([own('2')])]);
    expect(ids(await dao.getUserAddress())).toEqual(['1', '2']);
  });

  it('has the default address of the backend beside one that was just added here', async () => {
    await dao.replaceAll([own('1', { isDefault: 'Y' }), contact('3')]);
    await dao.saveOrUpdate([own('2')]);

    // Only 2 of the three rows was changed here, so no default was chosen on the phone: 2 keeps
    // its local fields but takes isDefault from the book.
    await dao.replaceAll([own('1'), own('2', { isDefault: 'Y' }), contact('3')]);

    expect(await defaults()).toEqual(['2']);
  });

  it('names countries as the app does, and lists no address where nothing can be shipped', async () => {
    await dao.saveOrUpdate([
      contact('1', { ctryNm: 'Belgique' }),
      contact('2', { ctryCd: 'FR', ctryNm: 'La France', isDefault: 'Y' }),
      contact('3', { ctryCd: 'XX', ctryNm: 'Nowhere', isDefault: 'Y', nickName: 'x' }),
    ]);
    const names = (addresses: UserAddress[]) => addresses.map(({ ctryNm }) => ctryNm);

    // The default comes first, hence France before Belgium, and XX is missing because no country
    // matches it.
    expect(names(await dao.getUserAddress())).toEqual(['FRANCE', 'Belgium']);
    // This query prefers the name saved with the address to CtryNm when cmsName is empty.
    expect(names(await dao.getFirstDefaultAddressNew('FR'))).toEqual(['La France']);
  });

  it('has one default, which only an own address can be', async () => {
    await dao.saveOrUpdate([own('1', { isDefault: 'Y' }), own('2'), contact('3', { isDefault: 'Y' })]);

    await dao.setAsDefault('2');
    expect(await defaults()).toEqual(['2']);

    // Neither a contact nor an unknown id may clear the present default.
    for (const id of ['3', 'unknown']) await dao.setAsDefault(id);
    expect(await defaults()).toEqual(['2']);
  });

  it('asks for another default when the deleted address was it', async () => {
    // The default contact 0 doesn't count as an own default. Deleting 2 therefore asks for
    // another, and 3 is the first own address left, as 1 keeps nothing but its id.
    await dao.saveOrUpdate([contact('0', { isDefault: 'Y' }), own('1'), own('2', { isDefault: 'Y' }), own('3')]);

    expect(await dao.deleteData('1')).toBe('');
    expect(await dao.deleteData('2')).toBe('3');
    expect(await dao.deleteData('3')).toBe('');
  });
});
