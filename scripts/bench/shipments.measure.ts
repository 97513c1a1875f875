import type { BrowserContext } from '@playwright/test';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import { openDatabasePage } from './database-page.ts';
import type { Measure } from './measure.ts';

const SHIPMENTS = 10_000;
const CHANGES = 100;
const PAGES = 100;
const PAGE_SIZE = 50;
const ROUNDS = 3;

/** What a tracked shipment holds. */
const COLUMNS = (
  '_id airWayBill sender receiver status details pickupDate pickupTime eddDate eddTime deliveredDate deliveredTime isShipmentToMe orgSrvCd ' +
  'destSrvCd senderReference senderAddress1 senderAddress2 senderAddress3 senderCtryCd senderCtyNm senderCtyDist senderZip receiverAddress1 ' +
  'receiverAddress2 receiverAddress3 receiverCtryCd receiverCtyNm receiverZip receiverServicePointName readStatus checkPoint isNCCheckpoint ' +
  'vydLink shipmentCreatedDate actionRequired actionDesc earliestCheckPoint earliestCheckPointDate earliestCheckPointTime eta popInd ' +
  'receiverCtyDist'
).split(' ');

const SQL = {
  drop: 'DROP TABLE IF EXISTS shipments',
  create: `CREATE TABLE shipments (${COLUMNS.map((column) => `${column} TEXT`).join()}, PRIMARY KEY (_id, airWayBill))`,
  save: `INSERT INTO shipments (${COLUMNS.join()}) VALUES (${COLUMNS.map(() => '?').join()})`,
  change: `UPDATE shipments SET readStatus = 'Y' WHERE _id = ? AND airWayBill = ?`,
  page: `SELECT ${COLUMNS.join()}, CASE WHEN status = 'DELIVERED' THEN '2126-01-01' ELSE eddDate END AS eddSortedDate
    FROM shipments WHERE isShipmentToMe = 'Y' ORDER BY eddSortedDate, eddTime LIMIT ${PAGE_SIZE} OFFSET ?`,
};

const WORK = { sql: SQL, shipments: shipments(), changes: CHANGES, pages: PAGES, pageSize: PAGE_SIZE, rounds: ROUNDS };
type Work = typeof WORK;
/** The best time of each kind over all rounds. */
type Times = Record<'save' | 'change' | 'page', number>;

export const measure: Measure = {
  title: 'Shipments in the device database, against Node’s own SQLite with the same settings',
  async run(browser) {
    const app = await inApp(browser);
    const node = inNode();
    return [
      { what: `save ${SHIPMENTS.toLocaleString('en')} in one transaction`, app: app.save, reference: node.save },
      { what: `change ${CHANGES} one by one`, app: app.change, reference: node.change },
      { what: `the same, Node syncing each to the disk`, app: app.change, reference: node.syncedChange },
      { what: `read ${PAGES} pages of ${PAGE_SIZE}`, app: app.page, reference: node.page },
    ];
  },
};

async function inApp(browser: BrowserContext): Promise<Times> {
  const page = await openDatabasePage(browser);
  return page.evaluate(async ({ sql, shipments, changes, pages, pageSize, rounds }: Work) => {
    const best: Times = { save: Infinity, change: Infinity, page: Infinity };
    const time = async (kind: keyof Times, work: () => Promise<unknown>) => {
      const start = performance.now();
      await work();
      best[kind] = Math.min(best[kind], performance.now() - start);
    };
    for (let round = 0; round < rounds; round++) {
      await database.run(sql.drop);
      await database.run(sql.create);
      await time('save', () => database.batch(shipments.map((values) => [sql.save, values])));
      await time('change', async () => {
        for (const [id, waybill] of shipments.slice(0, changes)) await database.run(sql.change, [id, waybill]);
      });
      await time('page', async () => {
        for (let number = 0; number < pages; number++) {
          const rows = await database.all(sql.page, [number * pageSize]);
          if (rows.length !== pageSize) throw new Error(`Page ${number} has ${rows.length} rows`);
        }
      });
    }
    return best;
  }, WORK);
}

function inNode(): Times & { syncedChange: number } {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'));
  const database = new DatabaseSync(join(folder, 'shipments.db'));
  const best = { save: Infinity, change: Infinity, syncedChange: Infinity, page: Infinity };
  const time = (kind: keyof typeof best, work: () => void) => {
    const start = performance.now();
    work();
    best[kind] = Math.min(best[kind], performance.now() - start);
  };
  database.exec('PRAGMA locking_mode=exclusive; PRAGMA journal_mode=wal; PRAGMA synchronous=normal');
  for (let round = 0; round < ROUNDS; round++) {
    database.exec(SQL.drop);
    database.exec(SQL.create);
    time('save', () => {
      const save = database.prepare(SQL.save);
      database.exec('BEGIN');
      for (const values of WORK.shipments) save.run(...values);
      database.exec('COMMIT');
    });
    const change = (first: number) => {
      const statement = database.prepare(SQL.change);
      for (const [id, waybill] of WORK.shipments.slice(first, first + CHANGES)) statement.run(id, waybill);
    };
    time('change', () => change(0));
    database.exec('PRAGMA synchronous=full');
    time('syncedChange', () => change(CHANGES));
    database.exec('PRAGMA synchronous=normal');
    time('page', () => {
      const page = database.prepare(SQL.page);
      for (let number = 0; number < PAGES; number++) page.all(number * PAGE_SIZE);
    });
  }
  database.close();
  rmSync(folder, { recursive: true });
  return best;
}

function shipments(): string[][] {
  return Array.from({ length: SHIPMENTS }, (_, number) => {
    const day = String((number % 28) + 1).padStart(2, '0');
    const known: Record<string, string> = {
      _id: `5f1e${number.toString(16).padStart(20, '0')}`,
      airWayBill: String(7_000_000_000 + number * 7),
      sender: 'Brouwerij De Kroon',
      receiver: 'Zoë Łukasiewicz',
      status: number % 3 ? 'IN TRANSIT' : 'DELIVERED',
      eddDate: `2026-01-${day}`,
      eddTime: `${String(number % 24).padStart(2, '0')}:00`,
      isShipmentToMe: 'Y',
      readStatus: 'N',
      isNCCheckpoint: 'N',
    };
    return COLUMNS.map((column) => known[column] ?? (column.endsWith('Date') ? `2025-12-${day}` : `${column} ${number % 97}`));
  });
}
