import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonMenu } from '@ionic/angular/ion-menu';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { IonSplitPane } from '@ionic/angular/ion-split-pane';
import { MenuController } from '@ionic/angular/menu-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { getBuildInformationDDMMMYYYYForDisplay } from '@app/core/utils/device-util';
import { getMomentsLanguageCode } from '@app/core/utils/language-code-util';
import { transformTitleCase } from '@app/core/utils/string-util';
import { DeviceInfo } from '@app/platform/device-info';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { CacheService } from '@app/services/country/cache.service';
import { CommonService } from '@app/services/country/common.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { UserLanguageService } from '@app/services/country/user-language.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectForTap } from '@app/ui/missing-code';
import { Address, Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { AppendTerritoryPipe } from '@app/ui/pipes/append-territory.pipe';
import { Medallia } from '@app/telemetry/medallia';
import { BackButton } from '../back-button/back-button';
import { SignOut } from '../sign-out';
import { PagesInside } from './pages-inside';
import { SideMenuContents } from './side-menu-contents';
import { SideMenuEntry } from './side-menu-entries';

/** What decides about the entries. */
const NEEDED = [SyncModules.FEATURES, SyncModules.COUNTRYSETTING, SyncModules.EXPRESSACCOUNT] as const;

const SETTINGS: SideMenuEntry = { code: '', title: 'profile_settings', icon: 'settings', path: '/new-settings' };

/**
 * The menu, and beside it the pages that it belongs to. Below another page it is off: an open one would take the focus, and it could be
 * pulled out unseen. Below a drawer Ionic keeps it shut.
 */
@Component({
  selector: 'app-side-menu',
  imports: [
    AppendTerritoryPipe,
    ButtonComponent,
    IconComponent,
    IonContent,
    IonMenu,
    IonRouterOutlet,
    IonSplitPane,
    RowComponent,
    TranslatePipe,
  ],
  hostDirectives: [PagesInside],
  host: { '(ionViewDidLeave)': 'menu.enable(false)', '(ionViewWillEnter)': 'menu.enable(true)' },
  templateUrl: './side-menu.page.html',
  styleUrl: './side-menu.page.scss',
})
export class SideMenuPage {
  private readonly alerts = inject(AlertUtil);
  private readonly cache = inject(CacheService);
  private readonly common = inject(CommonService);
  private readonly device = inject(DeviceInfo);
  private readonly events = inject(Events);
  private readonly medallia = inject(Medallia);
  private readonly navigator = inject(Navigator);
  private readonly opener = injectForTap(() => import('./entry-opener').then((m) => m.EntryOpener));
  private readonly overlays = inject(Overlays);
  private readonly signOut = inject(SignOut);
  private readonly sync = inject(DataSyncService);
  private readonly userLanguage = inject(UserLanguageService);
  private readonly opening = new Attempt();

  private readonly pages = viewChild.required(IonRouterOutlet);
  protected readonly contents = inject(SideMenuContents);
  protected readonly globals = inject(Globals);
  protected readonly keyboard = inject(OnScreenKeyboard);
  protected readonly menu = inject(MenuController);
  protected readonly defaultLanguageName = signal('');
  protected readonly settings = SETTINGS;

  protected readonly selectedCountryName = computed(() => {
    const country = this.cache.getSupportedCountryByCode(this.globals.currentUser().userCountryCd);
    return country?.cmsName || transformTitleCase(country?.CtryNm);
  });

  protected readonly buildInformation = computed(() => {
    const { userCountryCd, userLanguageCode = AppConstants.ENGLISH_LAN_CODE } = this.globals.currentUser();
    return getBuildInformationDDMMMYYYYForDisplay(this.device, getMomentsLanguageCode(userLanguageCode, userCountryCd));
  });

  constructor() {
    inject(BackButton).canGoBackBesideMenu = () => this.pages().canGoBack();
    const listen = injectListen();
    listen(AppConstants.EVENT_SYNCH_COMPLETE, (modules) => {
      if (modules.includes(SyncModules.FEATURES)) void this.refresh();
    });
    listen(AppConstants.SIDE_MENU_REFRESH, () => void this.contents.refresh());
    listen(AppConstants.EVENT_RELOAD_EXPRESSACCOUNTS, () => void this.contents.refresh());
    listen(AppConstants.LANGUAGE_NAME_REFRESH, () => void this.refreshLanguage());
    listen(AppConstants.PAGE_DELETEACCOUNT_TOAST, (origin) => this.tellOfNewPassword(origin));

    const origin = this.navigator.takeHandOver('side-menu')?.origin;
    if (origin) this.tellOfNewPassword(origin);
    if (!this.globals.isMedalliaSdkInitialized()) void this.medallia.initMedalliaSdk();
    void this.start();
  }

  protected openPage(entry: SideMenuEntry): Promise<void> {
    return this.leave(async () => (await this.opener()).openPage(entry));
  }

  protected open(address: Address): Promise<void> {
    return this.leave(() => this.navigator.forward(address));
  }

  protected async choose(drawer: 'country-drawer' | 'language-drawer'): Promise<void> {
    await this.leave(async () => {
      if (drawer === 'language-drawer' || (await this.mayChangeCountry())) await this.overlays.drawer(drawer);
    });
    await this.refreshLanguage(); // in its own time: the next tap in the menu counts already
    if (this.globals.tempData.shouldAutoDisplayInfoAlertPopup()) this.events.publish(AppConstants.REFRESH_INFO_ALERTS, true);
  }

  protected logoutUser(): Promise<void> {
    return this.leave(async () => {
      if (!(await this.navigator.leaveUnsaved())) return;
      if (!(await this.signOut.logoutUser())) await this.alerts.showAlertToast('hamburger_logoutOffline');
    });
  }

  /** What is shipped, and how, depends on the country; who registers doesn't. */
  private async mayChangeCountry(): Promise<boolean> {
    return (await this.navigator.leaveOpen('shipment-creation')) && this.navigator.leaveUnsaved('registration-personal-info');
  }

  /** Goes on at once, while the menu still closes; a second tap meanwhile does nothing. */
  private leave(work: () => Promise<unknown>): Promise<void> {
    return this.opening.run(async () => {
      void this.menu.close();
      await work();
    });
  }

  /** Shows at once what the phone knows, and then what is new. */
  private async start(): Promise<void> {
    await this.refresh();
    await Promise.all(NEEDED.map((module) => this.sync.adhocSync(module)));
    await this.refresh();
  }

  private async refresh(): Promise<void> {
    await Promise.all([this.contents.refresh(), this.refreshLanguage()]);
    this.events.publish(AppConstants.EVENT_REFRESH_NOTIFICATIONCENTER_STATUS);
  }

  /** A language that the country doesn't offer changes nothing; another one than before comes with the account of who has signed in. */
  private async refreshLanguage(): Promise<void> {
    const languages = await this.common.getSupportedLanguagesOffline(this.globals.countryCd()).catch(() => []);
    const { userLanguageCode } = this.globals.currentUser(); // the user may have picked another one meanwhile
    const language = languages.find(({ code }) => code === userLanguageCode);
    if (!language) return;
    this.defaultLanguageName.set(language.localName);
    if (language.code !== this.globals.tempLanguageCode()) await this.userLanguage.setLanguage(language.code);
  }

  /** The dashboard itself tells who came from deleting the account. */
  private tellOfNewPassword(origin: string): void {
    if (origin === 'deletePage') this.events.publish('password_updated');
    else void this.alerts.showAlertToast('login_resetPasswordSuccess', 2000);
  }
}
