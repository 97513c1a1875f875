/*
 * Shows one shipment, taken from whoever opened the page or from the number in the address.
 * Entering the page starts a load, whose outcome goes either to the shown checkpoints or to error
 * handling, which may ask for a captcha, keep stored data in sight, or close the page after an
 * alert. The number, status and actions on screen are derived from the shared signals of the
 * opened and the tracked shipment, so those must be set before anything is reported or decided.
 * Actions of the user run through one common attempt.
 */
import { Location } from '@angular/common';
import { Component, computed, inject, linkedSignal, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Shipment } from '@app/core/records/shipment';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CaptchaPrompt } from '@app/shared/verification/captcha-prompt.service';
import { DeliveryChange } from '@app/shared/tracking/delivery-change.service';
import { trackingNumberIn } from '@app/shared/tracking/tracking-number';
import { NotificationPermission } from '@app/shared/permissions/notification-permission.service';
import { hasStatus, isManageDeliveryEnabled } from '@app/services/tracking/shipment-status';
import { AlertUtil, Label } from '@app/ui/alert/alert.service';
import { LookUps } from '@app/ui/forms/look-ups';
import { EmbeddedScreenComponent } from '@app/ui/navigation/embedded-screen.component';
import { Navigator } from '@app/ui/navigation/navigator';
import { PreviousUrlService } from '@app/ui/navigation/previous-url.service';
import { ReviewTrigger } from '@app/ui/navigation/review-trigger';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { CrashLog } from '@app/telemetry/crash-log';
import { CheckpointsCardComponent } from './checkpoints-card.component';
import { DeliveryCardComponent } from './delivery-card.component';
import { DeliverySite } from './delivery-site';
import { ShipmentRecordComponent } from './shipment-record.component';
import { OpenedShipment, TrackedShipment } from './tracked-shipment';
import { TrackingAnalytics } from './tracking-analytics';

/**
 * Serves as the target of navigation and as the ending by which `isFromSearch` knows the search.
 */
const SEARCH_PAGE = '/tracking';
const PAGE = '/tracking-details';
/**
 * The same query parameter is written by `ionViewWillEnter` and read by `openedBy`; the two have
 * to agree, or a reload loses the shipment.
 */
const NUMBER = 'number';
const { FOUND, NOTFOUND, FAIL } = AnalyticsConstants.CTX_DATA_SEARCH_RESULT_OPTIONS;

/** Where one shipment is, when it comes, and what can be done about it. */
@Component({
  selector: 'app-tracking-details',
  imports: [
    ButtonComponent,
    CheckpointsCardComponent,
    DeliveryCardComponent,
    EmbeddedScreenComponent,
    IonContent,
    NoticeComponent,
    PageHeaderComponent,
    ShipmentRecordComponent,
    SkeletonComponent,
    TranslatePipe,
  ],
  providers: [DeliverySite, LookUps, ReviewTrigger, TrackedShipment],
  templateUrl: './tracking-details.page.html',
})
export class TrackingDetailsPage {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(TrackingAnalytics);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly crashLog = inject(CrashLog);
  private readonly deliveryChange = inject(DeliveryChange);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly location = inject(Location);
  private readonly navigator = inject(Navigator);
  private readonly notifications = inject(NotificationPermission);
  private readonly previousUrl = inject(PreviousUrlService);
  private readonly reviewTrigger = inject(ReviewTrigger);
  private readonly site = inject(DeliverySite);
  /**
   * Provided by this component, so each instance of the page has its own and nothing carries over
   * from another one.
   */
  protected readonly tracked = inject(TrackedShipment);

  protected readonly moduleCode = AppConstants.FEATURE_CODE_TRACKING_DETAIL;
  /**
   * Holds an empty number until the page is entered. Being an object of its own, it differs from
   * whatever is opened first, which is therefore loaded.
   */
  protected readonly opened = signal<OpenedShipment>({ airWayBill: '' });
  /** The backend may know the shipment under another number than the one that was searched. */
  protected readonly airWayBill = computed(() => this.tracked.shipmentTrackingList()[0]?.airWayBill || this.opened().airWayBill);
  /**
   * Chooses the label by the first letter: 'J123' is called a piece ID, '1000000001' a waybill
   * number. The text must be a capital J.
   */
  protected readonly trackingId = computed(() => (this.airWayBill().startsWith('J') ? 'common_pieceID' : 'common_waybillNo'));
  protected readonly action = computed(() => this.site.actionFor(this.tracked.shipment()));
  /** Only shipments that aren't stored name the page of their service point. */
  protected readonly servicePointUrl = computed(() => {
    const shipment = this.tracked.shipment();
    const isWaiting = !!shipment && hasStatus(shipment, AppConstants.CHECK_POINT_STATUS_READY_FOR_COLLECTION);
    return isWaiting ? shipment.servicePointUrl : undefined;
  });
  /** With an account a guest could still change the delivery. */
  protected readonly isInvited = computed(() => {
    const shipment = this.tracked.shipment();
    return this.globals.isGuest() && !!shipment && isManageDeliveryEnabled(shipment);
  });
  /** Why the latest news isn't there; the user can try again. */
  protected readonly problem = linkedSignal<'tracking_captchaLeft' | 'tracking_notRefreshed' | undefined>(() =>
    this.tracked.refreshed.error() ? 'tracking_notRefreshed' : undefined,
  );
  /** There is nothing to show: an alert says why, and then the page closes. */
  protected readonly isLeaving = signal(false);
  protected readonly attempt = new Attempt();

  /** Whoever once came from the search is still asked for a review, also after a visit to another page. */
  private reenterTrackingDetails = false;
  /** What the address of a link or a reload tells. */
  private readonly addressed = openedBy(inject(ActivatedRoute));

  ionViewWillEnter(): void {
    // What another page hands over goes before the address, because it can also carry `fromModule`
    // and `addShipment`, which the address lacks.
    const opened = this.navigator.handOver('tracking-details') ?? this.addressed;
    if (!opened) return void this.navigator.root(SEARCH_PAGE);
    // Leaves an address such as `/tracking-details?number=1000000001` without a navigation, so
    // that a reload finds the shipment again.
    this.location.replaceState(PAGE, new URLSearchParams({ [NUMBER]: opened.airWayBill }).toString());
    // Compares objects, not numbers: the same object keeps what is loaded, while a new one with
    // the same number is loaded afresh.
    if (opened !== this.opened()) this.open(opened);
  }

  ionViewDidEnter(): void {
    // Has to come before the registration, which reads this flag. Once true it stays so for the
    // life of the page.
    this.reenterTrackingDetails ||= this.isFromSearch();
    this.registerInAppReviewAction();
  }

  ionViewWillLeave(): void {
    this.reviewTrigger.unregisterInAppReviewAction();
    this.analytics.leave();
  }

  protected async goBack(): Promise<void> {
    if (this.isFromSearch()) this.events.publish(AppConstants.EVENT_LAUNCH_INAPPREVIEW_PROMPT, 'TrackingDetails');
    await this.leave();
  }

  protected goToEntry(): Promise<boolean> {
    return this.navigator.forward('/login');
  }

  protected goToServicePointDetails(url: string): Promise<void> {
    return this.attempt.run(() => this.site.openServicePointDetails(url));
  }

  protected getVydLink(shipment: Shipment, requireSecureBrowser: boolean): Promise<void> {
    // The review action is off while the delivery site is open and comes back afterwards only if
    // this page is still shown. The refresh isn't awaited, so the attempt ends without it; it
    // handles its own failures.
    return this.attempt.run(async () => {
      this.analytics.trackChangeDelivery();
      this.reviewTrigger.unregisterInAppReviewAction();
      const isBack = await this.deliveryChange.changeDeliveryAddress(shipment, requireSecureBrowser);
      this.registerInAppReviewAction();
      if (isBack) void this.refresh();
    });
  }

  protected retry(): Promise<void> {
    // A captcha that was left is shown again without a new load first. Otherwise the reload goes
    // through `show`, so a failure is treated like that of the first load.
    return this.attempt.run(() =>
      this.problem() === 'tracking_captchaLeft' ? this.showCaptchaPopover() : this.show(this.tracked.reload()),
    );
  }

  private open(opened: OpenedShipment): void {
    // Must be set before loading, since the analytics, the captcha and the alert all read the
    // number from here.
    this.opened.set(opened);
    // The page may be entered again with another shipment after an alert was about to close it.
    this.isLeaving.set(false);
    // Removes what was set by hand for the shipment before. The signal is linked, so a later
    // change of the refresh error replaces the value again.
    this.problem.set(undefined);
    void this.show(this.tracked.load(opened));
  }

  /** Nothing comes of it when another shipment was opened, or the page left. */
  private async show(loading: Promise<readonly TrackingCheckpoint[] | undefined>): Promise<void> {
    // Undefined ends here without a trace, but an empty list counts as an answer and goes on to
    // the "not found" alert. Errors from showing the details are caught as well, not just those
    // from loading.
    try {
      const found = await loading;
      if (found) await this.setTrackingDetails(found);
    } catch (error) {
      await this.showErrorTracking(error);
    }
  }

  /** What was changed elsewhere shows here, too. */
  private async refresh(): Promise<void> {
    // Unlike `show`, this reports nothing to analytics and never closes the page. An empty answer
    // leaves the checkpoints in sight as they are.
    try {
      const found = await this.tracked.reload();
      if (found?.length) this.tracked.setTrackingDetails(found);
    } catch {
      this.problem.set('tracking_notRefreshed');
    }
  }

  private async setTrackingDetails(found: readonly TrackingCheckpoint[]): Promise<void> {
    this.problem.set(undefined);
    // Comes before the next line, because the number and the status read there are computed from
    // what is stored here.
    this.tracked.setTrackingDetails(found);
    const [airWayBill, status] = [this.airWayBill(), this.tracked.shipment()?.status];
    const { fromModule } = this.opened();
    this.analytics.triggerAnalyticsSearch(found.length ? FOUND : NOTFOUND, { airWayBill, fromModule, status });
    // Names the number that was searched, as that is the one the user can check. Returning here
    // also guarantees that `found[0]` exists below.
    if (!found.length) return this.leaveAfter('track_invalidWaybill', ['tracking_checkNumber', { number: this.opened().airWayBill }]);
    this.analytics.checkDelivered(status, found[0]);
    // Isn't awaited and catches its own rejection, which would otherwise go unhandled; the
    // shipment is shown whatever comes of it.
    this.notifications
      .checkNotificationStatus()
      .catch((error: unknown) => console.error('Nobody was asked to turn notifications on', error));
  }

  private async showErrorTracking(error: unknown): Promise<void> {
    const code = failureCode(error);
    this.analytics.triggerAnalyticsSearch(FAIL, this.opened(), code);
    this.crashLog.logError('TrackingDetails', 'TrackingDetails:getShipmentTrackingDetails()', error);
    // Asked before looking for stored data, so the captcha appears even when an older state of the
    // shipment is in sight. The demand has been counted and logged as a failure by then.
    if (code === ApiStatusConstants.CAPTCHA_ENABLED) return this.showCaptchaPopover();
    // What the phone had stored stays in sight.
    if (this.tracked.shipment()) this.problem.set('tracking_notRefreshed');
    else await this.leaveAfter('common_titleError', 'common_serverError');
  }

  private async showCaptchaPopover(): Promise<void> {
    const { airWayBill, addShipment } = this.opened();
    // Solving it yields the checkpoints themselves, so they go straight to `setTrackingDetails`
    // without another load. An empty list is still an answer; only a missing one means that the
    // captcha was left.
    const found = await this.captchas.solve({
      pageType: AppConstants.CAPTCHA_TYPE_TRACKING,
      userCountryCode: this.globals.currentUser().userCountryCd,
      airWayBill,
      addShipment,
      foundInLocalDB: this.tracked.foundInLocalDB(),
    });
    if (found) await this.setTrackingDetails(found);
    else this.problem.set('tracking_captchaLeft');
  }

  /** The page may be gone by the time that the delivery site closes. */
  private registerInAppReviewAction(): void {
    if (this.reenterTrackingDetails && this.isShown()) this.reviewTrigger.registerInAppReviewAction(() => void this.goBack());
  }

  /** Whom a message has led to another page meanwhile stays there, and can try again when back here. */
  private async leaveAfter(header: string, message: Label): Promise<void> {
    this.isLeaving.set(true);
    if (this.isShown()) await this.alerts.showAlert(header, message);
    // Asked a second time because the user may have gone elsewhere while the alert was open, and
    // `leave` would then close the wrong page.
    if (this.isShown()) await this.leave();
    else this.problem.set('tracking_notRefreshed');
  }

  private async leave(): Promise<void> {
    // The dashboard is the way out when going back reports that it didn't happen.
    if (!(await this.navigator.back())) await this.navigator.backTo('/dashboard');
  }

  /** On a wide screen the search has a longer address. */
  private isFromSearch(): boolean {
    // Compares the ending: `/wide/tracking` counts as the search, `/tracking-details` doesn't.
    // Without a previous address the answer is false.
    return !!this.previousUrl.getPreviousUrl()?.endsWith(SEARCH_PAGE);
  }

  private isShown(): boolean {
    return this.navigator.address === PAGE;
  }
}

/**
 * Keeps nothing but the number. If none can be read, the result is undefined and
 * `ionViewWillEnter` goes to the search instead.
 */
function openedBy({ snapshot }: ActivatedRoute): OpenedShipment | undefined {
  const airWayBill = trackingNumberIn(snapshot.queryParamMap.get(NUMBER) ?? '');
  return airWayBill ? { airWayBill } : undefined;
}
