import { computed, effect, inject, Injectable, signal, untracked } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { OpenRegistration } from '@app/services/account/open-registration';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { SecurityService } from '@app/services/session/security.service';
import { VerificationEmail } from '@app/shared/sign-in/verification-email';
import { AlertUtil } from '@app/ui/alert/alert.service';

const TOAST_DURATION = 4000;

/** A registration whose e-mail address isn't confirmed yet: how it stands, and another e-mail for it. */
@Injectable()
export class PendingRegistration {
  private readonly alerts = inject(AlertUtil);
  private readonly globals = inject(Globals);
  private readonly registration = inject(OpenRegistration);
  private readonly security = inject(SecurityService);
  private readonly verificationEmail = inject(VerificationEmail);

  private readonly open = computed(() => (this.security.userAlreadyLogin() ? undefined : this.registration.current()));

  /** The address is confirmed, but its owner has to sign in. */
  readonly isConfirmed = computed(() => this.open()?.state === 'confirmed');
  readonly state = computed(() => (this.isConfirmed() ? undefined : this.open()?.state));
  readonly email = computed(() => this.open()?.email);
  /** The last e-mail couldn't be sent. */
  readonly userBlocked = signal(false);
  readonly sending = new Attempt();
  private readonly telling = new Attempt();

  constructor() {
    effect(() => {
      if (this.state() === 'limit') untracked(() => this.showEmailTemporaryDisabledAlert());
    });
  }

  resendEmail(): Promise<void> {
    return this.sending.run(async () => {
      this.userBlocked.set(false);
      try {
        await this.verificationEmail.resend();
      } catch (error) {
        if (failureCode(error) !== ApiStatusConstants.MAX_ATTEMPTS_REACHED) return this.userBlocked.set(true);
        return this.registration.change({ state: 'limit' });
      }
      this.registration.change({ state: 'pending' });
      void this.alerts.showAlertToast('registration_emailVerificationSent', TOAST_DURATION);
    });
  }

  /** For whoever else uses the phone. The account itself waits on: its owner can still confirm it, and then signs in. */
  giveUp(): Promise<void> {
    return this.registration.end();
  }

  showEmailTemporaryDisabledAlert(): void {
    if (this.state() !== 'limit' || this.alerts.alertShown()) return;
    const time = this.globals.generalSettings().newRegEmailBlockInterval;
    void this.telling.run(() => this.alerts.showAlert(['common_BlockedNew', { time }]));
  }
}
