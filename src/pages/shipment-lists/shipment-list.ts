import { computed, effect, inject, signal, untracked } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { injectListen } from '@app/core/listen';
import { ShipmentsCategory } from '@app/core/records/shipment';
import { SecurityService } from '@app/services/session/security.service';
import { DataSets } from '@app/services/sync/data-sets';
import { ShipmentMarksService } from '@app/services/tracking/shipment-marks.service';
import { CrashLog } from '@app/telemetry/crash-log';
import { ListKind } from './list-kinds';
import { Category, groupsOf, ListedShipment, partsOf } from './listed-shipment';
import { ShipmentTable } from './shipment-table';

/** The shipments of one tab, as the phone has them: in groups, searched, filtered, marked and deleted. Follows the sync. */
export class ShipmentList {
  private readonly crashLog = inject(CrashLog);
  private readonly dataSets = inject(DataSets);
  private readonly globals = inject(Globals);
  private readonly marks = inject(ShipmentMarksService);
  private readonly security = inject(SecurityService);
  private readonly latest = new Latest();

  private readonly text = signal('');
  private readonly filterCategory = signal<Category | undefined>(undefined);
  private readonly failure = signal<string | undefined>(undefined);

  readonly searched = this.text.asReadonly();
  /** Guests have no shipments. */
  readonly isOpen = computed(() => this.security.userAlreadyLogin() && !this.globals.isGuest());
  readonly fetchCompleted = signal(false);
  /** Why the list couldn't be read. */
  readonly failedWith = this.failure.asReadonly();
  readonly hasFailed = computed(() => this.failure() !== undefined);

  readonly shipments = computed(() => this.tables.flatMap((table) => table.shipments()));
  readonly hasMore = computed(() => this.tables.some((table) => table.hasMore()));
  /** There is nothing at all, not only nothing that was searched for. */
  readonly isEmpty = computed(() => this.fetchCompleted() && !this.hasFailed() && !this.searched() && !this.shipments().length);

  private readonly groups = computed(() => groupsOf(this.shipments()));
  private readonly filtered = computed(() => this.groups().filter(({ category }) => this.isSelected(category)));
  readonly isFilterApply = computed(() => !!this.filterCategory());
  readonly shown = computed(() => (this.isFilterApply() ? this.filtered() : this.groups()).flatMap(partsOf));
  /** The chosen category is among them also while it has no shipment. */
  readonly shipmentFilterStatus = computed<ShipmentsCategory[]>(() => {
    const chosen = this.filterCategory();
    const empty = chosen && !this.filtered().length ? [{ category: chosen, shipments: [] }] : [];
    return [...this.groups(), ...empty].map(({ category, shipments }) => ({
      ...category,
      shipmentsCount: shipments.length,
      shipmentSelected: this.isSelected(category),
    }));
  });

  constructor(
    readonly kind: ListKind,
    private readonly tables: readonly ShipmentTable[],
  ) {
    const listen = injectListen();
    listen(AppConstants.EVENT_SYNCH_COMPLETE, (modules) => {
      if (modules.includes(SyncModules.SHIPMENTS)) void this.initData();
    });
    listen(AppConstants.HOME_REFRESH, () => void this.initData());
    effect(() => {
      if (this.isOpen()) untracked(() => void this.initData());
    });
  }

  async initData(): Promise<void> {
    if (!this.isOpen()) return;
    const call = this.latest.next();
    const read = await this.readAll('initData', (table) => table.reload(this.searched(), call));
    const failure = read ?? (await this.confirmEmpty());
    if (call.aborted) return;
    this.failure.set(failure);
    this.fetchCompleted.set(true);
    await this.fill();
  }

  /** Without a text, all are listed again. */
  search(text: string): Promise<void> {
    this.text.set(text);
    return this.initData();
  }

  /** A filter stays until it is changed. What is no category of the list, like "all", lists everything. */
  filter(name?: string): Promise<void> {
    this.filterCategory.set(this.shipmentFilterStatus().find(({ shipmentsCategory }) => shipmentsCategory === name));
    return this.fill();
  }

  async loadMoreElements(): Promise<void> {
    await this.readAll('loadMoreElements', (table) => table.readMore());
  }

  markAsRead(listed: ListedShipment): void {
    if (listed.shipment.readStatus !== AppConstants.INDICATOR_NO) return;
    this.replace(listed, { ...listed, shipment: { ...listed.shipment, readStatus: AppConstants.INDICATOR_YES } });
    this.marks.markRecordAsRead(listed.shipment).catch((error: unknown) => this.log('markAsRead', error));
  }

  /** Fails when the shipment is still there. */
  async deleteData(listed: ListedShipment): Promise<void> {
    await this.marks.deleteShipment(listed.shipment);
    this.replace(listed);
  }

  /** Gives the code of a failure. */
  private async confirmEmpty(): Promise<string | undefined> {
    if (this.searched() || this.shipments().length) return undefined;
    try {
      await this.dataSets.confirmEmpty(this.kind.set);
      return undefined;
    } catch (error) {
      this.log('confirmEmpty', error);
      return failureCode(error);
    }
  }

  private isSelected({ shipmentsCategory }: Category): boolean {
    return shipmentsCategory === this.filterCategory()?.shipmentsCategory;
  }

  /** Reads on until the chosen group is there: alone it may be too short to scroll, and so to ask for more. */
  private async fill(): Promise<void> {
    while (this.isFilterApply() && this.hasMore() && !this.hasFailed()) {
      this.failure.set(await this.readAll('loadMoreElements', (table) => table.readMore()));
      if (this.filtered().length) return;
    }
  }

  /** A table that can't be read stays as it was, and doesn't keep the other from the screen. Gives the code of a failure. */
  private async readAll(place: string, read: (table: ShipmentTable) => Promise<void>): Promise<string | undefined> {
    const reads = await Promise.allSettled(this.tables.map(read));
    const failed = reads.filter((result) => result.status === 'rejected');
    for (const { reason } of failed) this.log(place, reason);
    return failed.length ? failureCode(failed[0].reason) : undefined;
  }

  private replace(listed: ListedShipment, ...by: ListedShipment[]): void {
    for (const table of this.tables) table.replace(listed.id, ...by);
  }

  private log(place: string, error: unknown): void {
    this.crashLog.logError(this.kind.module, `${this.kind.module}:${place}()`, error);
  }
}
