import { computed, inject, Injectable, signal } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { SecurityService } from '@app/services/session/security.service';
import { VerificationEmail } from '@app/shared/sign-in/verification-email';
import { AlertUtil } from '@app/ui/alert/alert.service';

const TOAST_DURATION = 4000;

/** A registration whose e-mail address isn't confirmed yet: how it stands, and another e-mail for it. */
@Injectable()
export class PendingRegistration {
  private readonly alerts = inject(AlertUtil);
  private readonly email = inject(VerificationEmail);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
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
        await this.email.resend();
      } catch (error) {
        if (failureCode(error) !== ApiStatusConstants.MAX_ATTEMPTS_REACHED) return this.userBlocked.set(true);
        this.globals.setEmailVerification('limit');
        return this.showEmailTemporaryDisabledAlert();
      }
      this.globals.setEmailVerification('pending');
      void this.alerts.showAlertToast('registration_emailVerificationSent', TOAST_DURATION);
      this.events.publish(AppConstants.EMAIL_VERIFYSTOPSCHEDULER);
      this.events.publish(AppConstants.EMAIL_VERIFYSTARTSCHEDULER);
    });
  }

  async showEmailTemporaryDisabledAlert(): Promise<void> {
    if (this.state() !== 'limit' || this.alerts.alertShown()) return;
    await this.alerts.showAlert(['common_BlockedNew', { time: this.globals.generalSettings().newRegEmailBlockInterval }]);
  }
}
