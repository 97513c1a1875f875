import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { SignInService } from '@app/services/account/sign-in.service';
import { isAccepted } from '@app/services/backend/status-reply';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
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
  private readonly alerts = inject(AlertUtil);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly signIn = inject(SignInService);

  /** Signs the user in to the portal; who can't be is asked for the portal's own sign-in. */
  async open(): Promise<void> {
    const { loginURL, statusCode } = (await this.signOn()) ?? {};
    if (loginURL) return this.launchIFrameInvora(loginURL);
    await this.navigator.forward('/invora-login', REFUSALS.includes(statusCode) ? { msg: AppConstants.INVORA_INVALIDSIGNIN } : undefined);
  }

  /** Opens the page of the portal that a push message names. Only a country that offers the portal asks for its sign-in. */
  async openPage(link: string): Promise<void> {
    if ((await this.openSignedOn(link)) !== 'opened') await this.askForSignIn();
  }

  /** The same for a link that waited for the first sync. The user isn't waiting for it, so a failed request changes nothing. */
  async openWaitingPage(link: string): Promise<void> {
    if ((await this.openSignedOn(link)) === 'refused') await this.askForSignIn();
  }

  /** Opens the page of the portal that a notice names. */
  async verifyInvoraLogin(link: string): Promise<void> {
    if ((await this.openSignedOn(link)) !== 'opened') await this.navigator.forward('/invora-login');
  }

  /** Shows the portal; there is never more than one. */
  async launchIFrameInvora(urlDetails: string): Promise<void> {
    await this.overlays.close('invora');
    await this.overlays.page('invora', { urlDetails });
  }

  /** When the portal doesn't open, the link waits for the user to sign in to it. */
  private async openSignedOn(link: string): Promise<'opened' | 'refused' | 'failed'> {
    this.globals.tempData.invoraURL.set(link);
    this.globals.tempData.userId.set(this.globals.currentUser().userId);
    this.globals.tempData.needToInvoraURL.set(true);
    const signOn = await this.signOn();
    if (!signOn?.loginURL) return signOn ? 'refused' : 'failed';
    await this.launchIFrameInvora(signOn.loginURL);
    return 'opened';
  }

  private async askForSignIn(): Promise<void> {
    if (await this.features.retrieveInvoraStatus().catch(() => false)) await this.navigator.forward('/invora-login');
  }

  /** The portal's address for who is signed in to the app, or why there is none; nothing when the request failed. */
  private async signOn(): Promise<{ loginURL?: string; statusCode?: unknown } | undefined> {
    const reply = await this.alerts.while(() => patiently(() => this.signIn.invoraSSOLogin())).catch(() => undefined);
    if (reply === undefined) return undefined;
    return isAccepted(reply) ? { loginURL: reply?.loginURL } : { statusCode: reply?.statusCode };
  }
}
