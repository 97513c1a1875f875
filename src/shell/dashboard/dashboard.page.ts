import { Component, computed, inject, signal } from '@angular/core';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { IonTabButton } from '@ionic/angular/ion-tab-button';
import { IonTabs } from '@ionic/angular/ion-tabs';
import { TranslatePipe } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { NotificationSettings } from '@app/core/globals/notification-settings';
import { injectListen } from '@app/core/listen';
import { UnreadCounters } from '@app/services/notifications/unread-counters.service';
import { ClearUp } from '@app/shared/unclear/clear-up';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectForTap } from '@app/ui/missing-code';
import { Navigator } from '@app/ui/navigation/navigator';
import { CountComponent } from '@app/ui/parts/count.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { CrashLog } from '@app/telemetry/crash-log';
import { SignOut } from '../sign-out';
import { CountryAlerts } from './country-alerts';
import { DashboardPrompts } from './dashboard-prompts';
import { DashboardTabs } from './dashboard-tabs';

/** Guests have no lists of their own. */
const NOTHING = new NotificationSettings();

const TITLES: Partial<Record<string, string>> = {
  'to-me': 'dashboard_toMe',
  'from-me': 'dashboard_fromMe',
  'service-point-locator': 'servicepoint_title2',
};

/** The main screen: four tabs, and above them the way to the menu and to what is new. */
@Component({
  selector: 'app-dashboard',
  imports: [CountComponent, IconButtonComponent, IconComponent, IonTabBar, IonTabButton, IonTabs, PageHeaderComponent, TranslatePipe],
  providers: [DashboardTabs],
  templateUrl: './dashboard.page.html',
  host: { '(ionViewDidEnter)': 'enter()', '(pointerdown)': 'tabs.use()', '(keydown)': 'tabs.use()' },
})
export class DashboardPage {
  private readonly alerts = inject(AlertUtil);
  private readonly clearUp = inject(ClearUp);
  private readonly crashLog = inject(CrashLog);
  private readonly events = inject(Events);
  private readonly features = inject(FeatureDao);
  private readonly locator = injectForTap(() =>
    import('@app/shared/places/service-point-locator-util').then((m) => m.ServicePointLocatorUtil),
  );
  private readonly navigator = inject(Navigator);
  private readonly prompts = inject(DashboardPrompts);
  private readonly signOut = inject(SignOut);
  private readonly isNotificationCenterEnabled = signal(false);
  private readonly unread = computed(() => (this.globals.isGuest() ? NOTHING : this.globals.notificationSettings()));

  protected readonly countryAlerts = inject(CountryAlerts);
  protected readonly globals = inject(Globals);
  protected readonly tabs = inject(DashboardTabs);

  protected readonly tab = signal('home-page-new');
  protected readonly title = computed(() => TITLES[this.tab()]);
  protected readonly servicePtLocator = signal(false);
  protected readonly hasNotifications = computed(() => !this.globals.isGuest() && this.isNotificationCenterEnabled());
  protected readonly toMeCount = computed(() => this.unread().shipmentsToMeUnreadCount);
  protected readonly fromMeCount = computed(() => this.unread().shipmentsFromMeUnreadCount + this.unread().shipmentCreationUnreadCount);

  constructor() {
    inject(UnreadCounters); // keeps right what the tabs show
    const listen = injectListen();
    listen(AppConstants.EVENT_RELOADDASHBOARD, (onHomeTab) => this.loadPage(onHomeTab));
    listen(AppConstants.EVENT_SLIDETOHOME, () => void this.tabs.select('home-page-new'));
    listen(AppConstants.EVENT_REFRESH_NOTIFICATIONCENTER_STATUS, () => void this.readFeatures());
    listen(AppConstants.EVENT_ADDRESS_SAVED, () => void this.alerts.showAlertToast('address_saved', 4000));
    listen('password_updated', () => void this.alerts.showAlertToast('accountUpdated_passwordUpdated', 2000));
    listen(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, () => this.prompts.showCountryAlerts());
    listen(AppConstants.REFRESH_INFO_ALERTS, (open) =>
      open ? this.prompts.showCountryAlerts() : void this.countryAlerts.checkInfoAlertsSync(),
    );

    this.loadPage();
    this.prompts.show();
    this.globals.tempData.isDashboardLoaded.set(true);
  }

  /** Takes up what waited for the dashboard. */
  protected async enter(): Promise<void> {
    const { newResetPage } = this.navigator.takeHandOver('dashboard') ?? {};
    if (newResetPage === 'expiredPassword') void this.alerts.showAlertToast('passwordpolicy_resetSuccess', 4000);
    await this.tabs.selectWanted();
    await this.signOut.explain();
    this.clearUp.inBackground();
    if (this.globals.tempData.launchNotificationCenter()) this.events.publish(AppConstants.EVENT_LAUNCH_NOTIFICATION_CENTER);
  }

  protected async openNotifications(): Promise<void> {
    await this.navigator.forward('/notification-center');
  }

  protected async openLocatorWindow(): Promise<void> {
    await (await this.locator()).launchLOKRABrowser({});
  }

  protected refreshChat(): void {
    this.events.publish(AppConstants.CHAT_BUTTON_INITIALIZE);
  }

  private loadPage(goToHome?: boolean): void {
    const features = this.readFeatures().then(() => {
      this.events.publish(AppConstants.EVENT_RELOAD_TOMESHIPMETS);
      this.events.publish(AppConstants.EVENT_RELOAD_FROMMESHIPMETS);
    });
    void this.tabs.loadPage(features, goToHome);
  }

  /** What the country offers here; it stays as it was when that can't be read. */
  private async readFeatures(): Promise<void> {
    try {
      const lists = await this.features.getFromMEToMEShipmentSettings();
      if (lists)
        this.globals.setGeneralSettings({ isFromMeShipmentEnable: lists.sentShipment, isToMeShipmentEnable: lists.receiveShipment });
      this.isNotificationCenterEnabled.set(await this.features.retreiveNotificationCenterStatus());
      this.servicePtLocator.set(await this.features.findCountryBaseFeatureStatus(AppConstants.FEATURE_CODE_SERVICEPOINTLOCATOR));
    } catch (error) {
      this.crashLog.logError('Dashboard', 'Dashboard:getFromMEToMEShipmentSettings()', error);
    }
  }
}
