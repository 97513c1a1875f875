import { TestBed } from '@angular/core/testing';
import { Globals } from '@app/core/globals/globals';
import { Database, OPEN_CONNECTION } from '@app/storage/database';
import { Connection, DatabaseFailure } from '@app/storage/database.connection';
import { provideTestDatabase } from '@app/testing/database';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { DatabasePatching } from './database-patching';

const COLOUR = 'ALTER TABLE parcels ADD COLUMN colour TEXT';
const WEIGHT = 'ALTER TABLE parcels ADD COLUMN weight TEXT';

describe('the device database at the start', () => {
  let device: TestDevice;
  let file: Promise<Connection>;

  /** The app starts on the same phone; `patches` came with it. */
  async function start(patches: object[] = []): Promise<void> {
    vi.stubGlobal('fetch', async () => Response.json(patches));
    TestBed.resetTestingModule();
    const openFile = { provide: OPEN_CONNECTION, useValue: async () => ({ ...(await file), close: () => undefined }) };
    TestBed.configureTestingModule({ providers: [provideTestDevice(device), openFile] });
    const patching = TestBed.inject(DatabasePatching);
    await patching.checkForDbPatching();
    await patching.replaceLostTables();
  }
  const all = (query: string) => TestBed.inject(Database).all(query);

  beforeEach(async () => {
    device = new TestDevice();
    const connection = await provideTestDatabase().useValue();
    file = Promise.resolve({
      query: connection.query.bind(connection),
      transact: connection.transact.bind(connection),
      close: () => undefined,
      isFull: false,
    });
    await start();
    await TestBed.inject(Database).run('CREATE TABLE parcels (awb TEXT)');
    await TestBed.inject(Database).run("INSERT INTO parcels VALUES ('1')");
    await device.store.set('APP_USER', { userId: '7' });
    await device.store.set('DATABASE_VERSION', 50);
  });

  afterEach(() => vi.unstubAllGlobals());

  it('gets the patches above its version, and nothing is lost when the app is killed right after them', async () => {
    const patches = [
      { version: 50, queries: ['DROP TABLE parcels'] },
      { version: 51, queries: [COLOUR] },
      { version: 52, queries: [WEIGHT] },
    ];
    await start(); // the release before, which has looked for missing tables
    await device.store.set('DATABASE_VERSION', 50);
    await start(patches);
    await vi.waitFor(async () => expect(await device.store.get('DATABASE_VERSION')).toBe(52));
    await device.store.set('DATABASE_VERSION', 50); // as it was when the app died
    await start(patches);

    expect(await all('SELECT * FROM parcels')).toEqual([{ awb: '1', colour: null, weight: null }]);
    expect(await device.store.has('APP_USER')).toBe(true);
  });

  it('begins anew when a patch fails', async () => {
    await start([{ version: 51, queries: [COLOUR, 'DROP TABLE nowhere'] }]);

    expect(await all('SELECT * FROM parcels')).toEqual([{ awb: '1' }]);
    expect(await all('SELECT * FROM FEATURES')).toEqual([]);
    expect(await device.store.has('APP_USER')).toBe(false);
    expect(TestBed.inject(Globals).currentDbVersion()).toBe(52);
  });

  it('gives up nothing when a browser loses its connection before it has the patches', async () => {
    const starting = start();
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('Failed to fetch')));

    await expect(starting).rejects.toMatchObject({ code: 'backend' });
    expect(await device.store.has('APP_USER')).toBe(true);
  });

  it('gives up nothing as long as another tab uses the file', async () => {
    const free = file;
    file = Promise.reject(new DatabaseFailure('in-use', 'another tab'));
    await device.store.remove('DATABASE_VERSION');

    await expect(start()).rejects.toMatchObject({ code: 'in-use' });
    expect(await device.store.has('APP_USER')).toBe(true);
    file = free;
  });
});
