import { Component, inject, input, OnInit, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { getBuildInformation } from '@app/core/utils/device-util';
import { getLanguageCodeForVYD } from '@app/core/utils/language-code-util';
import { extractHostnameFromLink } from '@app/core/utils/shipping-util';
import { BrowserOptions } from '@app/platform/browser/browser-options';
import { ClosedBy } from '@app/platform/browser/browser-window';
import { DeviceInfo } from '@app/platform/device-info';
import { NetworkState } from '@app/platform/network-state';
import { DeliverySiteWindow } from '@app/shared/tracking/delivery-site-window';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { checkURLType, pageOf, prepareFinalURL, SHIPMENT_PAGE } from './delivery-address';

/** Takes the receiver to the site that changes deliveries, signed in where the country allows it, and closes when the site is left. */
@Component({
  selector: 'app-change-delivery-address',
  imports: [ButtonComponent, EmptyStateComponent, IonContent, LoadingComponent, PageHeaderComponent, TranslatePipe],
  providers: [DeliverySiteWindow],
  template: `
    <app-page-header back [heading]="'changedelivery_titleHeader' | translate" />
    <ion-content>
      @if (isNetworkFailed()) {
        <app-empty-state icon="offline" [heading]="'common_serverError' | translate">
          <button appButton (click)="load()">{{ 'common_tap' | translate }}</button>
        </app-empty-state>
      } @else {
        <app-loading page />
      }
    </ion-content>
  `,
})
export class ChangeDeliveryAddressPage implements OnInit {
  private readonly device = inject(DeviceInfo);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);
  private readonly site = inject(DeliverySiteWindow);
  private readonly translate = inject(TranslateService);

  readonly shipmentTemp = input.required<Inputs<'change-delivery-address'>['shipmentTemp']>();
  readonly requireSecureBrowser = input(false);

  protected readonly isNetworkFailed = signal(false);

  ngOnInit(): void {
    this.load();
  }

  protected load(): void {
    const { vydLink } = this.shipmentTemp();
    this.isNetworkFailed.set(!this.network.online() || !vydLink);
    if (this.isNetworkFailed()) return;
    this.globals.tempData.pushType.set(undefined);
    const address = this.entersSignedIn() ? this.domainURL() : this.completed(checkURLType(vydLink));
    this.site.open(address, {
      options: this.options(address),
      signInURL: this.domainURL(),
      page: this.completed(pageOf(this.shipmentTemp()) || SHIPMENT_PAGE),
      left: (closedBy) => this.leave(closedBy),
    });
  }

  private entersSignedIn(): boolean {
    const isOn = this.globals.generalSettings().vydNewIframeFlag === AppConstants.INDICATOR_YES;
    return !this.globals.isGuest() && isOn && !!this.domainURL() && !!pageOf(this.shipmentTemp());
  }

  /** Where the delivery site signs users in. */
  private domainURL(): string {
    const { userCountryCd = '' } = this.globals.currentUser();
    return this.globals.generalSettings().deliveryPreferenceURL?.replace('{countryCd}', userCountryCd.toLowerCase()) ?? '';
  }

  private completed(address: string): string {
    const { userCountryCd = '', userLanguageCode = '' } = this.globals.currentUser();
    const locale = `${getLanguageCodeForVYD(userCountryCd, userLanguageCode).toLowerCase()}-${userCountryCd}`;
    return prepareFinalURL(address, locale, getBuildInformation(this.device));
  }

  private options(address: string): BrowserOptions {
    const isSecure = this.requireSecureBrowser() && this.globals.generalSettings().showPaymentURL === AppConstants.INDICATOR_YES;
    return {
      ...(isSecure ? AppConstants.INAPPBROWSER_OPTIONS_ANDROID_SECURE : AppConstants.INAPPBROWSER_OPTIONS_ANDROID),
      windowtitlecaption: this.translate.instant('changedelivery_titleHeader'),
      isdarkmode: this.globals.isDarkThemeLoaded() ? 'yes' : 'no',
      paymentgatewaystring: extractHostnameFromLink(address),
    };
  }

  private async leave(closedBy: ClosedBy): Promise<void> {
    if (closedBy === 'failure') return this.isNetworkFailed.set(true);
    await this.overlays.close('change-delivery-address');
    if (this.shipmentTemp().type !== AppConstants.CHANGEDELIVERY_TYPE_TRACKDETAILS)
      this.events.publish(AppConstants.EVENT_EXIT_CHANGEDELIVERY);
  }
}
