/*
 * Connects the search field, the filter drawer, scrolling and deletion to the ShipmentList it is
 * given. The list holds the shipments and the text searched for; this component keeps only what is
 * typed, whether that is valid, and the promise of the last search. Confirming a search and
 * opening the filter wait for that promise, so that they work with the results of the current
 * text.
 */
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
import { INVALID_AWB, SearchOutcome } from './list-kinds';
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
  private readonly keyboard = inject(OnScreenKeyboard);
  private readonly overlays = inject(Overlays);

  readonly list = input.required<ShipmentList>();
  readonly open = output<ListedShipment>();

  protected readonly searchInput = signal('');
  protected readonly searchInputEntryError = signal(false);
  /**
   * The last search started. It begins resolved, so waiting before any search passes at once.
   */
  private searching = Promise.resolve();

  protected search(typed: string): void {
    const text = latinDigits(typed.trim());
    const list = this.list();
    this.searchInputEntryError.set(validateEmojiInput(text));
    // Invalid text leaves the former results in place. Text that was already searched starts no
    // new read, and the promise of its search, perhaps still running, is kept.
    if (!this.searchInputEntryError() && text !== list.searched()) this.searching = list.search(text);
  }

  /** The list narrows at every pause, but only a search that the user confirms is recorded. */
  protected async confirmSearch(): Promise<void> {
    void this.keyboard.hide();
    const text = this.searchInput().trim();
    // Empty or invalid text gets a single record, whatever is listed.
    if (!text || this.searchInputEntryError()) return this.triggerAnalytics(text, INVALID_AWB);
    // Without this wait the outcomes would be told from the shipments listed before the search.
    await this.searching;
    for (const outcome of this.outcomes()) this.triggerAnalytics(text, outcome);
  }

  protected trimSpaces(): void {
    this.searchInput.update((text) => text.trim());
  }

  protected async filterOptions(): Promise<void> {
    // Held for the whole method, so the choice goes to the list whose groups the drawer showed,
    // even if the input changes meanwhile.
    const list = this.list();
    this.analytics.trackAction(list.kind.filterOpened, list.kind.context);
    // The field may hold text that no pause has passed on yet; it is searched now.
    this.search(this.searchInput());
    await this.searching; // what is listed now is what can be filtered
    const chosen = await this.overlays.drawer('shipments-filter', { shipmentsFilter: list.shipmentFilterStatus() });
    if (chosen) await list.filter(chosen.shipmentsCategory);
  }

  /**
   * The list logs a page that fails instead of throwing, so complete() is reached then too and
   * scrolling can ask again.
   */
  protected async loadMoreElements({ target }: InfiniteScrollCustomEvent): Promise<void> {
    await this.list().loadMoreElements();
    await target.complete();
  }

  protected async deleteData(shipment: ListedShipment): Promise<void> {
    try {
      // Rejects before the row is taken out, so after a failure the shipment is still shown.
      await this.list().deleteData(shipment);
    } catch (error) {
      console.error('The shipment is still listed', error);
      await this.alerts.showAlertToast('common_serverError');
    }
  }

  /**
   * A failed read gives its code as the only outcome. Otherwise the kind of list decides, from
   * whether tracked and created shipments are among the results; it can give several outcomes.
   */
  private outcomes(): SearchOutcome[] {
    const list = this.list();
    if (list.hasFailed()) return [list.failedWith()];
    // Tells the two stored types apart by the presence of the airWayBill key, not by its value.
    const isTracked = list.shipments().map(({ shipment }) => 'airWayBill' in shipment);
    return list.kind.outcomes({ tracked: isTracked.includes(true), created: isTracked.includes(false) });
  }

  /**
   * An outcome without an error is recorded as FOUND, and the error entry is then left out
   * altogether.
   */
  private triggerAnalytics(text: string, error: SearchOutcome): void {
    const { kind } = this.list();
    this.analytics.trackAction(kind.searched, {
      ...kind.context,
      [AnalyticsConstants.CTX_DATA_AWB_LENGTH]: text.length,
      [AnalyticsConstants.CTX_DATA_SEARCH_RESULT]: error ? NOTFOUND : FOUND,
      ...(error && { [AnalyticsConstants.CTX_DATA_ERROR_MSG]: error }),
    });
  }
}
