/*
 * Drives the engine on in-memory SQLite through two shortages, no memory for bound texts and no
 * pages left in the database, and checks the calls that follow.
 */
import initSqlite from '@sqlite.org/sqlite-wasm';
import { DatabaseEngine } from './database.engine';

it('damages nobody’s memory after a text that there was no room for', async () => {
  const sqlite = await initSqlite();
  const { wasm } = sqlite;
  const engine = new DatabaseEngine(sqlite, new sqlite.oo1.DB(':memory:'));
  engine.query('SELECT ?', ['x'.repeat(100)]);
  vi.spyOn(wasm, 'alloc').mockImplementationOnce(() => {
    throw new Error('Out of memory');
  });
  expect(() => engine.query('SELECT ?', ['x'.repeat(1000)])).toThrow('Out of memory');

  // Somebody else now gets the place of the first text.
  const place = wasm.alloc(300);
  const content = () => wasm.heap8u().subarray(place, place + 300);
  content().fill(7);
  // Asks for 3 × 100 + 1 = 301 bytes, as at first: an engine that still held the freed address
  // would write over the sevens.
  engine.query('SELECT ?', ['x'.repeat(100)]);

  expect(new Set(content())).toEqual(new Set([7]));
});

it('goes on in memory when the storage is full, with all that was stored and the change that failed', async () => {
  const sqlite = await initSqlite();
  const file = new sqlite.oo1.DB(':memory:');
  const engine = new DatabaseEngine(sqlite, file);
  engine.query('CREATE TABLE parcels (awb TEXT)', []);
  engine.query('INSERT INTO parcels VALUES (?)', ['1']);
  file.exec('PRAGMA max_page_count = 3');
  expect(engine.isFull).toBe(false);

  // The long text needs about five pages of SQLite's usual 4096 bytes. The failed attempt is
  // rolled back before the whole batch runs again on the copy, so '2' is stored once.
  engine.transact({ texts: ['INSERT INTO parcels VALUES (?)'], order: [0, 0], values: [['2'], ['x'.repeat(20_000)]] });

  expect(engine.query('SELECT awb FROM parcels', []).rows).toEqual([['1'], ['2'], ['x'.repeat(20_000)]]);
  expect(engine.isFull).toBe(true);
});
