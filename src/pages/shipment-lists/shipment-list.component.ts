import { Component, inject, input, output, signal } from '@angular/core';
import { InfiniteScrollCustomEvent, IonInfiniteScroll, IonInfiniteScrollContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import { latinDigits, validateEmojiInput } from '@app/core/utils/string-util';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { SearchComponent } from '@app/ui/parts/search.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { Analytics } from '@app/telemetry/analytics';
import { ListedShipment } from './listed-shipment';
import { ShipmentCardsComponent } from './shipment-cards.component';
import { ShipmentList } from './shipment-list';

const { FOUND, NOTFOUND } = AnalyticsConstants.CTX_DATA_SEARCH_RESULT_OPTIONS;

/** A person's shipments under their headings, with what finds one among them. */
@Component({
  selector: 'app-shipment-list',
  imports: [
    ButtonComponent,
    EmptyStateComponent,
    IconButtonComponent,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    NoticeComponent,
    SearchComponent,
    ShipmentCardsComponent,
    SkeletonComponent,
    TranslatePipe,
  ],
  templateUrl: './shipment-list.component.html',
  host: { class: 'stack' },
})
export class ShipmentListComponent {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(Analytics);
  private readonly overlays = inject(Overlays);
  protected readonly keyboard = inject(OnScreenKeyboard);

  readonly list = input.required<ShipmentList>();
  readonly open = output<ListedShipment>();

  protected readonly searchInput = signal('');
  protected readonly searchInputEntryError = signal(false);

  protected async search(typed: string): Promise<void> {
    const text = latinDigits(typed.trim());
    const list = this.list();
    this.searchInputEntryError.set(validateEmojiInput(text));
    if (this.searchInputEntryError() || text === list.searched()) return;
    await list.search(text);
    if (text) this.triggerAnalytics(text, list.shipments().length > 0);
  }

  protected trimSpaces(): void {
    this.searchInput.update((text) => text.trim());
  }

  protected async filterOptions(): Promise<void> {
    const list = this.list();
    this.analytics.trackAction(list.kind.filterOpened, list.kind.context);
    const chosen = await this.overlays.drawer('shipments-filter', { shipmentsFilter: list.shipmentFilterStatus() });
    if (chosen) await list.filter(chosen.shipmentsCategory);
  }

  protected async loadMoreElements({ target }: InfiniteScrollCustomEvent): Promise<void> {
    await this.list().loadMoreElements();
    await target.complete();
  }

  protected async deleteData(shipment: ListedShipment): Promise<void> {
    try {
      await this.list().deleteData(shipment);
    } catch (error) {
      console.error('The shipment is still listed', error);
      await this.alerts.showAlertToast('common_serverError');
    }
  }

  private triggerAnalytics(text: string, isFound: boolean): void {
    const { kind } = this.list();
    this.analytics.trackAction(kind.searched, {
      ...kind.context,
      [AnalyticsConstants.CTX_DATA_AWB_LENGTH]: text.length,
      [AnalyticsConstants.CTX_DATA_SEARCH_RESULT]: isFound ? FOUND : NOTFOUND,
      ...(!isFound && { [AnalyticsConstants.CTX_DATA_ERROR_MSG]: 'Invalid AWB' }),
    });
  }
}
