import { Component, computed, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as StringUtil from '@app/core/utils/string-util';
import { LOGIN_USER_PASSWORDEXPIRED } from '@app/services/backend/api-statuses';
import { OpenRegistration } from '@app/services/account/open-registration';
import { PhoneNumbers } from '@app/services/account/phone-numbers.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, rule, tidyEmail } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RegistrationEntry } from '../sign-up/registration-entry';
import { Authentication } from './authentication';
import { REFUSALS } from './refusals';

/** Signs in with an e-mail address or a mobile number and a password, and leads to everything else an account may need first. */
@Component({
  selector: 'app-login',
  imports: [
    FORM_PARTS,
    ButtonBarComponent,
    ButtonComponent,
    IconButtonComponent,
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
  private readonly registration = inject(OpenRegistration);
  private readonly registrationEntry = inject(RegistrationEntry);
  private readonly check = injectCheckForm();

  protected readonly model = signal({ emailOrPhone: '', password: '' });
  protected readonly fields = form(this.model, ({ emailOrPhone, password }) => {
    for (const text of [emailOrPhone, password]) mandatory(text);
    // a text without an at sign is a mobile number, which the backend knows better
    rule(emailOrPhone, (text) => text.includes('@') && !StringUtil.validateEmail(text) && 'editemail_invalidEmailError');
  });
  protected readonly tidyEmail = tidyEmail;
  /** The user has just set a new password, and the pages below belong to that. */
  protected readonly comesFromReset = signal(false);
  /** A label key. */
  protected readonly goodNews = signal('');
  /** An emoji is told while it is typed, anything else when the user leaves the field. */
  protected readonly emailEntryError = computed(() => noEmoji(this.model().emailOrPhone) || '');
  protected readonly passwordEntryError = computed(() => noEmoji(this.model().password) || '');
  protected readonly hasEmoji = computed(() => !!(this.emailEntryError() || this.passwordEntryError()));
  protected readonly attempt = new Attempt();

  ionViewWillEnter(): void {
    const registration = this.registration.current();
    const knownEmail = registration?.email ?? this.globals.currentUser().formerEmail ?? '';
    this.fields.emailOrPhone().value.update((text) => text || knownEmail);
    if (registration?.state === 'confirmed') {
      void this.registration.end(); // its owner was led here for the sign-in, once
      this.goodNews.set('registration_accCreated');
    }
    const handOver = this.navigator.handOver('login');
    if (!handOver || !('origin' in handOver)) return;
    this.navigator.takeHandOver('login');
    this.fields().reset({ emailOrPhone: handOver.email, password: '' });
    this.comesFromReset.set(true);
    this.goodNews.set('login_resetPasswordSuccess');
  }

  protected onClickLogin(): Promise<void> {
    return this.attempt.run(async () => {
      const isWellFormed = await this.check(this.fields);
      const { emailOrPhone, password } = this.model();
      if (!emailOrPhone || !password.trim() || this.hasEmoji()) return;
      if (!isWellFormed) return void this.alerts.showAlert('invora_errorInvalidIdPwd');
      // a password manager fills the field in without entering and leaving it
      let userName = tidyEmail(emailOrPhone);
      try {
        if (!userName.includes('@')) userName = await this.alerts.while(() => this.format(userName));
        await this.authentication.authenticateUser(userName, password);
      } catch (error) {
        void this.explain(error, userName); // the attempt is over while the user reads
      }
    });
  }

  protected onClickForgotPassword(): Promise<boolean> {
    return this.navigator.forward('/forgot-password');
  }

  protected onClickRegistration(): Promise<void> {
    return this.attempt.run(() => this.registrationEntry.open());
  }

  protected async goBack(): Promise<void> {
    if (this.comesFromReset() || !(await this.navigator.back())) await this.navigator.root('/side-menu');
  }

  private async format(mobileNo: string): Promise<string> {
    return (await this.phoneNumbers.formatMobileNo(mobileNo, this.globals.countryCd())) ?? mobileNo;
  }

  private async explain(error: unknown, userName: string): Promise<void> {
    const code = failureCode(error);
    const refusal = REFUSALS[code];
    if (refusal) await this.alerts.showAlert(...refusal);
    else await this.alerts.showSystemError('Login', 'Login:authenticateUser', error);
    if (code === LOGIN_USER_PASSWORDEXPIRED)
      await this.navigator.forward('/reset-password', { passwordExpired: true, email: userName, oldPassword: this.model().password });
  }
}
