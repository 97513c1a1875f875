/*
 * Tests the database service, and the helpers that build its statements, on a test connection. The
 * first group creates a table before each test and sends its reads and writes through the service.
 * The second group wraps the function that opens connections, to make the first attempt fail or to
 * record how it was called.
 */
import { Injectable } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTestDatabase } from '@app/testing/database';
import { BaseDao } from './base.dao';
import { Database, OPEN_CONNECTION } from './database';
import { DatabaseFailure } from './database.connection';
import { insertOrReplace, updateOrInsert } from './statements';

@Injectable({ providedIn: 'root' })
class ParcelDao extends BaseDao {}

describe('device database', () => {
  let database: Database;

  beforeEach(async () => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    database = TestBed.inject(Database);
    // The first statement also opens the connection, so the tests start with it ready.
    await database.run('CREATE TABLE parcels (awb TEXT PRIMARY KEY, weight NUMERIC, "read" TEXT)');
  });

  const waybills = async () => (await database.all<{ awb: string }>('SELECT awb FROM parcels ORDER BY awb')).map(({ awb }) => awb);
  const parcels = (...awbs: string[]) =>
    insertOrReplace(
      'parcels',
      ['awb'],
      awbs.map((awb) => ({ awb })),
    );

  it('runs statements in the order in which they were issued, though nobody waited', async () => {
    // The calls wait for the same connection promise and go on in the order of issue: the first
    // read sees 1, 2 and 3, the second comes after the delete and sees 1 and 3.
    const answers = [
      database.run('DELETE FROM parcels'),
      database.batch(parcels('1', '2', '3')),
      waybills(),
      database.run('DELETE FROM parcels WHERE awb = ?', ['2']),
      waybills(),
    ];

    expect(await Promise.all(answers)).toEqual([undefined, undefined, ['1', '2', '3'], undefined, ['1', '3']]);
  });

  it('leaves everything as it was when one statement of a batch fails, and goes on', async () => {
    await database.batch(parcels('kept'));
    // The delete and the first insert succeed; the plain insert of the same key then breaks the
    // primary key, and the rollback brings `kept` back. `next` is issued before the failure is
    // known and has its own transaction.
    const failing = database.batch([['DELETE FROM parcels'], ...parcels('new'), ['INSERT INTO parcels (awb) VALUES (?)', ['new']]]);
    const next = database.batch(parcels('next'));

    await expect(failing).rejects.toThrow('UNIQUE constraint failed: parcels.awb');
    await next;
    expect(await waybills()).toEqual(['kept', 'next']);
  });

  it('gives values back as they were bound', async () => {
    const texts = [`O'Neill"; DROP TABLE parcels; --`, '', '東京 🚚 Łódź', 'x'.repeat(100_000)];
    for (const text of texts) {
      await database.batch(parcels(text));
      expect(await database.first('SELECT awb FROM parcels WHERE awb = ?', [text])).toEqual({ awb: text });
    }
    // The large number is 2^53 − 1, the highest safe integer in JavaScript. `undefined` and `null`
    // are both bound as NULL.
    expect(
      await database.first('SELECT ? AS large, ? AS part, ? AS missing, ? AS no', [9_007_199_254_740_991, 0.1, undefined, null]),
    ).toEqual({
      large: 9_007_199_254_740_991,
      part: 0.1,
      missing: null,
      no: null,
    });
  });

  it.each([
    ['a table that was never created', 'SELECT * FROM nowhere', [], 'no such table: nowhere'],
    ['a value too few, which would store the former one again', 'INSERT INTO parcels (awb, weight) VALUES (?, ?)', ['1'], '1 values for 2'],
    ['an object in place of its text', 'SELECT ?', [{ awb: '1' }], 'Value 1 is an object'],
  ])('refuses %s', async (_, text, values, message) => {
    // The rejection becomes a value, so that code and message are checked together; a statement
    // that succeeded would give undefined and fail the match.
    const failure = await database.run(text, values).catch((error: unknown) => error);

    expect(failure).toMatchObject({ code: 'failed', message: expect.stringContaining(message) });
  });

  it('sees columns that were added after a query was first run', async () => {
    await database.batch(parcels('1'));
    // Leaves the prepared statement in the engine's cache for the same text below. The engine
    // reads column names after stepping, when SQLite has taken in the changed table.
    await database.all('SELECT * FROM parcels');
    await database.run('ALTER TABLE parcels ADD COLUMN colour TEXT');

    expect(await database.first('SELECT * FROM parcels')).toEqual({ awb: '1', weight: null, read: null, colour: null });
  });

  it('updates the row that a record belongs to, and inserts the record when there is none', async () => {
    await database.run('INSERT INTO parcels VALUES (?, ?, ?)', ['1', 5, 'Y']);
    // The record without a weight inserts row 2 with NULL, and the next one updates it to 7.
    // `read` isn't among the written columns, so row 1 keeps its Y.
    await database.batch(
      updateOrInsert('parcels', ['awb'], ['awb', 'weight'], [{ awb: '1', weight: 6 }, { awb: '2' }, { awb: '2', weight: 7 }]),
    );

    expect(await database.all('SELECT * FROM parcels')).toEqual([
      { awb: '1', weight: 6, read: 'Y' },
      { awb: '2', weight: 7, read: null },
    ]);
  });

  it('marks and deletes the rows that match, and succeeds when none does', async () => {
    const dao = TestBed.inject(ParcelDao);
    await database.batch(parcels("1'", '2'));

    expect(await dao.markRecordAsRead('parcels', 'read', 'awb = ?', ["1'"])).toBe('success');
    // Row 2 has no weight, and NULL = 7 isn't true, so nothing is deleted.
    expect(await dao.deleteRecord('parcels', 'awb = ? AND weight = ?', ['2', 7])).toBe('success');

    expect(await database.all('SELECT awb, "read" FROM parcels')).toEqual([
      { awb: "1'", read: 'Y' },
      { awb: '2', read: null },
    ]);
  });
});

describe('a database that can not be opened', () => {
  it('tells why, fails every statement and can be tried again', async () => {
    const { useValue: open } = provideTestDatabase();
    const openConnection = vi.fn(open).mockRejectedValueOnce(new DatabaseFailure('unsupported', 'private window'));
    TestBed.configureTestingModule({ providers: [{ provide: OPEN_CONNECTION, useValue: openConnection }] });
    const database = TestBed.inject(Database);

    await expect(database.all('SELECT 1')).rejects.toMatchObject({ code: 'unsupported' });
    // The rejected promise is kept, so this fails without opening again; only the first attempt is
    // made to fail, and a second would have succeeded.
    await expect(database.run('SELECT 1')).rejects.toMatchObject({ code: 'unsupported' });
    expect(database.availability()).toBe('unsupported');

    await database.open();
    expect(database.availability()).toBe('ready');
    expect(await database.first('SELECT 1 AS one')).toEqual({ one: 1 });
  });

  it('starts over with an empty file, even when somebody asks for something meanwhile', async () => {
    const { useValue: open } = provideTestDatabase();
    const openConnection = vi.fn(open);
    TestBed.configureTestingModule({ providers: [{ provide: OPEN_CONNECTION, useValue: openConnection }] });
    const database = TestBed.inject(Database);
    await database.run('CREATE TABLE damaged (id)');

    // `startOver` sets the new connection before it first waits, so the query joins it. Otherwise
    // the query would open one itself, and a further `[false]` would be recorded.
    await Promise.all([database.startOver(), database.all('SELECT 1')]);

    await expect(database.all('SELECT * FROM damaged')).rejects.toThrow('no such table');
    expect(openConnection.mock.calls).toEqual([[false], [true]]);
  });
});
