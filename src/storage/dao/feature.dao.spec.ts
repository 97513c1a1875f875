import { TestBed } from '@angular/core/testing';
import { provideTestDatabase } from '@app/testing/database';
import { Database } from '../database';
import { FeatureDao } from './feature.dao';
import { InitDao } from './init.dao';

describe('a feature of the country', () => {
  let dao: FeatureDao;

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    await TestBed.inject(InitDao).createTables();
    dao = TestBed.inject(FeatureDao);
  });

  const answers = (code: string) => Promise.all([dao.findCountryBaseFeatureStatus(code), dao.findCountryBaseFeatureIsNewStatus(code)]);

  it('is on only while the country has it active', async () => {
    expect(await dao.findCountryDeliveryPreference()).toBe(false);

    await dao.saveOrUpdate([
      { code: 'DeliveryPreference', active: 'Y', isNew: 'N', seq: '3' },
      { code: 'Chat', active: 'N' },
      { code: 'QVX', active: 'Y' },
    ]);

    expect(await dao.findCountryDeliveryPreference()).toBe(true);
    expect(await answers('DeliveryPreference')).toEqual([true, { code: 'DeliveryPreference', active: 'Y', isNew: 'N', seq: 3 }]);
    expect(await answers('QVX')).toEqual([true, { code: 'QVX', active: 'Y', seq: 0 }]);
    expect(await answers('Chat')).toEqual([false, null]);
    expect(await answers('Legal')).toEqual([false, null]);
  });

  it('stays on, but is not called new, when the database fails', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    await TestBed.inject(Database).run('DROP TABLE FEATURES');

    expect(await answers('Chat')).toEqual([true, null]);
    await expect(dao.findCountryDeliveryPreference()).rejects.toMatchObject({ code: 'failed' });
  });
});
