import { signal } from '@angular/core';
import { getToday } from '@app/core/utils/date-util';
import { SHIPMENT_RETRIEVAL_LIMIT } from '@app/storage/db-schema';
import { ListedShipment } from './listed-shipment';

/** Reads 50 rows from one place on; with a text, only those that hold it. */
export type ReadPage = (offset: number, search: string) => Promise<readonly ListedShipment[]>;

/** What has been read of one table, in its order. Pages that come too late don't land in a list that was read anew. */
export class ShipmentTable {
  private readonly read = signal<readonly ListedShipment[]>([]);
  private readonly isFull = signal(false);
  private search = '';
  private offset = 0;
  private day = '';

  readonly shipments = this.read.asReadonly();
  readonly hasMore = this.isFull.asReadonly();

  constructor(private readonly readPage: ReadPage) {}

  /** Reads again all that was read, so that nobody loses their place in the list; for another text, its first page. */
  async reload(search: string, call: AbortSignal): Promise<void> {
    const before = this.read();
    const end = search === this.search ? this.offset : 0;
    const found: ListedShipment[] = [];
    let offset = 0;
    let page: readonly ListedShipment[];
    do {
      page = await this.readPage(offset, search);
      if (call.aborted) return;
      found.push(...page);
      offset += SHIPMENT_RETRIEVAL_LIMIT;
    } while (page.length >= SHIPMENT_RETRIEVAL_LIMIT && offset < end);
    // What was marked, deleted or added meanwhile would be undone.
    if (this.read() !== before) return this.reload(search, call);
    this.search = search;
    this.offset = offset;
    this.show(this.keepUnchanged(found), page);
  }

  async readMore(): Promise<void> {
    if (!this.hasMore()) return;
    const before = this.read();
    const page = await this.readPage(this.offset, this.search);
    if (this.read() !== before) return this.readMore();
    this.offset += SHIPMENT_RETRIEVAL_LIMIT;
    this.show([...before, ...page], page);
  }

  replace(id: string, ...by: ListedShipment[]): void {
    const index = this.read().findIndex((shipment) => shipment.id === id);
    if (index < 0) return;
    this.offset += by.length - 1;
    this.read.update((shipments) => shipments.toSpliced(index, 1, ...by));
  }

  private show(shipments: readonly ListedShipment[], lastPage: readonly ListedShipment[]): void {
    this.read.set(shipments);
    this.isFull.set(lastPage.length >= SHIPMENT_RETRIEVAL_LIMIT);
  }

  /** A card isn't drawn again for nothing; on another day they all read differently. */
  private keepUnchanged(found: readonly ListedShipment[]): readonly ListedShipment[] {
    const today = getToday();
    const known = new Map(today === this.day ? this.read().map((shipment) => [shipment.id, shipment]) : []);
    this.day = today;
    return found.map((shipment) => {
      const before = known.get(shipment.id);
      return before && isSame(before.shipment, shipment.shipment) ? before : shipment;
    });
  }
}

function isSame<Stored extends object>(one: Stored, other: Stored): boolean {
  const names = Object.keys(other) as (keyof Stored)[];
  return names.length === Object.keys(one).length && names.every((name) => one[name] === other[name]);
}
