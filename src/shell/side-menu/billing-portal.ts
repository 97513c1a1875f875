import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { ApiStatusConstants } from '@app/services/backend/api-constants';
import { SignInService } from '@app/services/account/sign-in.service';
import { isAccepted } from '@app/services/backend/status-reply';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';

type SignOn = Awaited<ReturnType<SignInService['invoraSSOLogin']>>;

/** The portal knows the user, but not with this sign-in. */
const REFUSALS: readonly unknown[] = [
  ApiStatusConstants.INVORA_USER_INCORRECT_PASS,
  ApiStatusConstants.INVORA_USER_EMAIL_NOT_EXIST,
  ApiStatusConstants.INVORA_NO_LINK,
];

@Injectable({ providedIn: 'root' })
export class BillingPortal {
  private readonly alerts = inject(AlertUtil);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly signIn = inject(SignInService);

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_LAUNCH_IFRAME_BROWSER_INVORA, (url) => {
      if (url) void this.launchIFrameInvora(url);
    });
  }

  /** Signs the user in to the portal; who can't be is asked for the portal's own sign-in. */
  async open(): Promise<void> {
    const reply = await this.alerts.while(() => this.signIn.invoraSSOLogin()).catch(() => null);
    if (isAccepted(reply) && reply?.loginURL) return this.launchIFrameInvora(reply.loginURL);
    const refused = REFUSALS.includes(reply?.statusCode);
    await this.navigator.forward('/invora-login', refused ? { msg: AppConstants.INVORA_INVALIDSIGNIN } : undefined);
  }

  /** Opens a page of the portal that a message told of: the portal itself moves on to it, also after its own sign-in. */
  async openPage(link: string): Promise<void> {
    await this.enter(await this.signOnFor(link).catch(() => null));
  }

  /** The same for a link that waited for the first sync. The user isn't waiting for it, so a failed request changes nothing. */
  async openWaitingPage(link: string): Promise<void> {
    const reply = await this.signOnFor(link).catch(() => undefined);
    if (reply !== undefined) await this.enter(reply);
  }

  private signOnFor(link: string): Promise<SignOn> {
    this.globals.tempData.invoraURL.set(link);
    this.globals.tempData.needToInvoraURL.set(true);
    return this.alerts.while(() => this.signIn.invoraSSOLogin());
  }

  private async enter(reply: SignOn): Promise<void> {
    if (isAccepted(reply) && reply?.loginURL) return this.launchIFrameInvora(reply.loginURL);
    if (await this.features.retrieveInvoraStatus().catch(() => false)) await this.navigator.forward('/invora-login');
  }

  /** Shows the portal; there is never more than one. */
  private async launchIFrameInvora(urlDetails: string): Promise<void> {
    await this.overlays.close('invora');
    await this.overlays.page('invora', { urlDetails });
  }
}
