import { inject, Injectable } from '@angular/core';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { OpenRegistration, Registration } from '@app/services/account/open-registration';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CONFIRMED, RegistrationService } from '@app/services/account/registration.service';
import { isUnreachable } from '@app/services/backend/outage';
import { SecurityService } from '@app/services/session/security.service';
import { accepted, replyOf, StatusReply } from '@app/services/backend/status-reply';
import { readVerificationLink } from '@app/services/account/verification-link';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectSoon } from '@app/ui/inject-soon';
import { Navigator } from '@app/ui/navigation/navigator';
import { FirstDashboard } from '../outside/first-dashboard';

const EMAIL_LINK = 'verify/email/';

/** Follows the links of e-mails that confirm the address of a new account. */
@Injectable({ providedIn: 'root' })
export class EmailLinks {
  private readonly alerts = inject(AlertUtil);
  private readonly confirmed = injectSoon(() => import('./confirmed-registration').then((m) => m.ConfirmedRegistration));
  private readonly dashboard = inject(FirstDashboard);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly registration = inject(OpenRegistration);
  private readonly registrations = inject(RegistrationService);
  private readonly security = inject(SecurityService);

  isEmailLink(link: string): boolean {
    return link.includes(EMAIL_LINK);
  }

  /** Whoever waits for it on this phone is signed in with it; anybody else has to sign in first. */
  async open(link: string): Promise<void> {
    const registration = await this.registration.read();
    const wasLoaded = this.dashboard.isLoaded();
    if (!registration && !wasLoaded) this.keep(link);
    await this.dashboard.loaded();
    if (this.security.userAlreadyLogin()) return this.keep('');
    if (registration) return this.emailValidateNRF(link, registration);
    if (!wasLoaded) return;
    await this.navigator.forward('/login', { inEmailVerificationAfterAppLaunch: true, emailVerificationLinkAfterAppLaunch: link });
  }

  /** For the home page, which leads to the sign-in as soon as it is there. */
  private keep(link: string): void {
    this.globals.tempData.inEmailVerificationAfterAppLaunch.set(!!link);
    this.globals.tempData.emailVerificationLinkAfterAppLaunch.set(link);
  }

  private async emailValidateNRF(link: string, registration: Registration): Promise<void> {
    try {
      accepted(await this.verify(link, registration));
    } catch (error) {
      const mayStillBeGood = isUnreachable(error) || failureCode(error) === ApiStatusConstants.SERVER_ERROR;
      if (mayStillBeGood) return;
      if (!(await this.wasFollowed(registration))) return this.explainRefusal(error);
    }
    const signingIn = this.confirmed().then((confirmed) => confirmed.authenticateUser());
    await signingIn.catch(() => undefined); // the home page tries again
  }

  private async verify(link: string, { countryCd, email, languageCd, mobileNo }: Registration): Promise<StatusReply> {
    const { token, langCd = languageCd } = readVerificationLink(link) ?? {};
    if (!token) throw new Failure(ApiStatusConstants.ERROR_INVALIDREQUEST); // it was cut off on its way
    return this.registrations.getVerifyEmailToken(token, { ctryCd: countryCd, langCd, email, mobileNo });
  }

  /** A link is good for one time, which may have been on another device. */
  private async wasFollowed({ countryCd, email, mobileNo }: Registration): Promise<boolean> {
    const check = await this.registrations.validateUserDataV2(mobileNo, email, countryCd).catch(() => undefined);
    return CONFIRMED.includes(check?.statusCode);
  }

  /** The home page has another e-mail for who needs one, and itself tells of too many. */
  private async explainRefusal(error: unknown): Promise<void> {
    const code = failureCode(error);
    if (code === ApiStatusConstants.DEVREG_MAXATTEMPTSRETENTION) return this.registration.change({ state: 'limit' });
    const hasExpired = code === ApiStatusConstants.PIN_EXPIRED || code === replyOf(error).statusCode;
    // The link in the latest e-mail is as good as before
    if (!hasExpired) return this.alerts.showAlert('registration_linkUnknown', 'registration_linkUnknownDesc');
    this.registration.change({ state: 'expired' });
    await this.alerts.showAlert('registration_emailExpired', 'registration_emailResend');
  }
}
