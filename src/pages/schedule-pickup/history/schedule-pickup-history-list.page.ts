import { Component, computed, inject, signal } from '@angular/core';
import { InfiniteScrollCustomEvent, IonContent, IonInfiniteScroll, IonInfiniteScrollContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { injectListen } from '@app/core/listen';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { transformTitleCase, validateEmojiInput } from '@app/core/utils/string-util';
import { DataSets } from '@app/services/sync/data-sets';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { LookUps } from '@app/ui/forms/look-ups';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SearchComponent } from '@app/ui/parts/search.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { SwipeComponent } from '@app/ui/parts/swipe.component';
import { ColonPipe } from '@app/ui/pipes/colon.pipe';
import { PickupHistory } from './pickup-history';
import { hasEnded, PickupStatusComponent } from './pickup-status.component';

/** The pickups that the user has booked, the latest day first. What the phone knows shows at once, and the backend's news follow. */
@Component({
  selector: 'app-schedule-pickup-history-list',
  imports: [
    ButtonComponent,
    CardComponent,
    ColonPipe,
    EmptyStateComponent,
    IconButtonComponent,
    IonContent,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    NoticeComponent,
    PageHeaderComponent,
    PickupStatusComponent,
    RowComponent,
    SearchComponent,
    SkeletonComponent,
    SwipeComponent,
    TranslatePipe,
  ],
  providers: [LookUps, PickupHistory],
  templateUrl: './schedule-pickup-history-list.page.html',
})
export class SchedulePickupHistoryListPage {
  private readonly alerts = inject(AlertUtil);
  private readonly dataSets = inject(DataSets);
  private readonly overlays = inject(Overlays);

  protected readonly dates = inject(ShipmentDates);
  protected readonly history = inject(PickupHistory);
  protected readonly navigator = inject(Navigator);
  protected readonly hasEnded = hasEnded;
  protected readonly titleCase = transformTitleCase;

  protected readonly searchInput = signal('');
  protected readonly searchInputEntryError = computed(() => validateEmojiInput(this.searchInput()));
  /** A filter can always be taken off again, whatever the search has left. */
  protected readonly enablePickupFilter = computed(() => this.history.accNumGrouping().length > 1 || !!this.history.filterAccNumber());

  protected readonly news = inject(LookUps).add({
    loader: async () => {
      await Promise.all([this.history.initData(), this.dataSets.refresh(SyncModules.SHIPMENT_SCHEDULEPICKUP)]);
      await this.history.initData();
    },
  });

  constructor() {
    injectListen()(EVENT_SYNCH_COMPLETE, (modules) => (modules.includes(SyncModules.SHIPMENTS) ? this.history.initData() : undefined));
  }

  protected async search(text: string): Promise<void> {
    if (!this.searchInputEntryError()) await this.history.search(text);
  }

  protected async filterOptions(): Promise<void> {
    const accNumber = await this.overlays.drawer('shipments-pickup-filter', { pickupFilter: this.history.accNumGrouping() });
    if (accNumber !== undefined) await this.history.filter(accNumber);
  }

  protected async loadMoreElements({ target }: InfiniteScrollCustomEvent): Promise<void> {
    await this.history.loadMoreElements();
    await target.complete();
  }

  protected async deletePickup(pickup: SchedulePickup): Promise<void> {
    try {
      await this.history.deletePickup(pickup);
      if (!hasEnded(pickup)) await this.alerts.showAlertToast('schedule_stillComes');
    } catch (error) {
      console.error('The pickup is still listed', error);
      await this.alerts.showAlertToast('common_titleError');
    }
  }
}
