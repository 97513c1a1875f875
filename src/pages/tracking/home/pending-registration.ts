import { computed, inject, Injectable, signal } from '@angular/core';
import { Attempt } from '../../../core/attempt';
import * as AppConstants from '../../../core/constants/app-constants';
import { Events } from '../../../core/events';
import { Failure, failureCode } from '../../../core/failure';
import { Globals } from '../../../core/globals/globals';
import { ApiStatusConstants } from '../../../services/api-constants';
import { ConsentUtils } from '../../../services/consent-utils';
import { RegistrationService } from '../../../services/registration.service';
import { SecurityService } from '../../../services/security.service';
import { AlertUtil } from '../../../ui/alert/alert.service';

const TOAST_DURATION = 4000;

/** A registration whose e-mail address isn't confirmed yet: how it stands, and another e-mail for it. */
@Injectable()
export class PendingRegistration {
  private readonly alerts = inject(AlertUtil);
  private readonly consent = inject(ConsentUtils);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly registration = inject(RegistrationService);
  private readonly security = inject(SecurityService);

  readonly state = computed(() => {
    if (this.security.userAlreadyLogin()) return undefined;
    if (this.globals.isEmailVerifyExpired()) return 'expired';
    if (this.globals.isEmailResentMax()) return 'limit';
    return this.globals.isPendingEmailVerify() ? 'pending' : undefined;
  });
  /** The last e-mail couldn't be sent. */
  readonly userBlocked = signal(false);
  readonly sending = new Attempt();

  resendEmail(): Promise<void> {
    return this.sending.run(async () => {
      this.userBlocked.set(false);
      try {
        await this.createUser();
      } catch (error) {
        if (failureCode(error) !== ApiStatusConstants.MAX_ATTEMPTS_REACHED) return this.userBlocked.set(true);
        this.enter('limit');
        return this.showEmailTemporaryDisabledAlert();
      }
      this.enter('pending');
      void this.alerts.showAlertToast('registration_emailVerificationSent', TOAST_DURATION);
      this.events.publish(AppConstants.EMAIL_VERIFYSTOPSCHEDULER);
      this.events.publish(AppConstants.EMAIL_VERIFYSTARTSCHEDULER);
    });
  }

  async showEmailTemporaryDisabledAlert(): Promise<void> {
    if (this.state() !== 'limit' || this.alerts.alertShown()) return;
    await this.alerts.showAlert(['common_BlockedNew', { time: this.globals.generalSettings().newRegEmailBlockInterval }]);
  }

  /** Whoever could get no more e-mails begins anew. */
  forgetLimit(): void {
    if (this.globals.isEmailResentMax()) this.enter(undefined);
  }

  private enter(state: 'pending' | 'limit' | undefined): void {
    this.globals.isPendingEmailVerify.set(state === 'pending');
    this.globals.isEmailResentMax.set(state === 'limit');
    this.globals.isEmailVerifyExpired.set(false);
  }

  /** The e-mail comes with the account, so all that was typed goes out again. */
  private async createUser(): Promise<void> {
    const user = this.globals.currentUser();
    const password = await this.globals.getUserPassword();
    if (!password || !user.userEmail) throw new Failure('incomplete');
    await this.registration.createUser(
      {
        countryCd: user.userCountryCd ?? '',
        languageCd: user.userLanguageCode ?? '',
        email: user.userEmail,
        mobileNo: user.userMobileNo ?? '',
        firstName: user.userFirstName ?? '',
        lastName: user.userLastName ?? '',
        password,
      },
      this.consent.getPendingConsentAgreementData(),
    );
  }
}
