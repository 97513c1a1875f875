/*
 * Takes a push message or link from its arrival to the page it is about. `open` stores the link in
 * the shared `tempData`, closes open site pages, waits for the first dashboard and then lets
 * `outcomeOf` choose among the outcomes that `show` carries out. Pages are reached directly or
 * through events that other services subscribe to. The link is stored before the waiting, so it
 * outlasts an `open` that ends early.
 */
import { inject, Injectable } from '@angular/core';
import { MenuController } from '@ionic/angular/menu-controller';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { SecurityService } from '@app/services/session/security.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { BillingPortal } from '@app/shared/billing/billing-portal';
import { UnclearShipment } from '@app/shared/shipment/unclear-shipment';
import { FirstDashboard } from './first-dashboard';
import { NotificationCentre } from './notification-centre';
import { Arrival, Outcome, outcomeOf } from './outcomes';

/** Where an arrival leads, and the only user that it is for. */
export interface Kept {
  link?: string;
  /**
   * Without it the link is for whoever is there.
   */
  userId?: string;
}

/** Opens what a push message or a link from outside is about. */
@Injectable({ providedIn: 'root' })
export class Arrivals {
  private readonly billing = inject(BillingPortal);
  private readonly centre = inject(NotificationCentre);
  private readonly dashboard = inject(FirstDashboard);
  private readonly events = inject(Events);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly menu = inject(MenuController);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly security = inject(SecurityService);
  private readonly unclear = inject(UnclearShipment);

  /** A link for somebody else waits until that user has signed in. */
  async open(arrived: Arrival, { link = '', userId }: Kept = {}): Promise<void> {
    // Read before the waiting below, after which the dashboard is loaded in any case and the
    // difference would be lost.
    const wasLoaded = this.dashboard.isLoaded();
    if (link) this.keep(arrived, { link, userId });
    await this.closeSites();
    await this.dashboard.loaded();

    const signedIn = this.security.userAlreadyLogin();
    // Stops only for a different signed-in user; the kept link stays in `tempData`. A guest goes
    // on even when a `userId` is given.
    if (signedIn && userId && userId !== this.globals.currentUser().userId) return;
    // A failed lookup counts as having no notification centre, so the arrival still leads
    // somewhere.
    const hasCentre = await this.features.retreiveNotificationCenterStatus().catch(() => false);
    if (arrived === 'news') this.globals.tempData.needToLaunchNotificationCenter.set(hasCentre);
    await this.show(outcomeOf({ arrived, signedIn, wasLoaded, hasCentre }), arrived, link);
  }

  /** There is never more than one page of each site. */
  async closeSites(): Promise<void> {
    await this.overlays.close('change-delivery-address');
    await this.overlays.close('invora');
  }

  /** Only the latest link waits. */
  private keep(arrived: Arrival, { link, userId }: Kept): void {
    const { invoraURL, userId: keptFor, vydURL } = this.globals.tempData;
    // A bill fills `invoraURL` and clears `vydURL`, any other arrival does the reverse, so an
    // older link of the other kind can't linger.
    vydURL.set(arrived === 'bill' ? undefined : link);
    invoraURL.set(arrived === 'bill' ? link : undefined);
    keptFor.set(userId);
    this.globals.changeDeliveryGuestNoDashboard.set(arrived === 'link' && !this.dashboard.isLoaded());
  }

  private async show(outcome: Outcome, arrived: Arrival, link: string): Promise<void> {
    switch (outcome) {
      case 'delivery site':
        return this.showDeliverySite(arrived, link);
      case 'billing portal':
        return this.billing.openPage(link);
      case 'notification centre':
        return (await this.leaveAll()) ? this.centre.open() : undefined;
      case 'home tab':
      case 'dashboard':
        // The reload is announced only once the dashboard is reached, not when the user stays on a
        // page. The flag is true for 'home tab' and false for 'dashboard'.
        if (await this.showDashboard()) this.events.publish(AppConstants.EVENT_RELOADDASHBOARD, outcome === 'home tab');
    }
  }

  private async showDeliverySite(arrived: Arrival, link: string): Promise<void> {
    const { changeDeliveryGuest, isVYDAlertShipment } = this.globals;
    const isGuest = !this.security.userAlreadyLogin();
    if (isGuest) await this.showDashboard();
    changeDeliveryGuest.set(isGuest);
    // Both flags must be set before the event: `DeliveryLinks` reads and resets this one as soon
    // as it handles the link.
    isVYDAlertShipment.set(arrived === 'delivery');
    this.events.publish(AppConstants.EVENT_LAUNCH_IFRAME_BROWSER, link);
  }

  /** False when the user would rather keep what was entered, or is just sending or paying a shipment. */
  private async leaveAll(): Promise<boolean> {
    // While a shipment is being sent the overlays aren't even asked to close.
    return !this.unclear.isSending() && this.overlays.leaveAll();
  }

  private async showDashboard(): Promise<boolean> {
    if (!(await this.leaveAll())) return false;
    await this.menu.close();
    // Any address below '/side-menu/' counts as being there already, so the current tab stays and
    // nothing is navigated.
    return this.navigator.address.startsWith('/side-menu/') || this.navigator.root('/side-menu');
  }
}
