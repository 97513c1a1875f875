/*
 * Checks on a test database that the settings stay a single record, whether they are replaced
 * whole or changed field by field.
 */
import { TestBed } from '@angular/core/testing';
import { provideTestDatabase } from '@app/testing/database';
import { InitDao } from './init.dao';
import { UserSettingsDao } from './user-settings.dao';

beforeEach(async () => {
  TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
  await TestBed.inject(InitDao).createTables();
});

it('keeps one record of settings, and changes only what is given', async () => {
  const dao = TestBed.inject(UserSettingsDao);
  expect(await dao.getUserSetting()).toEqual({});
  await dao.update({ languageCd: 'nl' });
  expect(await dao.getUserSetting()).toEqual({ languageCd: 'nl' });

  await dao.saveOrUpdate([{ _id: 'user', languageCd: 'fr' }]);
  await dao.saveOrUpdate([{ _id: '1', languageCd: 'en', notifyInfo: 'Y', logo: 'aGk=' }]);
  await dao.saveOrUpdate([]);
  // The id serves only to create a first record, so 1 stays. The empty logo overwrites the old
  // one, while fields that aren't given keep their values.
  await dao.update({ _id: 'user', signatureName: 'Ana', logo: '' });

  expect(await dao.getUserSetting()).toEqual({ _id: '1', languageCd: 'en', notifyInfo: 'Y', logo: '', signatureName: 'Ana' });
});
