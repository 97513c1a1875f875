/*
 * Replaces a password after checking the current and the new one in the form. The request itself
 * is handed to PasswordReplacement as a function, together with the user name and the new
 * password. A failure that can be pinned on one of the two fields is shown there, and anything
 * else goes to a system alert. Success is reported to the analytics before the page returns to the
 * settings.
 */
import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_EDIT_PASSWORD } from '@app/core/constants/analytics';
import { ACTION_EDIT_PASSWORD } from '@app/core/constants/analytics-actions';
import { FEATURE_CODE_NEWPASSWORDPOLICY } from '@app/core/constants/features';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { passwordRefusal, PasswordReplacement } from '@app/services/account/password-replacement';
import { accepted } from '@app/services/backend/status-reply';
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
  private readonly replacement = inject(PasswordReplacement);
  private readonly translate = inject(TranslateService);
  private readonly check = injectCheckForm();
  /**
   * A function, because fields is initialised further down. An edit in either field makes the form
   * dirty.
   */
  private readonly returnToSettings = injectReturnToSettings('edit-password', () => this.fields().dirty());

  protected readonly model = signal({ oldPassword: '', newPassword: '' });
  protected readonly fields = form(this.model, (passwords) => {
    mandatory(passwords.oldPassword);
    rule(passwords.oldPassword, noEmoji);
    // Compares only when a new password has been typed; otherwise two empty fields would be
    // reported as equal. Reading the other field through valueOf makes the rule run again when the
    // current password is changed afterwards.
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
      // Both are cleared, since explain fills just one: a message at the current password would
      // otherwise stay when the next try fails on the new one.
      for (const refusal of Object.values(this.refusals)) refusal.set('');
      try {
        await this.alerts.while(() => this.changePasswordUsingOldPass());
      } catch (error) {
        // Returning keeps a failed change from being reported as a success and from leaving the
        // page.
        return this.explain(error);
      }
      this.analytics.succeeded(ACTION_EDIT_PASSWORD);
      await this.returnToSettings();
    });
  }

  private async changePasswordUsingOldPass(): Promise<void> {
    const { oldPassword, newPassword } = this.model();
    // The e-mail address serves as the user name.
    const userName = this.globals.currentUser().userEmail ?? '';
    // Looked up before the replacement starts; the request passes it on to the backend call.
    const isPasswordExpiryPolicyEnabled = await this.features.findCountryBaseFeatureStatus(FEATURE_CODE_NEWPASSWORDPOLICY);
    // The reply of the request isn't the last word: profile.spec.ts expects a declined reply to
    // end well when the backend has taken the password all the same.
    await this.replacement.replace(userName, newPassword, async () =>
      accepted(await this.operations.changePasswordUsingOldPass(userName, oldPassword, newPassword, isPasswordExpiryPolicyEnabled)),
    );
  }

  private async explain(error: unknown): Promise<void> {
    // A pair of field and message, or nothing when the failure belongs to neither field; the empty
    // array then leaves both undefined.
    const [field, message] = passwordRefusal(error) ?? [];
    // The message may be a label key or a ready sentence from the backend. instant gives back a
    // text it has no translation for, so both can pass through it. Without a message the failure
    // code is reported.
    this.analytics.failed(ACTION_EDIT_PASSWORD, message ? this.translate.instant(message) : failureCode(error));
    if (!field || !message) return this.alerts.showSystemError('EditPasswordPage', 'EditPasswordPage:changePasswordUsingOldPass()', error);
    // The field name picks both the refusal and the form field, so refusals and the model have to
    // keep the same two names.
    this.refusals[field].set(message);
    showField(this.fields[field]);
  }
}
