import { inject, Injectable } from '@angular/core';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { UserRecord } from '@app/core/records/user-record';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { RegistrationService } from '@app/services/account/registration.service';
import { isTokenReply } from '@app/services/session/security.service';
import { SignInReply, SignInService, UnfinishedRegistration, unfinishedRegistration } from '@app/services/account/sign-in.service';
import { SignedInUser } from '@app/shared/sign-in/signed-in-user';
import { isAccepted } from '@app/services/backend/status-reply';
import { readVerificationLink } from '@app/services/account/verification-link';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';

/** The way from a password to the first page: as a user, or as a guest whose e-mail address is still to be confirmed. */
@Injectable()
export class Authentication {
  private readonly alerts = inject(AlertUtil);
  private readonly consent = inject(ConsentUtils);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly registration = inject(RegistrationService);
  private readonly signedInUser = inject(SignedInUser);
  private readonly signIn = inject(SignInService);

  /** Ends on the first page, and without the consent where it began. Fails with what the backend has against it. */
  async authenticateUser(userName: string, password: string): Promise<void> {
    const reply = await this.alerts.while(() => this.login(userName, password));
    const user = reply?.responseDetail;
    const unfinished = unfinishedRegistration(reply);
    if (!user || !(unfinished || isTokenReply(reply))) throw new Failure(ApiStatusConstants.SERVER_ERROR, reply);
    if (unfinished) return this.alerts.while(() => this.goOnAsGuest(user, password, unfinished));
    const hasConsented = await this.consent.validateAndTriggerConsentForSignIn(user);
    await this.alerts.while(() => (hasConsented ? this.loginAfterConsentPassed(user) : this.signIn.signOut()));
  }

  private async login(userName: string, password: string): Promise<SignInReply | null> {
    const ask = () => this.signIn.authenticateUser(userName, password);
    const reply = await ask();
    const user = reply?.responseDetail;
    const link = user && unfinishedRegistration(reply) !== 'expired' && this.takeVerificationLink();
    if (!link) return reply;
    await this.emailValidateNRF(link, user);
    return isTokenReply(reply) ? reply : ask();
  }

  /** The link of an e-mail that has opened the app, maybe with the sign-in on the screen already. It is followed once, when it is known whose it is. */
  private takeVerificationLink(): string | undefined {
    const handOver = this.navigator.takeHandOver('login');
    return handOver && 'emailVerificationLinkAfterAppLaunch' in handOver ? handOver.emailVerificationLinkAfterAppLaunch : undefined;
  }

  /** Never keeps anybody from signing in: what has become of the address shows there. */
  private async emailValidateNRF(address: string, { countryCd, email, languageCd, mobilePhoneNo }: UserRecord): Promise<void> {
    const link = readVerificationLink(address);
    if (!link) return;
    const { token, langCd = languageCd } = link;
    try {
      const reply = await this.registration.getVerifyEmailToken(token, { ctryCd: countryCd, langCd, email, mobileNo: mobilePhoneNo });
      if (isAccepted(reply)) this.globals.setGeneralSettings({ isNewUserRegistered: true });
    } catch (error) {
      console.info('The link has not confirmed the e-mail address', error);
    }
  }

  private async loginAfterConsentPassed(user: UserRecord): Promise<void> {
    await this.signedInUser.setUserDetails(user);
    await this.signedInUser.callDashboard(true);
  }

  /** The password is kept for the sign-in that follows by itself when the address is confirmed, and for another e-mail. */
  private async goOnAsGuest(user: UserRecord, password: string, registration: UnfinishedRegistration): Promise<void> {
    await this.signedInUser.keepRegistration(user, password, registration);
    await this.signedInUser.callDashboard(false);
  }
}
