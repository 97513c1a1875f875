/*
 * Tests how ShipmentTable pages, reloads and takes in changes, with an array of 130 shipments in
 * place of the database. Each read cuts its page of up to 50 at once but answers only when `turn`
 * resolves, so a test can let other things happen in between.
 */
import { Shipment } from '@app/core/records/shipment';
import { ListedShipment } from './listed-shipment';
import { ShipmentTable } from './shipment-table';

describe('the shipments read of a table', () => {
  let stored: ListedShipment[];
  /** Answers wait for it. */
  let turn: Promise<void>;
  let table: ShipmentTable;

  const shipment = (id: string, readStatus: 'Y' | 'N' = 'N'): ListedShipment => ({
    id,
    shipment: { _id: id, airWayBill: id, isShipmentToMe: 'Y', readStatus } satisfies Shipment,
    category: { shipmentsCategory: 'common_delivered', shipmentsCategoryType: 's' },
    card: { partnerLabel: 'shipmentDetailsFull_shipper', link: 'common_view' },
    canBeDeleted: true,
  });
  // Changes the store and the table alike, as marking and deleting do.
  const change = (id: string, ...by: ListedShipment[]) => {
    stored = stored.flatMap((other) => (other.id === id ? by : [other]));
    table.replace(id, ...by);
  };
  const reload = (search = '') => table.reload(search, new AbortController().signal);
  const shown = () => table.shipments().map(({ id }) => id);
  const all = () => stored.map(({ id }) => id);

  beforeEach(async () => {
    stored = Array.from({ length: 130 }, (_, number) => shipment(`${number}`));
    turn = Promise.resolve();
    table = new ShipmentTable(async (offset, search) => {
      // Cut before the wait, so a late answer holds what was stored when it was asked for.
      const page = stored.filter(({ id }) => id.includes(search)).slice(offset, offset + 50);
      await turn;
      return page;
    });
    await reload();
  });

  it('are each there once after deletions between two pages', async () => {
    // Two of the 50 rows read are gone and the rest move up; reading on at offset 50 would miss
    // two shipments.
    change('3');
    change('7');
    await table.readMore();
    // Two calls at once must not add the same page twice.
    await Promise.all([table.readMore(), table.readMore()]);

    expect(shown()).toEqual(all());
    expect(table.hasMore()).toBe(false);
  });

  it('are read anew as far as they were', async () => {
    await table.readMore();
    stored = [shipment('new'), ...stored];
    await reload();

    // Two pages were read, so 100 come back, now with the new one first.
    expect(shown()).toEqual(all().slice(0, 100));
  });

  it('never mix with those of another search, however late a page comes', async () => {
    const answer = Promise.withResolvers<void>();
    turn = answer.promise;
    const late = table.readMore();
    // Later reads answer at once; one already waiting still waits for the former promise.
    turn = Promise.resolve();
    await reload('12');
    answer.resolve();
    await late;

    expect(shown()).toEqual(['12', '112', '120', '121', '122', '123', '124', '125', '126', '127', '128', '129']);
  });

  it('stay marked and deleted when that happens while they are read', async () => {
    const answer = Promise.withResolvers<void>();
    turn = answer.promise;
    const reading = reload();
    // The page being read still has 0, and 1 as unread; its answer must undo neither change.
    change('0');
    change('1', shipment('1', 'Y'));
    answer.resolve();
    await reading;

    expect(shown()[0]).toBe('1');
    expect(table.shipments()[0].shipment.readStatus).toBe('Y');
  });
});
