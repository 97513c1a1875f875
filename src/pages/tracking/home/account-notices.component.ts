import { NgTemplateOutlet } from '@angular/common';
import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { SecurityService } from '@app/services/session/security.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { FirstAddress } from './first-address';
import { HomeAnalytics } from './home-analytics';
import { PendingRegistration } from './pending-registration';

/** What an account still needs: to be opened, confirmed, or given a first address. */
@Component({
  selector: 'app-account-notices',
  imports: [ButtonComponent, NgTemplateOutlet, NoticeComponent, TranslatePipe],
  templateUrl: './account-notices.component.html',
  styles: `
    .links {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      gap: 8px 24px;
      margin-block-start: 10px;
    }
  `,
})
export class AccountNoticesComponent {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(HomeAnalytics);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);

  protected readonly address = inject(FirstAddress);
  protected readonly registration = inject(PendingRegistration);
  protected readonly userLoggedIn = inject(SecurityService).userAlreadyLogin;

  constructor() {
    const listen = injectListen();
    listen(AppConstants.EVENT_CHECKEXISTADDRESS, () => this.address.checkExistAddress());
    listen(AppConstants.EVENT_RELOAD_LOCATIONS, () => this.address.reloadLocations());
    listen(AppConstants.SHIPMENTDETAILS_LOGIN_ALERT, () => this.offerLogin());
    listen(AppConstants.EVENT_NOTLOGGEDINPOPOVER, () => this.showNotLoggedInPopover());
  }

  protected async onClickLogin(): Promise<void> {
    this.analytics.triggerActionAnalytics(AnalyticsConstants.ACTION_HOMEPAGE_CLICK_LOGIN);
    await this.overlays.closeAll(); // the offer may have come above a drawer
    await this.navigator.forward('/login');
  }

  protected async onClickRegistration(): Promise<void> {
    this.analytics.triggerActionAnalytics(AnalyticsConstants.ACTION_HOMEPAGE_CLICK_SIGNUP);
    await this.navigator.forward('/signup-info');
  }

  protected editEmail(): Promise<boolean> {
    return this.navigator.forward('/edit-email');
  }

  protected async addAddress(): Promise<void> {
    this.analytics.triggerActionAnalytics(AnalyticsConstants.ACTION_HOMEPAGE_ADD_ADDRESS);
    await this.address.addAddress();
  }

  /** For a guest whom a message about a shipment has led here. */
  private async offerLogin(): Promise<void> {
    const answer = await this.alerts.showAlertWithCustomButtons({
      header: 'common_notloggedin',
      message: 'common_notloggedin_details',
      buttons: ['common_labelCancel', 'common_login'],
    });
    if (answer === 'common_login') await this.onClickLogin();
  }

  /** For a guest who comes back from the delivery site. */
  private async showNotLoggedInPopover(): Promise<void> {
    if (!this.globals.changeDeliveryGuest()) return;
    this.globals.changeDeliveryGuest.set(false);
    if ((await this.overlays.popover('not-loggedin-popover')) === 'loginsignup') await this.onClickLogin();
  }
}
