import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { isVydUrl } from '@app/core/utils/shipping-util';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { Overlays } from '@app/ui/navigation/overlays';
import { News } from './news';

/** Opens the delivery site for every page that has a link to it, and does what follows when the user comes back. */
@Injectable({ providedIn: 'root' })
export class DeliveryLinks {
  private readonly browser = inject(InAppBrowser);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly news = inject(News);
  private readonly overlays = inject(Overlays);

  constructor() {
    this.events.subscribe(AppConstants.EVENT_LAUNCH_IFRAME_BROWSER, (link) => void this.open(link));
    this.events.subscribe(AppConstants.EVENT_EXIT_CHANGEDELIVERY, () => this.followUp());
  }

  /** Whether a link leads to the delivery site, by the hosts of this build or of the country. */
  isDeliveryLink(link: string): boolean {
    return isVydUrl(link) || isVydUrl(link, this.globals.generalSettings().vydHostnameSettings);
  }

  private async open(link: string): Promise<void> {
    const isAboutShipment = this.globals.isVYDAlertShipment();
    this.globals.isVYDAlertShipment.set(false);
    if (!link) return;
    if (!this.isDeliveryLink(link)) return void this.browser.openLink(link);
    await this.overlays.close('change-delivery-address');
    const type = isAboutShipment ? AppConstants.CHANGEDELIVERY_TYPE_DEEPLINK : '';
    await this.overlays.page('change-delivery-address', { shipmentTemp: { vydLink: link, type } });
  }

  /** A guest is told what an account is good for; a user's parcels may have changed. */
  private followUp(): void {
    if (this.globals.changeDeliveryGuest()) this.events.publish(AppConstants.EVENT_NOTLOGGEDINPOPOVER);
    else this.news.refresh();
  }
}
