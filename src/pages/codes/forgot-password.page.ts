import { afterNextRender, Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import * as StringUtil from '@app/core/utils/string-util';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { ApiStatusConstants } from '@app/services/backend/api-constants';
import { CaptchaPrompt } from '@app/shared/verification/captcha-prompt.service';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { PhoneNumbers } from '@app/services/account/phone-numbers.service';
import { RegistrationService } from '@app/services/account/registration.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** The failure of who names an account that doesn't exist. */
const UNKNOWN = 'unknown';
const NO_ACCOUNT = { email: 'common_nonExistingEmail', mobileNo: 'common_nonExistingMobile' };
const UNSUPPORTED = 'field_errormessage_unsupportedChar';
/** Why no code is sent to an e-mail address or a mobile number; anything else is no fault of theirs. */
const REFUSALS: Partial<Record<string, { email: string; mobileNo: string }>> = {
  [UNKNOWN]: NO_ACCOUNT,
  [ApiStatusConstants.DEVREG_MOBILENO_FORMAT]: NO_ACCOUNT,
  [ApiStatusConstants.TEMPORARY_BLOCKED]: { email: 'common_emailBlocked', mobileNo: 'common_mobileBlocked' },
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: { email: 'common_maxAttempts', mobileNo: 'common_maxAttempts' },
};

/** What is wrong with the text, and known to who comes back to it. */
const SEEN = [NO_ACCOUNT.email, NO_ACCOUNT.mobileNo, UNSUPPORTED];
const FOCUS_DELAY = 700;

/** Sends a code to the e-mail address or mobile number of an account whose password is forgotten. */
@Component({
  selector: 'app-forgot-password',
  imports: [ButtonBarComponent, ButtonComponent, FieldComponent, InputComponent, IonContent, PageHeaderComponent, TranslatePipe],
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
  private readonly identifier = viewChild.required<InputComponent>('identifier');
  protected readonly keyboard = inject(OnScreenKeyboard);

  protected readonly email = signal('');
  protected readonly problem = signal('');
  protected readonly sending = new Attempt();
  protected readonly isWellFormed = computed(() => {
    const email = this.email().trim();
    return email.length > 7 && !this.problem() && StringUtil.validateEmailPhone(email);
  });

  constructor() {
    const scheduler = new Scheduler();
    afterNextRender(() => scheduler.after(FOCUS_DELAY, () => this.focusWhenEmpty()));
  }

  protected type(text: string): void {
    this.email.set(text);
    this.problem.set('');
  }

  protected lookAgain(): void {
    if (SEEN.includes(this.problem())) this.problem.set('');
  }

  protected validate(): void {
    this.email.update((text) => text.trim());
    this.problem.update((problem) => problem || wrongWith(this.email()));
  }

  protected resetPassword(): Promise<void> {
    return this.sending.run(async () => {
      const entry = this.email().trim();
      this.problem.set(wrongWith(entry));
      if (this.problem()) return;
      void this.keyboard.hide();
      const isPhoneNo = !entry.includes('@');
      try {
        await this.alerts.while(() => (isPhoneNo ? this.passwordChangeTac(entry) : this.passwordChangePin(entry.toLowerCase())));
      } catch (error) {
        if (failureCode(error) !== ApiStatusConstants.CAPTCHA_ENABLED) return this.explain(error, isPhoneNo);
        if (!(await this.solveCaptcha(isPhoneNo))) return;
      }
      await this.navigator.forward('/reset-password-code', { emailOrMobile: isPhoneNo });
    });
  }

  /** Who was faster may be reading by now what was wrong with the text. */
  private focusWhenEmpty(): void {
    if (!this.email()) this.identifier().focus();
  }

  private async passwordChangePin(email: string): Promise<void> {
    await this.checkAccount(email);
    this.globals.setUser({ userEmail: email });
    await this.codes.generateEmailActivationCode(email);
  }

  private async passwordChangeTac(entry: string): Promise<void> {
    const mobileNo = (await this.phoneNumbers.formatMobileNo(entry, this.countryCd())) ?? entry;
    await this.checkAccount(mobileNo);
    this.globals.setUser({ userMobileNo: mobileNo });
    await this.codes.generateSMSActivationCode(mobileNo, this.countryCd());
  }

  private async checkAccount(emailOrNumber: string): Promise<void> {
    if (!(await this.registration.validateUser(emailOrNumber))) throw new Failure(UNKNOWN);
  }

  private explain(error: unknown, isPhoneNo: boolean): void {
    const refusal = REFUSALS[failureCode(error)];
    if (refusal) this.problem.set(isPhoneNo ? refusal.mobileNo : refusal.email);
    else void this.alerts.showSystemError('ForgotPassword', 'ForgotPassword:resetPassword()', error);
  }

  private solveCaptcha(isPhoneNo: boolean): Promise<boolean> {
    const { userEmail = '', userMobileNo = '' } = this.globals.currentUser();
    return this.captchas.solveForCode(isPhoneNo ? userMobileNo : userEmail, this.countryCd());
  }

  private countryCd(): string {
    return this.globals.countryCd();
  }
}

/** The label of what keeps a text from being an e-mail address or a mobile number. */
function wrongWith(text: string): string {
  if (!text) return 'field_errormessage_extension';
  if (StringUtil.validateEmojiInput(text)) return UNSUPPORTED;
  return StringUtil.validateEmailPhone(text) ? '' : 'common_validEmailMobile';
}
