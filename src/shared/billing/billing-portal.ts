import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { FAILED } from '@app/core/look-up';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { SignInService } from '@app/services/account/sign-in.service';
import { isAccepted, StatusReply } from '@app/services/backend/status-reply';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { TryAgain } from '@app/ui/alert/try-again';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';

/** The portal knows the user, but not with this sign-in. */
const REFUSALS: readonly unknown[] = [
  ApiStatusConstants.INVORA_USER_INCORRECT_PASS,
  ApiStatusConstants.INVORA_USER_EMAIL_NOT_EXIST,
  ApiStatusConstants.INVORA_NO_LINK,
];

/** The ways into the billing portal: from the menu, a push message and a notice. */
@Injectable({ providedIn: 'root' })
export class BillingPortal {
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly signIn = inject(SignInService);
  private readonly tryAgain = inject(TryAgain);

  /** Signs the user in to the portal; who can't be is asked for the portal's own sign-in. */
  async open(): Promise<void> {
    const refusal = await this.signOn();
    if (!refusal) return;
    await this.navigator.forward(
      '/invora-login',
      REFUSALS.includes(refusal.statusCode) ? { msg: AppConstants.INVORA_INVALIDSIGNIN } : undefined,
    );
  }

  /** Opens the page of the portal that a push message names. Only a country that offers the portal asks for its sign-in. */
  async openPage(link: string): Promise<void> {
    this.keep(link);
    const isRefused = !!(await this.signOn());
    if (isRefused && (await this.features.retrieveInvoraStatus().catch(() => false))) await this.navigator.forward('/invora-login');
  }

  /** Opens the page of the portal that a notice names. */
  async verifyInvoraLogin(link: string): Promise<void> {
    this.keep(link);
    if (await this.signOn()) await this.navigator.forward('/invora-login');
  }

  /** Shows the portal; there is never more than one. */
  async launchIFrameInvora(urlDetails: string): Promise<void> {
    await this.overlays.close('invora');
    await this.overlays.page('invora', { urlDetails });
  }

  /** When the portal doesn't open now, the link waits until it does. */
  private keep(link: string): void {
    this.globals.tempData.invoraURL.set(link);
    this.globals.tempData.userId.set(this.globals.currentUser().userId);
    this.globals.tempData.needToInvoraURL.set(true);
  }

  /** Shows the portal to who is signed in to the app. Gives the reply that refuses them; nothing after a lost one, of which they were told. */
  private async signOn(): Promise<StatusReply | undefined> {
    const reply = await this.tryAgain.until('common_invora', () => this.signIn.invoraSSOLogin());
    if (reply === FAILED) return undefined;
    if (!isAccepted(reply) || !reply?.loginURL) return reply ?? {};
    await this.launchIFrameInvora(reply.loginURL);
    return undefined;
  }
}
