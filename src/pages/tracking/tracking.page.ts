/*
 * Lets the user find a shipment by typing a number, scanning a code or picking an earlier search.
 * All three ways meet in `openTrackingPage`, which reports how the number came in and then opens
 * it. The earlier searches are read from storage in parts: entering the page replaces the list,
 * scrolling appends to it, and its current length is the offset of the next part.
 */
import { Component, inject, signal, viewChild } from '@angular/core';
import { InfiniteScrollCustomEvent, IonContent, IonInfiniteScroll, IonInfiniteScrollContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import { ADOBE_MODULE_TRACKING } from '@app/core/constants/app-constants';
import { TrackingHelp } from '@app/services/tracking/tracking-help.service';
import { TrackingHistoryService } from '@app/services/tracking/tracking-history.service';
import { TrackingOpener } from '@app/shared/tracking/tracking-opener.service';
import { withoutGroups } from '@app/shared/tracking/tracking-number';
import { SHIPMENT_RETRIEVAL_LIMIT } from '@app/storage/db-schema';
import { TrackingEntry } from '@app/storage/dao/shipments/tracking-history.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { FormDirective } from '@app/ui/forms/form.directive';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { CrashLog } from '@app/telemetry/crash-log';

/**
 * Applies to typed numbers only; scanned and earlier ones are opened without this test.
 */
const WAYBILL = /^\d{10}$/;
const LONGEST_TYPED = 10;
const { MANUAL, SCAN, HISTORY } = AnalyticsConstants.CTX_DATA_INPUT_METHOD_OPTIONS;

/** Takes a waybill number, typed, scanned or from the searches before. */
@Component({
  selector: 'app-tracking',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    FieldComponent,
    FormDirective,
    IconButtonComponent,
    InputComponent,
    IonContent,
    IonInfiniteScroll,
    IonInfiniteScrollContent,
    PageHeaderComponent,
    RowComponent,
    TranslatePipe,
  ],
  templateUrl: './tracking.page.html',
  styles: `
    /* the number can be tapped on the whole height of its row */
    .grow {
      align-self: stretch;
      margin-block: -12px;
    }
    .line [appIconButton] {
      margin-block: -12px;
      margin-inline-end: -12px;
    }
  `,
})
export class TrackingPage {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_TRACKING);
  private readonly crashLog = inject(CrashLog);
  private readonly help = inject(TrackingHelp);
  private readonly history = inject(TrackingHistoryService);
  private readonly opener = inject(TrackingOpener);
  /**
   * Can be read only once the view exists, which is why focusing waits for `ionViewDidEnter`.
   */
  private readonly field = viewChild.required(InputComponent);

  protected readonly searchInput = signal('');
  /**
   * True marks the field as left or submitted while empty.
   */
  protected readonly controlSearchInput = signal(false);
  protected readonly trackingData = signal<readonly TrackingEntry[]>([]);
  protected readonly hasMore = signal(false);
  protected readonly opening = new Attempt();
  protected readonly clean = withoutOneTooMany;

  constructor() {
    // Counted once for each page that is created, not each time it is entered.
    this.analytics.trackState(ADOBE_MODULE_TRACKING);
  }

  ionViewWillEnter(): void {
    this.controlSearchInput.set(false);
    // Read again on every entry, since a search made meanwhile changes the list. Nothing has to be
    // caught here, because `read` does it.
    void this.initData();
  }

  ionViewDidEnter(): void {
    this.field().focus();
  }

  protected checkIfDirty(): void {
    this.controlSearchInput.set(!this.searchInput());
  }

  /** Whoever goes on to a button may look for the shipment in another way. */
  protected leaveField({ relatedTarget }: FocusEvent): void {
    // When the focus goes nowhere, `relatedTarget` is null and the field is checked too.
    if (!(relatedTarget instanceof HTMLButtonElement)) this.checkIfDirty();
  }

  protected clear(): void {
    this.searchInput.set('');
    this.field().focus();
  }

  protected async search(): Promise<void> {
    const number = this.searchInput();
    // Three outcomes: an empty field is marked, '1234567890' is opened, and anything else, such as
    // '12345', gets an alert that names it.
    if (!number) this.controlSearchInput.set(true);
    else if (WAYBILL.test(number)) await this.openTrackingPage(number, MANUAL);
    else await this.alerts.showAlert('track_invalidWaybill', number);
  }

  protected async scanQR(): Promise<void> {
    const text = await this.opener.scanQR();
    if (text) await this.openTrackingPage(text, SCAN);
  }

  protected openRecent(airWayBill: string): Promise<void> {
    return this.openTrackingPage(airWayBill, HISTORY);
  }

  protected async deleteTrackingNo(entry: TrackingEntry): Promise<void> {
    try {
      // Storage goes first, so a row that couldn't be deleted stays in the list.
      await this.history.deleteRecentTrackingShipment(entry);
      // Compares the objects themselves, so the entry has to be the one from this list and not a
      // copy.
      this.trackingData.update((entries) => entries.filter((other) => other !== entry));
    } catch (error) {
      await this.alerts.showSystemError('Tracking', 'Tracking:deleteTrackingNo()', error);
    }
  }

  protected launch(): void {
    this.analytics.trackAction(AnalyticsConstants.ACTION_OTHER_TRACKING_ID);
    this.help.launch();
  }

  protected async loadMoreData({ target }: InfiniteScrollCustomEvent): Promise<void> {
    // Counts what is listed now, not what was once read: 50 entries less a deleted one continue at
    // 49, in step with the storage.
    const more = await this.read(this.trackingData().length, 'loadMoreData');
    if (more) this.trackingData.update((entries) => [...entries, ...more]);
    // Also reached after a failed read, which gives undefined instead of throwing. Without it the
    // scroller would keep loading and ask for no more.
    await target.complete();
  }

  private async initData(): Promise<void> {
    const entries = await this.read(0, 'initData');
    // After a failure the list stays as it was, while an empty answer clears it.
    if (entries) this.trackingData.set(entries);
  }

  private async read(offset: number, place: string): Promise<TrackingEntry[] | undefined> {
    try {
      const entries = await this.history.getTrackingDetails(offset);
      // A full part means there may be more. With a limit of 50, 60 entries give 50 and then 10,
      // which ends it; exactly 50 cost one further, empty read.
      this.hasMore.set(entries.length === SHIPMENT_RETRIEVAL_LIMIT);
      return entries;
    } catch (error) {
      this.crashLog.logError('Tracking', `Tracking:${place}()`, error);
      return undefined;
    }
  }

  private openTrackingPage(number: string, inputMethod: string): Promise<void> {
    // Typing, scanning and the list share this one attempt.
    return this.opening.run(() => {
      this.analytics.trackAction(AnalyticsConstants.ACTION_SEARCHAWB, {
        [AnalyticsConstants.CTX_DATA_NAVIGATE_FROM]: '-',
        [AnalyticsConstants.CTX_DATA_INPUT_METHOD]: inputMethod,
        [AnalyticsConstants.CTX_DATA_AWB_LENGTH]: this.searchInput().length,
      });
      return this.opener.openTrackingPage(number);
    });
  }
}

/** One digit too many isn't taken, but a longer text stays whole, so that it isn't mistaken for another number. */
function withoutOneTooMany(text: string, before: string): string {
  // With '1234567890' in the field, an eleventh digit leaves it unchanged. A pasted text of 12
  // digits is kept whole and refused by `search`; cutting it to 10 could open somebody else's
  // shipment.
  const number = withoutGroups(text);
  return before.length === LONGEST_TYPED && number.length === LONGEST_TYPED + 1 ? before : number;
}
