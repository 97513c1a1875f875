import { TestBed } from '@angular/core/testing';
import { FromMeShipmentCreation } from '@app/core/records/from-me-shipment';
import { provideTestDatabase } from '@app/testing/database';
import { Database } from '../database';
import { InitDao } from './init.dao';
import { CreatedShipmentsDao } from './shipments/created-shipments.dao';
import { UserAddressDao } from './user-address.dao';

describe('tables of the device database', () => {
  let database: Database;
  let dao: InitDao;

  const tables = () => database.all<{ name: string }>("SELECT name FROM sqlite_schema WHERE type = 'table' ORDER BY name");

  /** The tables that hold something, in capitals. */
  const filledTables = async () => {
    const names: string[] = [];
    for (const { name } of await tables()) if (await database.first(`SELECT 1 FROM "${name}"`)) names.push(name.toUpperCase());
    return names;
  };

  const fillAll = async () => {
    for (const { name } of await tables()) await database.run(`INSERT INTO "${name}" DEFAULT VALUES`);
  };

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    database = TestBed.inject(Database);
    dao = TestBed.inject(InitDao);
    expect(await dao.createTables()).toBe('success');
    await fillAll();
  });

  it('has all 38, and creating them again loses no row', async () => {
    await dao.createTables();

    expect(await filledTables()).toHaveLength(38);
  });

  it('gets what the file of an earlier release lacks, and keeps its rows', async () => {
    await database.run('DROP TABLE FEATURES');
    await database.run('ALTER TABLE TBL_COUNTRIES DROP COLUMN cmsName');

    await dao.createMissing();

    expect(await tables()).toHaveLength(38);
    expect(await database.all('SELECT cmsName FROM TBL_COUNTRIES')).toEqual([{ cmsName: null }]);
    expect(await filledTables()).toHaveLength(37);
  });

  it('gets them also when they were dropped after it had been found whole', async () => {
    await dao.createMissing();
    await dao.dropUserTables();

    await dao.createMissing();

    expect(await tables()).toHaveLength(38);
  });

  it('lets the root create them while the splash page drops and creates them', async () => {
    await Promise.all([dao.dropAllTables(), dao.createTables(), dao.createTables()]);

    expect(await tables()).toHaveLength(38);
    expect(await filledTables()).toEqual([]);
  });

  it('leaves nothing of one user to the next when somebody signs out', async () => {
    await dao.truncateUserTables();

    expect(await filledTables()).toEqual([
      'DATA_SYNC_CONFIG',
      'FEATURES',
      'TBL_ADDRESSSETTINGS',
      'TBL_CONTACTUS',
      'TBL_COUNTRIES',
      'TBL_COUNTRYSETTING',
      'TBL_COUNTRY_CURRENCIES',
      'TBL_COUNTRY_POSTCODEFORMAT',
      'TBL_COUNTRY_SVP_LISTING',
      'TBL_CURRENCIES_NEW',
      'TBL_INFO_ALERTS',
      'TBL_LANGUAGEJSON',
      'TBL_LEGALS',
      'TBL_PACKAGES',
      'TBL_SUPPORTED_COUNTRIES',
      'TBL_SUPPORTED_LANGUAGES',
      'TBL_TRACK_SHIPMENT',
      'TBL_TRADING_BLOC',
    ]);
  });

  it('gets nothing of the user back who signs out while lists are being stored', async () => {
    const created = TestBed.inject(CreatedShipmentsDao);
    const shipment: FromMeShipmentCreation = { _id: '1', type: 'ClickFlow', referenceNo: '77' };
    const storing = [
      TestBed.inject(UserAddressDao).replaceAll([{ _id: '1', ctryCd: 'BE', name: 'Ann Peeters' }]),
      created.replaceShipmentCreations([shipment]),
      created.saveShipmentCreations([shipment]),
    ];
    await Promise.all([dao.truncateUserTables(), ...storing]);

    expect(await filledTables()).not.toEqual(expect.arrayContaining([expect.stringMatching(/USERADDRESS|SHIPMENTCREATION/)]));
  });

  it('keeps the communication preferences when the terms are agreed again', async () => {
    await dao.dropUserTables();
    await dao.createMissing();

    expect(await tables()).toHaveLength(38);
    expect(await filledTables()).toEqual(expect.arrayContaining(['TBL_COMM_PREFERENCE', 'TBL_INVORA_COMM_PREFERENCE']));
    expect(await filledTables()).toHaveLength(21);
  });
});
