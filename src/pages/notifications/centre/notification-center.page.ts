/*
 * Chooses which feed of notifications is on screen and offers the segments to switch between them.
 * The chosen view lives in one signal, from which shown() takes the feed. It is set by the user's
 * choice of a segment, or by setNotificationViews() when the page is built, when a refresh message
 * arrives or when the page is entered with a push type waiting. While the service builds its
 * lists, a skeleton stands in their place.
 */
import { Component, computed, inject, OnDestroy, resource, signal } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { ADOBE_MODULE_NOTIFICATION_CENTER, ADOBE_SUBMODULE_NOTIFICATION_CENTER } from '@app/core/constants/analytics';
import { ACTION_SELECT_NOTIFCATION_SEGMENT } from '@app/core/constants/analytics-actions';
import { CTX_DATA_NAVIGATE_FROM, CTX_NOTIFICATION_SEGMENT_TYPE } from '@app/core/constants/analytics-context';
import { NOTIFICATION_REFRESH } from '@app/core/constants/channels';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { NotificationsService } from '@app/services/notifications/notifications.service';
import { NotificationPermission } from '@app/shared/permissions/notification-permission.service';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { SegmentComponent } from '@app/ui/parts/segment.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { Feeds } from './feeds';
import { NoticeListComponent } from './notice-list.component';
import { firstView, segmentsOf, View } from './segments';

/** All that the carrier has to tell the user: a list for each kind, and how many of each are unread. */
@Component({
  selector: 'app-notification-center',
  imports: [EmptyStateComponent, IonContent, NoticeListComponent, PageHeaderComponent, SegmentComponent, SkeletonComponent, TranslatePipe],
  template: `
    <app-page-header back [heading]="'notifycenter_title' | translate" />
    <ion-content>
      @if (segments().length) {
        <app-segment
          [label]="'notifycenter_title' | translate"
          [options]="segments()"
          [value]="views()"
          (valueChange)="segmentChanged($event)"
        />
      }
      @if (lists.isLoading()) {
        <app-skeleton />
      } @else {
        @for (feed of shown(); track feed.listChannel) {
          <app-notice-list [feed]="feed" />
        } @empty {
          <app-empty-state icon="bell" [heading]="'common_infoAlert' | translate" />
        }
      }
    </ion-content>
  `,
})
export class NotificationCenterPage implements ViewWillEnter, OnDestroy {
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_NOTIFICATION_CENTER, ADOBE_SUBMODULE_NOTIFICATION_CENTER);
  private readonly feeds = inject(Feeds);
  private readonly globals = inject(Globals);
  private readonly notifications = inject(NotificationsService);
  private readonly translate = inject(TranslateService);

  /** After a start the service holds no lists until somebody has them built. */
  protected readonly lists = resource({ loader: () => this.notifications.setNotificationsData() });
  protected readonly views = signal<View | undefined>(undefined);
  /**
   * segmentsOf() gives translation keys as labels; here they become words, while value and count
   * pass unchanged.
   */
  protected readonly segments = computed(() =>
    segmentsOf(this.globals).map((segment) => ({ ...segment, label: this.translate.instant(segment.label) })),
  );
  /** The selected feed, as a list of one: each feed gets a tab of its own that way. */
  protected readonly shown = computed(() => {
    // With no view the list is empty and the template shows its empty state. The template tracks
    // by listChannel, so another feed destroys the old app-notice-list and creates a new one,
    // which its one-time subscription needs.
    const view = this.views();
    return view ? [this.feeds[view]] : [];
  });

  constructor() {
    this.setNotificationViews();
    // Not awaited: the page opens whatever the check finds, and a failure is only logged.
    inject(NotificationPermission)
      .checkNotificationStatus()
      .catch((error: unknown) => console.error('Whether push messages are allowed is unknown', error));
    injectListen()(NOTIFICATION_REFRESH, () => this.setNotificationViews());
    this.analytics.trackState(ADOBE_SUBMODULE_NOTIFICATION_CENTER);
  }

  /** A push message may lead back here from a page that was opened on top. */
  ionViewWillEnter(): void {
    // On the first opening the constructor has already used up the push type, so this acts on one
    // set since then. Without one the user's segment stays.
    if (this.globals.tempData.pushType()) this.setNotificationViews();
  }

  ngOnDestroy(): void {
    // Both flags lie in shared state, so they would stay set after the page is gone.
    this.globals.tempData.needToLaunchNotificationCenter.set(false);
    this.globals.tempData.launchNotificationCenter.set(false);
  }

  protected segmentChanged(view: View | undefined): void {
    this.views.set(view);
    this.analytics.trackAction(ACTION_SELECT_NOTIFCATION_SEGMENT, { [CTX_DATA_NAVIGATE_FROM]: '-', [CTX_NOTIFICATION_SEGMENT_TYPE]: view });
  }

  private setNotificationViews(): void {
    const { pushType } = this.globals.tempData;
    // PUSH_TYPE_PROMO leads to the offers if their segment is on. Without a push type the first
    // enabled one of VIEWS is taken, and if none is on, the present view stays.
    this.views.update((view) => firstView(this.globals, pushType()) ?? view);
    // Cleared only after it was read, so that the same push message doesn't choose the view a
    // second time.
    pushType.set(undefined);
  }
}
