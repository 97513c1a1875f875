import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { RegistrationService } from '@app/services/account/registration.service';
import { isUnreachable } from '@app/services/backend/outage';
import { SecurityService } from '@app/services/session/security.service';
import { SignedInUser } from '@app/shared/sign-in/signed-in-user';
import { isAccepted, StatusReply } from '@app/services/backend/status-reply';
import { readVerificationLink } from '@app/services/account/verification-link';
import { Navigator } from '@app/ui/navigation/navigator';
import { FirstDashboard } from '../outside/first-dashboard';
import { ConfirmedRegistration } from './confirmed-registration';

const EMAIL_LINK = 'verify/email/';

/** Follows the links of e-mails that confirm the address of a new account. */
@Injectable({ providedIn: 'root' })
export class EmailLinks {
  private readonly confirmed = inject(ConfirmedRegistration);
  private readonly dashboard = inject(FirstDashboard);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly registration = inject(RegistrationService);
  private readonly security = inject(SecurityService);
  private readonly signedInUser = inject(SignedInUser);

  isEmailLink(link: string): boolean {
    return link.includes(EMAIL_LINK);
  }

  /** Whoever waits for it on this phone is signed in with it; anybody else has to sign in first. */
  async open(link: string): Promise<void> {
    const isWaiting = !!(await this.globals.getUserPassword().catch(() => undefined));
    const wasLoaded = this.dashboard.isLoaded();
    if (!isWaiting && !wasLoaded) this.keep(link);
    await this.dashboard.loaded();
    if (this.security.userAlreadyLogin()) return this.keep('');
    if (isWaiting) return this.emailValidateNRF(link);
    if (!wasLoaded) return;
    await this.navigator.forward('/login', { inEmailVerificationAfterAppLaunch: true, emailVerificationLinkAfterAppLaunch: link });
  }

  /** For the home page, which leads to the sign-in as soon as it is there. */
  private keep(link: string): void {
    this.globals.tempData.inEmailVerificationAfterAppLaunch.set(!!link);
    this.globals.tempData.emailVerificationLinkAfterAppLaunch.set(link);
  }

  private async emailValidateNRF(link: string): Promise<void> {
    this.globals.isEmailVerification.set(true);
    this.globals.setEmailVerification('pending');
    try {
      const reply = await this.verify(link).finally(() => this.events.publish(AppConstants.EMAIL_VERIFYSTOPSCHEDULER));
      if (isAccepted(reply)) await this.confirmed.authenticateUser();
      else await this.explainRefusal(reply?.statusCode);
    } catch (error) {
      await this.explainFailure(error);
    } finally {
      this.globals.isEmailVerification.set(false);
    }
  }

  /** Nothing for a link that holds no token. */
  private async verify(link: string): Promise<StatusReply | null> {
    const { userCountryCd = '', userEmail = '', userLanguageCode = '', userMobileNo = '' } = this.globals.currentUser();
    const { token, langCd = userLanguageCode } = readVerificationLink(link) ?? {};
    if (!token) return null;
    return this.registration.getVerifyEmailToken(token, { ctryCd: userCountryCd, langCd, email: userEmail, mobileNo: userMobileNo });
  }

  private async explainRefusal(status: StatusReply['statusCode']): Promise<void> {
    const { userEmail, userMobileNo } = this.globals.currentUser();
    const isKnown = !!(userEmail || userMobileNo);
    const isOver = status === ApiStatusConstants.DEVREG_MAXATTEMPTSRETENTION;
    this.globals.setEmailVerification(isOver ? 'limit' : isKnown ? 'expired' : undefined);
    if (isKnown && !this.globals.isRegistrationCompletePage()) this.events.publish(AppConstants.EMAIL_SETVERIFICATION_STATUS);
    else await this.signedInUser.callDashboard(false);
  }

  private async explainFailure(error: unknown): Promise<void> {
    const mayStillBeGood = isUnreachable(error) || failureCode(error) === ApiStatusConstants.SERVER_ERROR;
    if (mayStillBeGood) return this.events.publish(AppConstants.EMAIL_VERIFYSTARTSCHEDULER);
    const isExpired = failureCode(error) === ApiStatusConstants.PIN_EXPIRED;
    this.globals.setEmailVerification(isExpired ? 'expired' : undefined);
    if (isExpired) await this.signedInUser.callDashboard(false);
  }
}
