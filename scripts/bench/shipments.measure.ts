/*
 * Times the app's own storage code in a page and then plays the SQL that it issued to Node's
 * SQLite, which gives the reference. The page names its columns, shipments are made up for these,
 * and `inApp` brings back its best times with the statements as JSON text. `inNode` replays that
 * text kind by kind. The order create, save, change, page holds on both sides, since each kind
 * works on what the one before has left in the tables.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync, type SQLInputValue } from 'node:sqlite';
import { openAppPage, STARTED_APP } from './app-page.ts';
import type { Measure } from './measure.ts';

const SHIPMENTS = 10_000;
const CHANGES = 100;
/**
 * Together with PAGE_SIZE this reads 100 × 50 = 5,000 rows, half of what is saved. If it asked for
 * more than there are, a page would come up short and `inApp` would throw.
 */
const PAGES = 100;
const PAGE_SIZE = 50;
const ROUNDS = 3;

/**
 * Functions given to `page.evaluate` arrive as source text and see no imports of this module, so
 * the parts they need are hung on `globalThis`.
 */
const PAGE_SCRIPT = `${STARTED_APP}
  import { InitDao } from './src/storage/dao/init.dao';
  import { ShipmentListsDao } from './src/storage/dao/shipments/shipment-lists.dao';
  import { ShipmentsDao } from './src/storage/dao/shipments/shipments.dao';
  import { Database } from './src/storage/database';
  import { SHIPMENTS } from './src/storage/schema/user-tables';
  globalThis.storage = {
    columns: SHIPMENTS.columns,
    database: injector.get(Database),
    lists: injector.get(ShipmentListsDao),
    shipments: injector.get(ShipmentsDao),
    tables: injector.get(InitDao),
  };
`;

type Shipment = Record<string, string>;
type Statement = [text: string, values?: SQLInputValue[]];
type Kind = 'create' | 'save' | 'change' | 'page';

declare global {
  /** Parts of the app, inside the page. */
  const storage: {
    columns: string[];
    database: Record<'run' | 'all', (...statement: Statement) => Promise<unknown>> & { batch(statements: Statement[]): Promise<void> };
    lists: { getMyShipmentsByEDD(offset: number): Promise<unknown[]> };
    shipments: { saveOrUpdateToMe(shipments: Shipment[]): Promise<unknown>; markAsRead(shipment: Shipment): Promise<unknown> };
    tables: { dropAllTables(): Promise<unknown>; createTables(): Promise<unknown> };
  };
}

export const measure: Measure = {
  title: 'Shipments in the device database, against Node’s own SQLite with the same statements and settings',
  async run(browser) {
    const page = await openAppPage(browser, 'http://localhost/', PAGE_SCRIPT);
    const shipments = someShipments(await page.evaluate(() => storage.columns));
    // The constants go along as an argument for the same reason: `inApp` can't see them from
    // inside the page.
    const work = { shipments: JSON.stringify(shipments), changes: CHANGES, pages: PAGES, pageSize: PAGE_SIZE, rounds: ROUNDS };
    const { best: app, issued } = await page.evaluate(inApp, work);
    const statements = JSON.parse(issued) as Record<Kind, Statement[]>;
    const node = inNode(statements, 'normal');
    return [
      { what: `save ${SHIPMENTS.toLocaleString('en')} in one transaction`, app: app.save, reference: node.save },
      { what: `change ${CHANGES} one by one`, app: app.change, reference: node.change },
      { what: `the same, Node syncing each to the disk`, app: app.change, reference: inNode(statements, 'full').change },
      { what: `read ${PAGES} pages of ${PAGE_SIZE}`, app: app.page, reference: node.page },
    ];
  },
};

/** Runs in the page. Gives the best time of each kind of work, and the statements that the app issued for it. */
async function inApp(work: { shipments: string; changes: number; pages: number; pageSize: number; rounds: number }) {
  const shipments = JSON.parse(work.shipments) as Shipment[];
  const best = { create: Infinity, save: Infinity, change: Infinity, page: Infinity };
  const issued: Partial<Record<Kind, Statement[]>> = {};
  let noted: Statement[] = [];

  const { database } = storage;
  // From here on, what goes through `run` and `all` is noted before it is passed on. `bind` keeps
  // the database as `this` for the original method.
  for (const method of ['run', 'all'] as const) {
    const issue = database[method].bind(database);
    database[method] = (...statement) => (noted.push(statement), issue(...statement));
  }
  const batch = database.batch.bind(database);
  // Noted with its brackets, so that Node too replays the batch as one transaction instead of
  // committing each statement.
  database.batch = (statements) => (noted.push(['BEGIN'], ...statements, ['COMMIT']), batch(statements));

  const time = async (kind: Kind, task: () => Promise<unknown>) => {
    // Forgets what was issued outside the clock, such as the dropping of the tables.
    noted = [];
    const start = performance.now();
    await task();
    best[kind] = Math.min(best[kind], performance.now() - start);
    // Each round overwrites the list, so the last round's statements are handed over, while `best`
    // keeps the shortest time of all rounds.
    issued[kind] = noted.splice(0);
  };
  for (let round = 0; round < work.rounds; round++) {
    // Not timed. Without it, the second round would save over rows that are already there.
    await storage.tables.dropAllTables();
    await time('create', () => storage.tables.createTables());
    await time('save', () => storage.shipments.saveOrUpdateToMe(shipments));
    await time('change', async () => {
      for (const shipment of shipments.slice(0, work.changes)) await storage.shipments.markAsRead(shipment);
    });
    await time('page', async () => {
      for (let number = 0; number < work.pages; number++) {
        // Only the offset is passed, page 3 starting at row 150, so PAGE_SIZE has to equal the
        // app's own page size.
        const rows = await storage.lists.getMyShipmentsByEDD(number * work.pageSize);
        if (rows.length !== work.pageSize) throw new Error(`Page ${number} has ${rows.length} rows`);
      }
    });
  }
  return { best, issued: JSON.stringify(issued) };
}

function inNode(statements: Record<Kind, Statement[]>, synchronous: 'normal' | 'full'): Record<Kind, number> {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'));
  const best = { create: Infinity, save: Infinity, change: Infinity, page: Infinity };
  for (let round = 0; round < ROUNDS; round++) {
    // A new file for each round does here what dropping the tables does in the app.
    const database = new DatabaseSync(join(folder, `${round}.db`));
    database.exec(`PRAGMA locking_mode=exclusive; PRAGMA journal_mode=wal; PRAGMA synchronous=${synchronous}`);
    database.exec('PRAGMA secure_delete=on; PRAGMA cache_size=-16384'); // the cache that the browser's SQLite is built with
    for (const kind of ['create', 'save', 'change', 'page'] as const) {
      // A text that comes back is prepared once per kind and round, within the measured time.
      const prepared = new Map<string, ReturnType<DatabaseSync['prepare']>>();
      const start = performance.now();
      for (const [text, values = []] of statements[kind]) {
        const statement = prepared.get(text) ?? database.prepare(text);
        prepared.set(text, statement);
        statement.all(...values);
      }
      best[kind] = Math.min(best[kind], performance.now() - start);
    }
    database.close();
  }
  rmSync(folder, { recursive: true });
  return best;
}

function someShipments(columns: string[]): Shipment[] {
  return Array.from({ length: SHIPMENTS }, (_, number) => {
    const day = String((number % 28) + 1).padStart(2, '0');
    // The values depend on `number` alone, so each run saves the same rows. Shipment 255 has an
    // `_id` ending in `ff`, and those divisible by 3 are delivered.
    const known: Shipment = {
      _id: `5f1e${number.toString(16).padStart(20, '0')}`,
      airWayBill: String(7_000_000_000 + number * 7),
      sender: 'Brouwerij De Kroon',
      receiver: 'Zoë Łukasiewicz',
      status: number % 3 ? 'IN TRANSIT' : 'DELIVERED',
      eddDate: `2026-01-${day}`,
      eddTime: `${String(number % 24).padStart(2, '0')}:00`,
      readStatus: 'N',
      isNCCheckpoint: 'N',
    };
    const madeUp = (column: string) => (column.endsWith('Date') ? `2025-12-${day}` : `${column} ${number % 97}`);
    // The table decides: a known value without a column is dropped, and a column without a known
    // value gets a made-up one, such as its name and 3 for shipment 100.
    return Object.fromEntries(columns.map((column) => [column, known[column] ?? madeUp(column)]));
  });
}
