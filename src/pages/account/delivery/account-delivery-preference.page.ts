/*
 * Looks for an address of the user and, if there is one, opens the delivery site in a window of
 * its own. The signal view tells the template which state to show: opening, noAddress or failed.
 * Adding an address runs the whole look-up again, so the stored addresses decide and not the
 * drawer's answer. Once the window is open, its left callback decides between the failed view and
 * going back.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { ADDRBOOK_TYPE_ADDRESSBOOK, ADDRBOOK_TYPE_ADDRESSBOOK_PA } from '@app/core/constants/address-pages';
import { ADOBE_SUBMODULE_ACCOUNT_DELIVERY_PREFERENCE } from '@app/core/constants/analytics';
import { INAPPBROWSER_OPTIONS_ANDROID } from '@app/core/constants/in-app-browser';
import { USERADDRESS } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { getBuildInformation } from '@app/core/utils/device-util';
import { DeviceInfo } from '@app/platform/device-info';
import { NetworkState } from '@app/platform/network-state';
import { DataSets } from '@app/services/sync/data-sets';
import { DeliverySiteWindow } from '@app/shared/tracking/delivery-site-window';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { CrashLog } from '@app/telemetry/crash-log';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** Takes a user who has an own address to the site for delivery preferences, signed in, and closes when the site is left. */
@Component({
  selector: 'app-account-delivery-preference',
  imports: [ButtonBarComponent, ButtonComponent, EmptyStateComponent, IonContent, LoadingComponent, PageHeaderComponent, TranslatePipe],
  providers: [DeliverySiteWindow],
  templateUrl: './account-delivery-preference.page.html',
})
export class AccountDeliveryPreferencePage {
  private readonly addresses = inject(UserAddressDao);
  private readonly crashLog = inject(CrashLog);
  private readonly dataSets = inject(DataSets);
  private readonly destroyRef = inject(DestroyRef);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly network = inject(NetworkState);
  private readonly site = inject(DeliverySiteWindow);
  private readonly translate = inject(TranslateService);

  protected readonly overlays = inject(Overlays);
  protected readonly view = signal<'opening' | 'noAddress' | 'failed'>('opening');

  constructor() {
    injectSettingsAnalytics(ADOBE_SUBMODULE_ACCOUNT_DELIVERY_PREFERENCE).opened();
    // Nothing awaits this call, so initData has to catch its errors itself and turn them into a
    // view.
    void this.initData();
  }

  protected async initData(): Promise<void> {
    // Clears noAddress or failed from an earlier run, since the method also runs after the address
    // drawer.
    this.view.set('opening');
    try {
      // The look-up can outlast the page. Without the test for destroyed, the site would open over
      // whatever the user has gone to meanwhile.
      if (!(await this.hasAddress())) this.view.set('noAddress');
      else if (!this.destroyRef.destroyed) this.launchInappBrowser();
    } catch (error) {
      this.crashLog.logError('Account Delivery Preference', 'Account Delivery Preference:initData()', error);
      this.view.set('failed');
    }
  }

  protected async addLocation(): Promise<void> {
    await this.overlays.drawer('add-address-new', { addressPage: ADDRBOOK_TYPE_ADDRESSBOOK, addressType: ADDRBOOK_TYPE_ADDRESSBOOK_PA });
    // Runs whatever the drawer was closed with. If there is still no address, the view ends at
    // noAddress again.
    await this.initData();
  }

  /** A phone that knows of none asks: the address book may not have come yet. */
  private async hasAddress(): Promise<boolean> {
    const isKept = async () => (await this.addresses.getUserProfileAddress()).length > 0;
    if (await isKept()) return true;
    // Reached only when no address is stored, so a user with one doesn't wait for a request. An
    // error thrown here goes up to initData and shows failed, which keeps a broken look-up apart
    // from an empty address book.
    await patiently(() => this.dataSets.refresh(USERADDRESS));
    return isKept();
  }

  private launchInappBrowser(): void {
    const { userCountryCd = '', userLanguageCode = '' } = this.globals.currentUser();
    // For country BE, a setting that ends in /{countryCd}/ comes to end in /be/, and the window
    // starts at /be/api/auth/tvex. The path is appended without a slash, so the setting has to end
    // with one. The locale further down keeps the case of the country code, as in en-BE.
    const domain = this.globals.generalSettings().deliveryPreferenceDomainURL?.replace('{countryCd}', userCountryCd.toLowerCase());
    // A missing setting and an offline phone end in the same view. Nothing is thrown, so neither
    // is logged.
    if (!domain || !this.network.online()) return this.view.set('failed');
    this.site.open(`${domain}api/auth/tvex`, {
      options: { ...INAPPBROWSER_OPTIONS_ANDROID, windowtitlecaption: this.translate.instant('account_deliveryPreference') },
      signInURL: domain,
      page: `/customer/standing-instruction.xhtml?src=tvex&locale=${userLanguageCode}-${userCountryCd}&appVersion=${getBuildInformation(this.device)}`,
      // After a failure the page stays, so that the user can try again from it.
      left: (closedBy) => (closedBy === 'failure' ? this.view.set('failed') : this.navigator.backOr('/new-settings')),
    });
  }
}
