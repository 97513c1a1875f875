import { Component, computed, inject, signal } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as StringUtil from '@app/core/utils/string-util';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { ApiStatusConstants } from '@app/services/backend/api-constants';
import { PhoneNumbers } from '@app/services/account/phone-numbers.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { TypedText } from '../registration/typed-text';
import { RegistrationEntry } from '../sign-up/registration-entry';
import { Authentication, NO_CONSENT_PAGE } from './authentication';

const UNSUPPORTED = 'field_errormessage_unsupportedChar';

/** How the backend refuses a sign-in, as the heading and the text of an alert; anything else is no fault of the user's. */
const REFUSALS: Partial<Record<string, [heading: string, text?: string]>> = {
  [ApiStatusConstants.ERROR_INVALIDUSERORPASS]: ['invora_errorInvalidIdPwd'],
  [ApiStatusConstants.ERROR_INVALIDCLIENT]: ['invora_errorInvalidIdPwd'],
  [ApiStatusConstants.DEVREG_MOBILENO_FORMAT]: ['invora_errorInvalidIdPwd'],
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: ['common_titleError', 'common_maxAttempts'],
  [ApiStatusConstants.TEMPORARY_BLOCKED]: ['common_titleError', 'common_emailBlocked'],
  [ApiStatusConstants.DEVREG_USER_NON_WHITE_LISTED_ERR]: ['registration_notAvailable'],
  [ApiStatusConstants.LOGIN_COUNTRY_UNSUPPORTED]: ['registration_notAvailable'],
};

/** Signs in with an e-mail address or a mobile number and a password, and leads to everything else an account may need first. */
@Component({
  selector: 'app-login',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    FieldComponent,
    IconButtonComponent,
    InputComponent,
    IonContent,
    NoticeComponent,
    PageHeaderComponent,
    TranslatePipe,
  ],
  providers: [Authentication],
  templateUrl: './login.page.html',
})
export class LoginPage implements ViewWillEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly authentication = inject(Authentication);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly phoneNumbers = inject(PhoneNumbers);
  private readonly registrationEntry = inject(RegistrationEntry);
  protected readonly keyboard = inject(OnScreenKeyboard);

  protected readonly email = new TypedText(wrongWithIdentifier, (text) => text.trim().toLowerCase());
  protected readonly password = new TypedText(wrongWithPassword, StringUtil.iosSplCharsConversion);
  /** The user has just set a new password, and the pages below belong to that. */
  protected readonly comesFromReset = signal(false);
  protected readonly showCardBox = signal(false);
  /** An emoji is told while it is typed, anything else when the user leaves the field. */
  protected readonly hasEmoji = computed(() => [this.email, this.password].some(({ text }) => StringUtil.validateEmojiInput(text())));
  protected readonly attempt = new Attempt();

  ionViewWillEnter(): void {
    this.email.text.update((text) => text || (this.globals.currentUser().userEmail ?? ''));
    const handOver = this.navigator.handOver('login');
    if (!handOver || !('origin' in handOver)) return;
    this.navigator.takeHandOver('login');
    this.email.text.set(handOver.email);
    this.password.text.set('');
    for (const field of [this.email, this.password]) field.problem.set('');
    this.comesFromReset.set(true);
    this.showCardBox.set(true);
  }

  protected problemOf({ problem, text }: TypedText): string {
    return StringUtil.validateEmojiInput(text()) ? UNSUPPORTED : problem();
  }

  protected onClickLogin(): Promise<void> {
    return this.attempt.run(async () => {
      void this.keyboard.hide();
      for (const field of [this.email, this.password]) field.check();
      if (!this.email.text() || !this.password.text()) return;
      let userName = this.email.text();
      try {
        if (!userName.includes('@')) userName = await this.alerts.while(() => this.format(userName));
        else if (this.email.problem()) throw new Failure(ApiStatusConstants.ERROR_INVALIDUSERORPASS);
        await this.authentication.authenticateUser(userName, this.password.text());
      } catch (error) {
        void this.explain(error, userName); // the attempt is over while the user reads
      }
    });
  }

  protected onClickForgotPassword(): Promise<boolean> {
    return this.navigator.forward('/forgot-password');
  }

  protected onClickRegistration(): Promise<void> {
    return this.attempt.run(async () => {
      try {
        await this.registrationEntry.open();
      } catch {
        await this.leaveWithoutConsent();
      }
    });
  }

  protected async goBack(): Promise<void> {
    if (this.comesFromReset() || !(await this.navigator.back())) await this.navigator.root('/side-menu');
  }

  private async format(mobileNo: string): Promise<string> {
    return (await this.phoneNumbers.formatMobileNo(mobileNo, this.globals.countryCd())) ?? mobileNo;
  }

  private async explain(error: unknown, userName: string): Promise<void> {
    const code = failureCode(error);
    if (code === NO_CONSENT_PAGE) return this.leaveWithoutConsent();
    if (code === ApiStatusConstants.LOGIN_USER_PASSWORDEXPIRED) return this.showExpiredPasswordAlert(userName);
    const refusal = REFUSALS[code];
    if (refusal) await this.alerts.showAlert(...refusal);
    else await this.alerts.showSystemError('Login', 'Login:authenticateUser', error);
  }

  private async showExpiredPasswordAlert(email: string): Promise<void> {
    await this.alerts.showAlert('passwordpolicy_expired', 'passwordpolicy_okReset');
    await this.navigator.forward('/reset-password', { passwordExpired: true, email, oldPassword: this.password.text() });
  }

  private async leaveWithoutConsent(): Promise<void> {
    await this.goBack();
    await this.alerts.showAlert('clickflow_serviceError', 'clickflow_serviceErrorDesc');
  }
}

/** A text without an at sign is a mobile number, which the backend knows better. */
function wrongWithIdentifier(text: string): string {
  if (!text.includes('@')) return wrongWithPassword(text);
  return StringUtil.validateEmail(text) ? '' : 'editemail_invalidEmailError';
}

function wrongWithPassword(text: string): string {
  if (!text) return 'field_errormessage_extension';
  return StringUtil.validateEmojiInput(text) ? UNSUPPORTED : '';
}
