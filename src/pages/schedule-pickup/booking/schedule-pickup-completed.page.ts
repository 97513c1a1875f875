/*
 * Shows how a booking ended and lets the user send it again if that makes sense. Order and outcome
 * arrive as a hand-over from the Navigator and are kept in two signals, from which the computed
 * values work out what the page shows and which ways are open. A resend goes through PickupBooker,
 * replaces the outcome and is counted against the country's limit. A booked outcome is passed to
 * settle, either when the page has been entered or right after the resend that brought it.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent, ViewDidEnter, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import {
  ADOBE_SUBMODULE_SCHEDULE_PICKUP_COMPLETED,
  ADOBE_SUBMODULE_SCHEDULE_PICKUP_COMPLETED_MAX_RETRY,
} from '@app/core/constants/analytics';
import {
  ACTION_SCHEDULE_PICKUP_BACK,
  ACTION_SCHEDULE_PICKUP_CALL_FOR_BOOKING,
  ACTION_SCHEDULE_PICKUP_GO_HOMEPAGE,
  ACTION_SCHEDULE_PICKUP_HISTORY,
  ACTION_SCHEDULE_PICKUP_RESUBMIT,
} from '@app/core/constants/analytics-actions';
import { FEATURE_CODE_SCHEDULEPICKUP_DETAIL } from '@app/core/constants/features';
import { PAGE_SCHEDULEPICKUPCOMPLETED } from '@app/core/constants/page-markers';
import { Globals } from '@app/core/globals/globals';
import { PickupOrder, PickupOutcome } from '@app/core/records/pickup-order';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { LostPickups } from '@app/shared/pickup/lost-pickups';
import { EmbeddedScreenComponent } from '@app/ui/navigation/embedded-screen.component';
import { Navigator } from '@app/ui/navigation/navigator';
import { onBack } from '@app/ui/navigation/on-back';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { HistoryButtonComponent } from '../history-button.component';
import { injectPickupAnalytics } from '../pickup-analytics';
import { PickupBooker } from './pickup-booker';

/**
 * Holds when the settings give no limit or 0.
 */
const DEFAULT_RETRY_LIMIT = 3;

/**
 * One entry for each status other than 'booked', with the status as key. The computed values below
 * compare these objects by identity, so they must be handed on as they are and not copied.
 */
const TROUBLES = {
  failed: { icon: 'warn', heading: 'schedule_notBooked', text: 'schedule_serviceError' },
  unknown: { icon: 'clock', heading: 'schedule_unknownTitle', text: 'schedule_unknownDesc' },
  taken: { icon: 'pickup', heading: 'schedule_takenTitle', text: 'schedule_takenDesc' },
} as const;

/** The end of a booking: its number, or why there is none and what can be done about that. */
@Component({
  selector: 'app-schedule-pickup-completed',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    EmbeddedScreenComponent,
    EmptyStateComponent,
    FactRowComponent,
    HistoryButtonComponent,
    IonContent,
    NoticeComponent,
    PageHeaderComponent,
    RowComponent,
    TranslatePipe,
  ],
  templateUrl: './schedule-pickup-completed.page.html',
  styles: `
    .booked {
      --accent: var(--good);
      --accent-tint: var(--good-tint);
    }
  `,
})
export class SchedulePickupCompletedPage implements ViewDidEnter, ViewWillEnter {
  private readonly analytics = injectPickupAnalytics(ADOBE_SUBMODULE_SCHEDULE_PICKUP_COMPLETED);
  /**
   * Used in place of the other one once the limit is reached, so that such visits are reported
   * under their own submodule.
   */
  private readonly analyticsAtLimit = injectPickupAnalytics(ADOBE_SUBMODULE_SCHEDULE_PICKUP_COMPLETED_MAX_RETRY);
  private readonly booker = inject(PickupBooker);
  private readonly consent = inject(ConsentUtils);
  private readonly lost = inject(LostPickups);
  private readonly navigator = inject(Navigator);
  private readonly outcome = signal<PickupOutcome | undefined>(undefined);
  /**
   * Counts the resends that brought an outcome. The first booking, made before this page, is not
   * among them.
   */
  private resends = 0;

  protected readonly dates = inject(ShipmentDates);
  protected readonly globals = inject(Globals);
  protected readonly moduleCode = FEATURE_CODE_SCHEDULEPICKUP_DETAIL;
  protected readonly order = signal<PickupOrder | undefined>(undefined);
  protected readonly resending = new Attempt();
  /** One more resend was wanted than the country allows. */
  protected readonly retryLimitStatus = signal(false);
  /** The last resend has changed nothing, which the page would not show otherwise. */
  protected readonly failedAgain = signal(false);

  /**
   * Narrows the outcome to the booked kind, so that its own fields can be read without another
   * check of the status.
   */
  protected readonly booked = computed(() => {
    const outcome = this.outcome();
    return outcome?.status === 'booked' ? outcome : undefined;
  });
  protected readonly trouble = computed(() => {
    const status = this.outcome()?.status;
    return status && status !== 'booked' ? TROUBLES[status] : undefined;
  });
  /**
   * Only a refusal comes with a reason; the other troubles have just their fixed text.
   */
  protected readonly reason = computed(() => {
    const outcome = this.outcome();
    return outcome?.status === 'failed' ? outcome.reason : undefined;
  });
  /**
   * False only for a refusal. It is also true for a booked outcome and before there is any, so it
   * says something about a trouble only together with trouble.
   */
  protected readonly mayBeBooked = computed(() => this.trouble() !== TROUBLES.failed);
  /**
   * True when a resend can first search for the earlier booking: it may exist, and LostPickups is
   * able to look for this pickup.
   */
  protected readonly looksFirst = computed(() => {
    const order = this.order();
    return this.mayBeBooked() && !!order && this.lost.canLookFor(order.schedulePickup);
  });
  /**
   * A waybill that already has a courier is not sent again. After the last permitted resend this
   * stays true until one more tap sets retryLimitStatus.
   */
  protected readonly canResend = computed(() => !!this.trouble() && this.trouble() !== TROUBLES.taken && !this.retryLimitStatus());
  protected readonly isShipmentCreation = computed(() => !this.order()?.hasAccount && !this.globals.isGuest());

  constructor() {
    // The back button of the device takes the same way as the one on the page, and so the same
    // check.
    onBack('schedule-pickup-completed', () => this.goBack());
  }

  /**
   * Coming back from the history or the contact page brings no new hand-over, and the order and
   * outcome already here stay. With neither a hand-over nor an order there is nothing to show, so
   * it leads to the side menu.
   */
  ionViewWillEnter(): void {
    const result = this.navigator.takeHandOver('schedule-pickup-completed');
    if (result) {
      this.order.set(result.order);
      this.outcome.set(result.outcome);
      this.analytics.trackState();
    } else if (!this.order()) void this.navigator.root('/side-menu');
  }

  /**
   * Waits until the page is on screen, because only then can the number have been read; a booking
   * not settled is told again at the next start. Runs on each entry, so settle can get the same
   * booking more than once.
   */
  async ionViewDidEnter(): Promise<void> {
    const booked = this.booked();
    if (booked) await this.booker.settle(booked);
  }

  /**
   * Sends the same order again through the booker, as long as the limit allows. With a limit of 3,
   * the taps at 0, 1 and 2 resends go out, and the one at 3 only sets retryLimitStatus.
   */
  protected retryPickup(): Promise<void> {
    return this.resending.run(async () => {
      const order = this.order();
      if (!order) return;
      // Taken back before the new attempt, so that the notice of the last one doesn't stand beside
      // it.
      this.failedAgain.set(false);
      if (this.isAtLimit()) {
        this.retryLimitStatus.set(true);
        this.analyticsAtLimit.trackState();
        // No further request will go out from here, so the consent kept for it is no longer
        // needed.
        return this.consent.clearPendingConsentAgreementData();
      }
      const outcome = await this.booker.book(order);
      // No outcome means that the booking was given up before an answer, for instance because the
      // chosen time has passed. The old outcome stays and the attempt isn't counted.
      if (!outcome) return;
      this.resends++;
      this.outcome.set(outcome);
      // Has to follow the new outcome, since canResend is worked out from it: true after another
      // refusal or open answer, false once booked or taken.
      this.failedAgain.set(this.canResend());
      // The page is already open, so ionViewDidEnter won't run for this outcome and it has to be
      // settled here.
      if (outcome.status === 'booked') await this.booker.settle(outcome);
      this.analytics.trackOutcome(ACTION_SCHEDULE_PICKUP_RESUBMIT, outcome);
    });
  }

  /** What can't be sent again is left by the page's own buttons. */
  protected async goBack(): Promise<void> {
    // Does nothing for a booked pickup, a taken waybill or a used-up limit, so the summary can't
    // be reached to book the same order once more.
    if (!this.canResend()) return;
    this.analytics.trackAction(ACTION_SCHEDULE_PICKUP_BACK);
    await this.navigator.back();
  }

  protected async goToDashboard(): Promise<void> {
    this.trackLeaving(ACTION_SCHEDULE_PICKUP_GO_HOMEPAGE);
    await this.navigator.root('/side-menu');
  }

  protected async openContactUs(): Promise<void> {
    this.trackLeaving(ACTION_SCHEDULE_PICKUP_CALL_FOR_BOOKING);
    await this.navigator.forward('/contactus', { page: PAGE_SCHEDULEPICKUPCOMPLETED, notMenu: true, hideChat: true });
  }

  protected trackHistory(): void {
    this.analytics.trackAction(ACTION_SCHEDULE_PICKUP_HISTORY);
  }

  protected async showHistory(): Promise<void> {
    this.trackHistory();
    await this.navigator.forward('/schedule-pickup-history-list');
  }

  protected async goToFromMe(): Promise<void> {
    // Set before navigating, so that it is already there when the side menu opens.
    this.globals.isGoToFromMe.set(true);
    await this.navigator.root('/side-menu');
  }

  private isAtLimit(): boolean {
    // The || also replaces 0, so a setting of 0 gives three resends and not none.
    return this.resends >= (this.globals.generalSettings().schedulePickupRetryLimit || DEFAULT_RETRY_LIMIT);
  }

  /**
   * Goes by the count and not by retryLimitStatus: whoever leaves after the third of three resends
   * is already reported as at the limit, without a fourth tap.
   */
  private trackLeaving(action: string): void {
    (this.isAtLimit() ? this.analyticsAtLimit : this.analytics).trackAction(action);
  }
}
