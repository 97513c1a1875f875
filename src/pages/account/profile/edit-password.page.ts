import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_EDIT_PASSWORD } from '@app/core/constants/analytics';
import { ACTION_EDIT_PASSWORD } from '@app/core/constants/analytics-actions';
import { FEATURE_CODE_NEWPASSWORDPOLICY } from '@app/core/constants/features';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { SignInService } from '@app/services/account/sign-in.service';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { accepted, StatusReply } from '@app/services/backend/status-reply';
import { UserOperations } from '@app/services/backend/user-operations.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, newPassword, noEmoji, refusalOf, rule } from '@app/ui/forms/rules';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PasswordRulesComponent } from '@app/ui/parts/password-rules.component';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { injectReturnToSettings } from '../return-to-settings';

/** Replaces the password of somebody who knows the current one. */
@Component({
  selector: 'app-edit-password',
  imports: [ButtonBarComponent, ButtonComponent, FORM_PARTS, IonContent, PageHeaderComponent, PasswordRulesComponent, TranslatePipe],
  templateUrl: './edit-password.page.html',
})
export class EditPasswordPage {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectSettingsAnalytics(ADOBE_SUBMODULE_EDIT_PASSWORD);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly operations = inject(UserOperations);
  private readonly signIn = inject(SignInService);
  private readonly translate = inject(TranslateService);
  private readonly check = injectCheckForm();
  private readonly returnToSettings = injectReturnToSettings('edit-password');

  protected readonly model = signal({ oldPassword: '', newPassword: '' });
  protected readonly fields = form(this.model, (passwords) => {
    mandatory(passwords.oldPassword);
    rule(passwords.oldPassword, noEmoji);
    rule(
      passwords.newPassword,
      (text, { valueOf }) => !!text && text === valueOf(passwords.oldPassword) && 'editpassword_sameOldNewPassword',
    );
    newPassword(passwords.newPassword);
  });
  /** Label keys, or the backend's own words. */
  protected readonly refusals = { oldPassword: refusalOf(this.fields.oldPassword), newPassword: refusalOf(this.fields.newPassword) };
  protected readonly sending = new Attempt();

  constructor() {
    this.analytics.opened();
  }

  protected changePassword(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.check(this.fields))) return;
      for (const refusal of Object.values(this.refusals)) refusal.set('');
      try {
        await this.alerts.while(() => this.changePasswordUsingOldPass());
      } catch (error) {
        if (refusalIn(error) || !(await this.isChanged())) return this.explain(error);
      }
      this.analytics.succeeded(ACTION_EDIT_PASSWORD);
      await this.returnToSettings();
    });
  }

  private async changePasswordUsingOldPass(): Promise<void> {
    const { oldPassword, newPassword: password } = this.model();
    const email = this.globals.currentUser().userEmail ?? '';
    const isPasswordExpiryPolicyEnabled = await this.features.findCountryBaseFeatureStatus(FEATURE_CODE_NEWPASSWORDPOLICY);
    accepted(await this.operations.changePasswordUsingOldPass(email, oldPassword, password, isPasswordExpiryPolicyEnabled));
  }

  /** The answer may be lost, and the password another all the same. */
  private isChanged(): Promise<boolean> {
    return this.alerts.while(() => this.signIn.hasPassword(this.globals.currentUser().userEmail ?? '', this.model().newPassword));
  }

  private async explain(error: unknown): Promise<void> {
    const [field, message] = refusalIn(error) ?? [];
    this.analytics.failed(ACTION_EDIT_PASSWORD, message ? this.translate.instant(message) : failureCode(error));
    if (!field || !message) return this.alerts.showSystemError('EditPasswordPage', 'EditPasswordPage:changePasswordUsingOldPass()', error);
    this.refusals[field].set(message);
    showField(this.fields[field]);
  }
}

/** Which password the backend has refused, and why. Nothing when the failure is no fault of either. */
function refusalIn(error: unknown): ['oldPassword' | 'newPassword', string] | undefined {
  const code = failureCode(error);
  if (code === ApiStatusConstants.DEVREG_OLD_PASSWORD_USED) return ['newPassword', 'editpassword_passwordUsedPreviously'];
  const reply = error instanceof Failure ? (error.detail as StatusReply | undefined) : undefined;
  if (String(reply?.statusCode) !== code || Number(code) >= 500) return undefined;
  return code === '409' && reply?.statusDesc ? ['newPassword', reply.statusDesc] : ['oldPassword', 'editpassword_incorrectCurrentPassword'];
}
