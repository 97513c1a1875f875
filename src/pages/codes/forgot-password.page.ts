import { afterNextRender, Component, computed, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import * as StringUtil from '@app/core/utils/string-util';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CaptchaPrompt } from '@app/shared/verification/captcha-prompt.service';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { PhoneNumbers } from '@app/services/account/phone-numbers.service';
import { RegistrationService } from '@app/services/account/registration.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, refusalOf, rule } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** The failure when no account has the e-mail address or number. */
const UNKNOWN = 'unknown';
const NO_ACCOUNT = { email: 'common_nonExistingEmail', mobileNo: 'common_nonExistingMobile' };
/** Why no code is sent to an e-mail address or a mobile number; anything else is no fault of theirs. */
const REFUSALS: Partial<Record<string, { email: string; mobileNo: string }>> = {
  [UNKNOWN]: NO_ACCOUNT,
  [ApiStatusConstants.DEVREG_MOBILENO_FORMAT]: NO_ACCOUNT,
  [ApiStatusConstants.TEMPORARY_BLOCKED]: { email: 'common_emailBlocked', mobileNo: 'common_mobileBlocked' },
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: { email: 'common_maxAttempts', mobileNo: 'common_maxAttempts' },
};

const FOCUS_DELAY = 700;

/** Sends a code to the e-mail address or mobile number of an account whose password is forgotten. */
@Component({
  selector: 'app-forgot-password',
  imports: [FORM_PARTS, ButtonBarComponent, ButtonComponent, IonContent, PageHeaderComponent, TranslatePipe],
  templateUrl: './forgot-password.page.html',
})
export class ForgotPasswordPage {
  private readonly alerts = inject(AlertUtil);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly codes = inject(OneTimeCodes);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly phoneNumbers = inject(PhoneNumbers);
  private readonly registration = inject(RegistrationService);
  private readonly check = injectCheckForm();

  private readonly model = signal({ email: '' });
  protected readonly fields = form(this.model, ({ email }) => {
    mandatory(email);
    rule(email, noEmoji);
    rule(email, (text) => !StringUtil.validateEmailPhone(text.trim()) && 'common_validEmailMobile');
  });
  protected readonly refusal = refusalOf(this.fields.email);
  protected readonly sending = new Attempt();
  protected readonly isWellFormed = computed(() => this.model().email.length > 7 && this.fields().valid());

  constructor() {
    const scheduler = new Scheduler();
    afterNextRender(() => scheduler.after(FOCUS_DELAY, () => this.focusWhenUntouched()));
  }

  protected resetPassword(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.check(this.fields))) return;
      this.refusal.set('');
      const entry = this.model().email.trim();
      const isPhoneNo = !entry.includes('@');
      let receiver = entry.toLowerCase();
      try {
        await this.alerts.while(async () => {
          if (isPhoneNo) receiver = (await this.phoneNumbers.formatMobileNo(entry, this.globals.countryCd())) ?? entry;
          await this.sendCode(receiver);
        });
      } catch (error) {
        if (failureCode(error) !== ApiStatusConstants.CAPTCHA_ENABLED) return this.explain(error, isPhoneNo);
        if (!(await this.captchas.solveForCode(receiver, this.globals.countryCd()))) return;
      }
      await this.navigator.forward('/reset-password-code', { receiver });
    });
  }

  /** Focus only an untouched field: focusing would hide a shown error. */
  private focusWhenUntouched(): void {
    if (!this.fields().touched()) this.fields.email().focusBoundControl();
  }

  private async sendCode(receiver: string): Promise<void> {
    if (!(await this.registration.validateUser(receiver))) throw new Failure(UNKNOWN);
    if (receiver.includes('@')) await this.codes.generateEmailActivationCode(receiver);
    else await this.codes.generateSMSActivationCode(receiver, this.globals.countryCd());
  }

  private explain(error: unknown, isPhoneNo: boolean): void {
    const refusal = REFUSALS[failureCode(error)];
    if (!refusal) return void this.alerts.showSystemError('ForgotPassword', 'ForgotPassword:resetPassword()', error);
    this.refusal.set(isPhoneNo ? refusal.mobileNo : refusal.email);
    showField(this.fields.email);
  }
}
