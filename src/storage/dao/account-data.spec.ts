import { TestBed } from '@angular/core/testing';
import { provideTestDatabase } from '@app/testing/database';
import { AccountNoDao } from './account-no.dao';
import { CommPreferenceDao, InvoraCommPreferenceDao } from './comm-preference.dao';
import { InitDao } from './init.dao';

beforeEach(async () => {
  TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
  await TestBed.inject(InitDao).createTables();
});

describe('customer account numbers', () => {
  it('keep their zeros in front', async () => {
    const dao = TestBed.inject(AccountNoDao);
    await dao.replaceAll(['0012340', '450.0', '99'].map((accNo) => ({ _id: accNo, accNo })));

    expect((await dao.getUserAccountList()).map(({ accountNo }) => accountNo)).toEqual(['0012340', '450', '99']);
  });

  it('are added one by one and replaced as a list', async () => {
    const dao = TestBed.inject(AccountNoDao);
    await dao.replaceAll([{ _id: '1', accNo: '111' }]);
    await dao.saveOrUpdate([{ _id: '2', accNo: '222', isLocalImp: 'N' }]);
    expect(await dao.getUserAccountListLcl()).toEqual([{ _id: '1', accountNo: '111', localImp: '' }]);
    expect(await dao.getUserAccountList()).toHaveLength(2);

    await dao.deleteAccountNo('1');
    expect(await dao.getUserAccountList()).toEqual([{ _id: '2', accountNo: '222', localImp: 'N' }]);

    await dao.replaceAll([]);
    expect(await dao.getUserAccountList()).toEqual([]);
  });
});

describe('communication preferences', () => {
  it("keeps the app's and the billing portal's apart", async () => {
    const app = TestBed.inject(CommPreferenceDao);
    const portal = TestBed.inject(InvoraCommPreferenceDao);
    await app.saveOrUpdate([
      { commPrefType: 'EML', isActive: 'Y' },
      { commPrefType: 'PSH', isActive: 'N' },
      { commPrefType: 'EML', isActive: 'N' },
    ]);
    await portal.saveOrUpdate([{ commPrefType: 'PSH', isActive: 'N' }]);
    await portal.updateCommPrefIndicator('PSH', 'Y');

    expect(await app.getCommPreferenceList()).toEqual([
      { commPrefType: 'EML', isActive: 'Y', isChecked: true, isInfo: false },
      { commPrefType: 'PSH', isActive: 'N', isChecked: false, isInfo: true },
    ]);
    expect(await portal.getCommPreferenceList()).toEqual([{ commPrefType: 'PSH', isActive: 'Y', isChecked: true, isInfo: false }]);
  });
});
