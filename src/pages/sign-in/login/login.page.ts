import { Component, inject, signal } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '../../../core/attempt';
import * as AppConstants from '../../../core/constants/app-constants';
import { Failure, failureCode } from '../../../core/failure';
import { Globals } from '../../../core/globals/globals';
import * as StringUtil from '../../../core/utils/string-util';
import { OnScreenKeyboard } from '../../../platform/on-screen-keyboard';
import { ApiStatusConstants } from '../../../services/api-constants';
import { PhoneNumbers } from '../../../services/phone-numbers.service';
import { FeatureDao } from '../../../storage/dao/feature.dao';
import { AlertUtil } from '../../../ui/alert/alert.service';
import { DisableSideMenu } from '../../../ui/navigation/disable-side-menu';
import { Navigator } from '../../../ui/navigation/navigator';
import { ButtonBarComponent } from '../../../ui/parts/button-bar.component';
import { ButtonComponent } from '../../../ui/parts/button.component';
import { FieldComponent } from '../../../ui/parts/field.component';
import { IconButtonComponent } from '../../../ui/parts/icon-button.component';
import { InputComponent } from '../../../ui/parts/input.component';
import { NoticeComponent } from '../../../ui/parts/notice.component';
import { PageHeaderComponent } from '../../../ui/parts/page-header.component';
import { CrashLog } from '../../../ui/telemetry/crash-log';
import { TypedText } from '../registration/typed-text';
import { RegistrationEntry } from '../sign-up/registration-entry';
import { Authentication, NO_CONSENT_PAGE } from './authentication';

const WRONG_ID_OR_PASSWORD = 'invora_errorInvalidIdPwd';

/** How the backend refuses a sign-in; anything else is no fault of the user's. */
const REFUSALS: Partial<Record<string, string>> = {
  [ApiStatusConstants.ERROR_INVALIDUSERORPASS]: WRONG_ID_OR_PASSWORD,
  [ApiStatusConstants.ERROR_INVALIDCLIENT]: WRONG_ID_OR_PASSWORD,
  [ApiStatusConstants.DEVREG_MOBILENO_FORMAT]: WRONG_ID_OR_PASSWORD,
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: 'common_maxAttempts',
  [ApiStatusConstants.TEMPORARY_BLOCKED]: 'common_emailBlocked',
  [ApiStatusConstants.DEVREG_USER_NON_WHITE_LISTED_ERR]: 'registration_notAvailable',
  [ApiStatusConstants.LOGIN_COUNTRY_UNSUPPORTED]: 'registration_notAvailable',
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
  hostDirectives: [DisableSideMenu],
  providers: [Authentication],
  templateUrl: './login.page.html',
})
export class LoginPage implements ViewWillEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly authentication = inject(Authentication);
  private readonly crashLog = inject(CrashLog);
  private readonly features = inject(FeatureDao);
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
  /** A label key. */
  protected readonly message = signal('');
  protected readonly attempt = new Attempt();

  ionViewWillEnter(): void {
    this.email.text.update((text) => text || (this.globals.currentUser().userEmail ?? ''));
    const handOver = this.navigator.takeHandOver('login');
    if (!handOver) return;
    if ('emailVerificationLinkAfterAppLaunch' in handOver) {
      this.authentication.verificationLink = handOver.emailVerificationLinkAfterAppLaunch;
      return;
    }
    this.password.text.set('');
    this.message.set('');
    this.comesFromReset.set(true);
    this.showCardBox.set(true);
  }

  protected onClickLogin(): Promise<void> {
    return this.attempt.run(async () => {
      void this.keyboard.hide();
      this.message.set('');
      const [email, password] = [this.email, this.password];
      for (const field of [email, password]) field.check();
      if (email.problem() || password.problem()) return;
      let userName = email.text();
      try {
        if (!userName.includes('@')) userName = await this.alerts.while(() => this.validateUserMobileNumber(userName));
        await this.authentication.authenticateUser(userName, password.text());
      } catch (error) {
        await this.explain(error, userName);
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

  /** The number as the backend writes it, where the country has it checked. */
  private async validateUserMobileNumber(mobileNo: string): Promise<string> {
    if (!(await this.features.findCountryBaseFeatureStatus(AppConstants.FEATURES_MOBILENUMBER_VALIDATION))) return mobileNo;
    const check = await this.phoneNumbers.validateUserMobileNumber(mobileNo, this.globals.currentUser().userCountryCd ?? '');
    if (check?.formattedNumber) return check.formattedNumber;
    throw new Failure(check?.statusCode === '500' ? ApiStatusConstants.SERVER_ERROR : ApiStatusConstants.DEVREG_MOBILENO_FORMAT, check);
  }

  private async explain(error: unknown, userName: string): Promise<void> {
    const code = failureCode(error);
    if (code === NO_CONSENT_PAGE) return this.leaveWithoutConsent();
    if (code === ApiStatusConstants.LOGIN_USER_PASSWORDEXPIRED) return this.showExpiredPasswordAlert(userName);
    if (!REFUSALS[code]) this.crashLog.logError('Login', 'Login:authenticateUser', error);
    this.message.set(REFUSALS[code] ?? 'common_serverError');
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
  return StringUtil.validateEmojiInput(text) ? 'field_errormessage_unsupportedChar' : '';
}
