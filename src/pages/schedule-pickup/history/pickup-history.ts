import { computed, inject, Injectable, signal } from '@angular/core';
import { Latest } from '@app/core/latest';
import { AccountNumberOption, SchedulePickup, SchedulePickupGroupData } from '@app/core/records/schedule-pickup';
import { grouped } from '@app/core/utils/grouped';
import { SchedulePickupService } from '@app/services/pickups/schedule-pickup.service';
import { SHIPMENT_RETRIEVAL_LIMIT } from '@app/storage/db-schema';
import { CrashLog } from '@app/telemetry/crash-log';

/** The booked pickups that the phone has stored, a page at a time, narrowed by booking number and account. */
@Injectable()
export class PickupHistory {
  private readonly crashLog = inject(CrashLog);
  private readonly latest = new Latest();
  private readonly service = inject(SchedulePickupService);
  private readonly pickups = signal<readonly SchedulePickup[]>([]);
  private readonly searched = signal('');
  /** How many pages have been read since the search changed. The accounts are counted over as many. */
  private pages = 1;

  /** Empty for all. */
  readonly filterAccNumber = signal('');
  readonly accNumGrouping = signal<readonly AccountNumberOption[]>([]);
  readonly hasMore = signal(false);
  readonly hasFailed = signal(false);

  readonly days = computed(() => grouped([...this.pickups()], ({ puDate }) => puDate));
  readonly isNarrowed = computed(() => !!this.searched() || !!this.filterAccNumber());

  initData(): Promise<void> {
    return this.readAfter([], 'SchedulePickupList', 'SchedulePickupList:initData()->getMyShipmentScheduledPickupOffLine()');
  }

  loadMoreElements(): Promise<void> {
    return this.readAfter(this.pickups(), 'SchedulePickup', 'SchedulePickup:loadMoreElement()');
  }

  search(text: string): Promise<void> {
    this.searched.set(text.trim().toUpperCase());
    this.pages = 1;
    return this.readAfter([], 'PickupHistorySearch', 'PickupHistorySearch:search()');
  }

  filter(accNumber: string): Promise<void> {
    this.filterAccNumber.set(accNumber);
    return this.initData();
  }

  /** Takes it out of the history; the courier still comes. */
  async deletePickup(pickup: SchedulePickup): Promise<void> {
    await this.service.deleteSchedulePickup(pickup);
    this.pickups.update((pickups) => pickups.filter(({ bookingNo }) => bookingNo !== pickup.bookingNo));
    this.accNumGrouping.set(await this.countAccounts());
  }

  private async readAfter(shown: readonly SchedulePickup[], logModule: string, logPlace: string): Promise<void> {
    const call = this.latest.next();
    // No next page is asked for meanwhile: it would follow a list that is about to be replaced.
    if (!shown.length) this.hasMore.set(false);
    this.pages = Math.max(this.pages, Math.ceil(shown.length / SHIPMENT_RETRIEVAL_LIMIT) + 1);
    try {
      const [{ shipmentSchedulePickupGroup: days }, accounts] = await Promise.all([this.page(shown.length), this.countAccounts()]);
      if (call.aborted) return;
      const page = days.flatMap(({ shipmentSchedulePickup }) => shipmentSchedulePickup);
      this.pickups.set([...shown, ...page]);
      this.accNumGrouping.set(accounts);
      this.hasMore.set(page.length === SHIPMENT_RETRIEVAL_LIMIT);
      this.hasFailed.set(false);
    } catch (error) {
      this.crashLog.logError(logModule, logPlace, error);
      if (!call.aborted) this.hasFailed.set(true);
    }
  }

  private page(offset: number): Promise<SchedulePickupGroupData> {
    const [text, account] = [this.searched(), this.filterAccNumber()];
    if (text && account) return this.service.getMyShipmentScheduledPickupByBookingNoAccNo(offset, text, account);
    if (text) return this.service.getMyShipmentScheduledPickupByBookingNo(offset, text);
    if (account) return this.service.getMyShipmentScheduledPickupByAccNoOffLine(offset, account);
    return this.service.getMyShipmentScheduledPickupOffLine(offset);
  }

  private async countAccounts(): Promise<AccountNumberOption[]> {
    const offsets = Array.from({ length: this.pages }, (_, page) => page * SHIPMENT_RETRIEVAL_LIMIT);
    const pages = await Promise.all(offsets.map((offset) => this.service.getMyShipmentScheduledPickupAccGroup(offset, this.searched())));
    const counts = new Map<string, number>();
    for (const { accNumber, accNumberCount } of pages.flat()) counts.set(accNumber, (counts.get(accNumber) ?? 0) + accNumberCount);
    return [...counts]
      .map(([accNumber, accNumberCount]) => ({ accNumber, accNumberCount, accNumberSelected: accNumber === this.filterAccNumber() }))
      .sort((a, b) => b.accNumberCount - a.accNumberCount);
  }
}
