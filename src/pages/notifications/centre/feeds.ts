/*
 * Gives the tabs of the centre one common shape for four kinds of notifications, so that a tab can
 * work without knowing which kind it shows. Reading takes the entries that the notifications
 * service holds and turns them into notices, while rebuilding, marking and deleting go straight to
 * that service. A notice carries its own way onward: a detail page for announcements and offers,
 * the billing portal for a bill, and the delivery site or the tracking for a shipment.
 */
import { inject, Injectable } from '@angular/core';
import { IS_SHIPMENT_FROMME, IS_SHIPMENT_TOME } from '@app/core/constants/app-constants';
import * as Channels from '@app/core/constants/channels';
import { NOTIFY_TYPE_INFO, NOTIFY_TYPE_PROMOTION, SHIPMENT_TYPE_OB } from '@app/core/constants/notifications';
import { INVORA_NOTIFICATIONS, NOTIFICATIONS, SHIPMENT_NOTIFICATIONS } from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { InfoOfferEntry, InvoraNotification, ShipmentNotification } from '@app/core/records/notification';
import { InfoOrOffer, NotificationsService } from '@app/services/notifications/notifications.service';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { BillingPortal } from '@app/shared/billing/billing-portal';
import { CrashLog } from '@app/telemetry/crash-log';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { Feed, Notice } from './feed';
import { NoticeDates } from './notice-dates';

/**
 * The step names for the crash log: these serve shipments and bills, the next ones announcements
 * and offers.
 */
const ROW_STEPS = { read: 'fetchDatafromSQLite', markAsRead: 'updateData', delete: 'deleteData' };
const NEWS_STEPS = { read: 'initData', markAsRead: 'updateNotificationStatus', delete: 'deleteNotification' };

/** The four kinds of notifications, by the value of their segment. */
@Injectable({ providedIn: 'root' })
export class Feeds {
  private readonly billing = inject(BillingPortal);
  private readonly crashLog = inject(CrashLog);
  private readonly dates = inject(NoticeDates);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly listed = inject(ShipmentListsService);
  private readonly navigator = inject(Navigator);
  private readonly notifications = inject(NotificationsService);
  private readonly overlays = inject(Overlays);

  readonly shipments: Feed = {
    set: SHIPMENT_NOTIFICATIONS,
    read: async () => {
      const groups = await this.notifications.getShipmentNotificationOffLine();
      // The service keeps the entries in groups, but a tab wants one list. Groups of 2 and 3
      // entries become 5 notices in the same order.
      return groups.flatMap(({ data }) => data.map((entry) => this.aboutShipment(entry)));
    },
    rebuild: () => this.notifications.setShipmentNotification(),
    markAsRead: (id) => this.notifications.markAsReadShipmentNotification(id),
    delete: (id) => this.notifications.deleteShipmentNotifcation(id),
    listChannel: Channels.EVENT_RELOAD_NOTIFICATION_SHIPMENT_LIST,
    counterChannel: Channels.EVENT_RELOAD_NOTIFICATION_SHIPMENT,
    empty: { icon: 'box', label: 'common_shipmentAlert' },
    loggedAs: { tag: 'Alert Shipment', ...ROW_STEPS },
  };

  /**
   * The spread brings the set and the four operations. The channels, the empty state and the log
   * names have to be given here, as they differ between announcements and offers.
   */
  readonly announcements: Feed = {
    ...this.news(NOTIFY_TYPE_INFO, (announcementItem) => this.overlays.page('announcement-detail', { announcementItem })),
    listChannel: Channels.EVENT_RELOAD_NOTIFICATION_INFO_LIST,
    counterChannel: Channels.EVENT_RELOAD_NOTIFICATION_INFO,
    empty: { icon: 'megaphone', label: 'common_infoAlert' },
    loggedAs: { tag: 'Alert Announcement', ...NEWS_STEPS },
  };

  readonly invora: Feed = {
    set: INVORA_NOTIFICATIONS,
    read: () => this.notifications.getInvoraNotificationOffLine().flatMap(({ data }) => data.map((entry) => this.aboutBill(entry))),
    rebuild: () => this.notifications.setInvoraNotification(),
    markAsRead: (id) => this.notifications.markAsReadInvora(id),
    delete: (id) => this.notifications.deleteInvoraNotifcation(id),
    listChannel: Channels.EVENT_RELOAD_NOTIFICATION_INVORA_LIST,
    counterChannel: Channels.EVENT_RELOAD_NOTIFICATION_INVORA,
    empty: { icon: 'wallet', label: 'common_invoraAlert' },
    loggedAs: { tag: 'Alert Invora', ...ROW_STEPS },
  };

  readonly offers: Feed = {
    ...this.news(NOTIFY_TYPE_PROMOTION, (item) => this.overlays.page('notification-details', { item })),
    listChannel: Channels.EVENT_RELOAD_NOTIFICATION_PROMOTIONS_LIST,
    counterChannel: Channels.EVENT_RELOAD_NOTIFICATION_PROMOTIONS,
    empty: { icon: 'tag', label: 'common_offerAlert' },
    loggedAs: { tag: 'Alert Offer', ...NEWS_STEPS },
  };

  /** What announcements and offers share. */
  private news(
    type: InfoOrOffer,
    show: (entry: InfoOfferEntry) => Promise<unknown>,
  ): Pick<Feed, 'set' | 'read' | 'rebuild' | 'markAsRead' | 'delete'> {
    // Such a notice has showDetails and no follow, and only an offer gets an icon. A missing read
    // status counts as unread, as it does for bills and shipments.
    const noticeOf = (entry: InfoOfferEntry): Notice => ({
      id: entry.id,
      heading: entry.title,
      text: withoutMarkup(entry.contents),
      date: this.dates.timeSince(entry.publishDt),
      icon: type === NOTIFY_TYPE_PROMOTION ? 'tag' : undefined,
      isUnread: entry.readStatus !== 'Y',
      showDetails: () => show(entry),
    });
    return {
      set: NOTIFICATIONS,
      // The type is fixed when the feed is built, so each of the two feeds reads and changes only
      // its own part of the set they share.
      read: () => this.notifications.getInfoAndOffersOffLine(type).map(noticeOf),
      rebuild: () => this.notifications.setInfoAndOffers(type),
      markAsRead: (id) => this.notifications.markAsReadNotification(id, type),
      delete: (id) => this.notifications.deleteInfoAndOffersNotifcation(id, type),
    };
  }

  private aboutBill({ id, content = '', createdDt, readStatus, url }: InvoraNotification): Notice {
    // A bill without an address gets no follow, so its row has nothing to lead to.
    const follow = url ? () => this.billing.verifyInvoraLogin(url) : undefined;
    return { id, heading: content, date: this.dates.timeSince(createdDt), isUnread: readStatus !== 'Y', follow };
  }

  private aboutShipment(entry: ShipmentNotification): Notice {
    const { id, content = '', createdDt, readStatus, mngDlvryURL } = entry;
    // The delivery link goes before the tracking. The async wrapper turns the plain return of
    // changeDelivery into the promise that a notice must give.
    const follow = async () => (mngDlvryURL ? this.changeDelivery(mngDlvryURL) : this.track(entry));
    return { id, heading: content, date: this.dates.dayOf(createdDt), isUnread: readStatus !== 'Y', follow };
  }

  private changeDelivery(link: string): void {
    // Set before the event goes out, so that whoever handles the event finds it true.
    this.globals.isVYDAlertShipment.set(true);
    this.events.publish(Channels.EVENT_LAUNCH_IFRAME_BROWSER, link);
  }

  /** Only a shipment that the user's lists still hold is opened. */
  private async track({ awbNumber: airWayBill = '', shipmentType }: ShipmentNotification): Promise<void> {
    // Any type other than SHIPMENT_TYPE_OB, a missing one included, counts as a shipment to the
    // user.
    const isShipmentToMe = shipmentType === SHIPMENT_TYPE_OB ? IS_SHIPMENT_FROMME : IS_SHIPMENT_TOME;
    try {
      const stored = await this.listed.getMyShipmentsDetailOffLine(airWayBill, isShipmentToMe);
      // If the lists no longer hold the shipment, the tap ends here without a message.
      if (stored) await this.navigator.forward('/tracking-details', { airWayBill, isShipmentToMe });
    } catch (error) {
      // Covers the lookup and the navigation. The error is logged and not passed on, so follow
      // still ends normally.
      this.crashLog.logError('ShipmentDetail', 'ShipmentDetail:AlertShipments->getMyShipmentsDetailOffLine()', error);
    }
  }
}

/** A row is a button, and can hold no links or paragraphs. Nothing in a parsed document runs or loads. */
function withoutMarkup(html = ''): string {
  // Missing contents become an empty string and give an empty text.
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  // Has to come before the text is read, because textContent would include the code and the style
  // rules. The list from querySelectorAll is static, so removing elements inside the loop skips
  // none.
  for (const unseen of body.querySelectorAll('script, style')) unseen.remove();
  // The text of neighbouring elements would otherwise run together: 'One<br>Two' would give
  // 'OneTwo', and with the space it gives 'One Two'. A space before the first element is trimmed
  // off at the end.
  for (const line of body.querySelectorAll('br, p, div, li, h1, h2, h3')) line.before(' ');
  return body.textContent.trim();
}
