import { inject, Injectable } from '@angular/core';
import * as AppConstants from '../../core/constants/app-constants';
import { Events } from '../../core/events';
import { Globals } from '../../core/globals/globals';
import { SignInService } from '../../services/sign-in.service';
import { isAccepted } from '../../services/status-reply';
import { Navigator } from '../../ui/navigation/navigator';

/** Links and push messages that were opened before the data were there. */
@Injectable({ providedIn: 'root' })
export class WaitingLinks {
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly signIn = inject(SignInService);

  /** Goes to the first page with the first that waits. A link for another user stays closed, and what waits behind it, too. */
  async openWith(showFirstPage: () => Promise<unknown>): Promise<void> {
    const { invoraURL, launchNotificationCenter, needToLaunchNotificationCenter, userId, vydURL } = this.globals.tempData;
    const link = vydURL() || invoraURL();
    if (!link && needToLaunchNotificationCenter()) launchNotificationCenter.set(true);
    await showFirstPage();
    if (!link || !userId() || userId() !== this.globals.currentUser().userId) return;
    if (vydURL()) this.events.publish(AppConstants.EVENT_LAUNCH_IFRAME_BROWSER, link);
    else await this.verifyInvoraLogin();
  }

  /** Opens the billing portal, which then moves on to the link; who isn't let in gets the portal's own sign-in. */
  private async verifyInvoraLogin(): Promise<void> {
    this.globals.tempData.needToInvoraURL.set(true);
    const reply = await this.signIn.invoraSSOLogin().catch(() => undefined);
    if (reply === undefined) return;
    if (isAccepted(reply) && reply?.loginURL) this.events.publish(AppConstants.EVENT_LAUNCH_IFRAME_BROWSER_INVORA, reply.loginURL);
    else await this.navigator.forward('/invora-login');
  }
}
