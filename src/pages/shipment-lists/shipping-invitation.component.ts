import { Component, computed, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { injectListen } from '@app/core/listen';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { CommonService } from '@app/services/country/common.service';
import { ExpressAccountService } from '@app/services/account/express-account.service';
import { ShipmentCreationOpener } from '@app/shared/shipment/shipment-creation-opener.service';
import { ShippingOffer, ShippingOffers } from '@app/services/shipping/shipping-offers.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { Analytics } from '@app/telemetry/analytics';
import { getURLByLanguageCode } from '@app/shared/links/link-by-language';
import { FROM_ME } from './list-kinds';

interface Invitation {
  offer: ShippingOffer;
  enableRates: boolean;
  enableCreateShipmentOverride: boolean;
}

/** For who has sent nothing yet: what shipping can begin with in the user's country. */
@Component({
  selector: 'app-shipping-invitation',
  imports: [ButtonComponent, EmptyStateComponent, TranslatePipe],
  template: `
    <app-empty-state icon="out" [heading]="words().heading | translate" [text]="words().text | translate">
      @if (invitation(); as shown) {
        @if (shown.enableRates) {
          <button appButton (click)="onClickGetRates()">{{ 'fromme_quote' | translate }}</button>
        }
        @if (shown.enableCreateShipmentOverride) {
          <button appButton look="quiet" [busy]="opening.running()" (click)="onClickCreateShipment(shown.offer)">
            {{ 'common_createShipment' | translate }}
          </button>
        } @else if (shown.offer.enableCallForBooking) {
          <button appButton look="quiet" (click)="onClickContactUs()">{{ 'common_callfor' | translate }}</button>
        }
      }
    </app-empty-state>
  `,
})
export class ShippingInvitationComponent {
  private readonly accounts = inject(ExpressAccountService);
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(Analytics);
  private readonly browser = inject(SystemBrowser);
  private readonly common = inject(CommonService);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly offers = inject(ShippingOffers);
  private readonly shipments = inject(ShipmentCreationOpener);

  private readonly latest = new Latest();
  protected readonly opening = new Attempt();
  protected readonly invitation = signal<Invitation | undefined>(undefined);

  /** A guest may have sent something, which no list shows. */
  protected readonly words = computed(() =>
    this.globals.isGuest()
      ? { heading: 'registration_start', text: 'home_signIn' }
      : { heading: 'fromme_likeTo', text: 'fromme_likeToText' },
  );

  constructor() {
    const listen = injectListen();
    const reload = () => void this.findOptions();
    listen(AppConstants.EVENT_RELOAD_EXPRESSACCOUNTS, reload);
    listen(AppConstants.EVENT_SYNCH_COMPLETE, (modules) => {
      if ([SyncModules.COUNTRYSETTING, SyncModules.FEATURES].some((module) => modules.includes(module))) reload();
    });
    reload();
  }

  protected async onClickGetRates(): Promise<void> {
    this.analytics.trackAction(AnalyticsConstants.ACTION_FROM_ME_GET_QUOTATION_NOW, FROM_ME.context);
    const { externalShipmentBookingURL = '' } = this.globals.generalSettings();
    const site =
      this.isQuotedElsewhere() && getURLByLanguageCode(externalShipmentBookingURL, this.globals.currentUser().userLanguageCode ?? '');
    if (site) await this.presentConfirm(site);
    else await this.navigator.forward('/getaquote');
  }

  protected async onClickContactUs(): Promise<void> {
    this.analytics.trackAction(AnalyticsConstants.ACTION_FROM_ME_CALL_FOR_BOOKING, FROM_ME.context);
    await this.navigator.forward('/contactus', { page: AppConstants.PAGE_FROMME, hideChat: true });
  }

  protected onClickCreateShipment(offer: ShippingOffer): Promise<void> {
    return this.opening.run(async () => {
      const isOpened = await this.shipments.openShipmentCreation(offer);
      if (isOpened) this.analytics.trackAction(AnalyticsConstants.ACTION_HOMEPAGE_CREATE_SHIPMENT, FROM_ME.context);
    });
  }

  /** At once from what the phone knows, and again when the backend has told what the country prefers. */
  private async findOptions(): Promise<void> {
    const call = this.latest.next();
    const accounts = this.globals.isGuest() ? [] : await this.accounts.getTrevikExpressAccountListDb().catch(() => []);
    await this.invite(accounts.length > 0, call);
    await this.refreshPreference();
    await this.invite(accounts.length > 0, call);
  }

  private async invite(hasAccount: boolean, call: AbortSignal): Promise<void> {
    const offer = await this.offers.findForFirstShipment(hasAccount);
    if (call.aborted) return;
    const { shipmentCreationOverrideCFBFromMe } = this.globals.generalSettings();
    this.invitation.set({
      offer,
      enableRates: this.isQuotedElsewhere() || offer.enableRates,
      enableCreateShipmentOverride:
        (offer.shipmentOnline || offer.shipmentDropOff) && shipmentCreationOverrideCFBFromMe === AppConstants.INDICATOR_YES,
    });
  }

  /** Whether the country wants its people to create shipments in the app rather than to call. */
  private async refreshPreference(): Promise<void> {
    const names = [AppConstants.COUNTRYSETTINGS_SHIPMENTCREATION_OVERRIDE_CFB_FROMME];
    const settings = await this.common.getCountrySettingsByNameOnline(this.globals.countryCd(), names).catch(() => null);
    if (settings?.length) this.globals.setGeneralSettings({ shipmentCreationOverrideCFBFromMe: settings[0].value });
  }

  private isQuotedElsewhere(): boolean {
    return this.globals.generalSettings().quotationEnableURL === AppConstants.INDICATOR_YES;
  }

  private async presentConfirm(site: string): Promise<void> {
    const isWanted = await this.alerts.confirm(
      'common_extBrowser_title',
      'common_extBrowser_content',
      'common_labelCancel',
      'common_labelOk',
    );
    if (isWanted) await this.browser.open(site).catch(() => this.alerts.showAlertToast('common_serverError'));
  }
}
