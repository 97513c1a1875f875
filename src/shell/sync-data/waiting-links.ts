import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { BillingPortal } from '@app/shared/billing/billing-portal';

/** Links and push messages that were opened before the data were there. */
@Injectable({ providedIn: 'root' })
export class WaitingLinks {
  private readonly billing = inject(BillingPortal);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);

  /** Goes to the first page with the first that waits. A link for another user stays closed, and what waits behind it, too. */
  async openWith(showFirstPage: () => Promise<unknown>): Promise<void> {
    const { invoraURL, launchNotificationCenter, needToLaunchNotificationCenter, userId, vydURL } = this.globals.tempData;
    const link = vydURL() || invoraURL();
    if (!link && needToLaunchNotificationCenter()) launchNotificationCenter.set(true);
    await showFirstPage();
    if (!link || !userId() || userId() !== this.globals.currentUser().userId) return;
    if (link === invoraURL()) return void this.billing.openPage(link);
    this.globals.isVYDAlertShipment.set(true);
    this.events.publish(AppConstants.EVENT_LAUNCH_IFRAME_BROWSER, link);
  }
}
