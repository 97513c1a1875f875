/*
 * Replaces the password of an account in one of two ways, chosen by the request that was handed
 * over. With an expired password the old one authorises the change and the user lands on the
 * dashboard; otherwise the password is reset after a code, and the user goes to the login or, when
 * deleting the account, is signed in again and returned to the side menu. Both ways run through
 * the same replacement service, and their errors end up in one message on the password field.
 */
import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { failureCode } from '@app/core/failure';
import { toIndicator } from '@app/core/records/indicator';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { DeletionProof } from '@app/services/account/deletion-proof';
import { passwordRefusal, PasswordReplacement } from '@app/services/account/password-replacement';
import { ProfileService } from '@app/services/account/profile.service';
import { SignInService } from '@app/services/account/sign-in.service';
import { accepted, replyOf } from '@app/services/backend/status-reply';
import { UserOperations } from '@app/services/backend/user-operations.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { newPassword, refusalOf } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { Inputs } from '@app/ui/navigation/screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PasswordRulesComponent } from '@app/ui/parts/password-rules.component';

/** How the backend refuses a new password, or the sign-in with it. */
const REFUSALS: Partial<Record<string, string>> = {
  [ApiStatusConstants.DEVREG_OLD_PASSWORD_USED]: 'editpassword_passwordUsedPreviously',
  422: 'registeretac_invalidUserEmail',
  [ApiStatusConstants.ERROR_INVALIDUSERORPASS]: 'common_invalidPassword',
  [ApiStatusConstants.ERROR_INVALIDCLIENT]: 'common_invalidPassword',
};

/** Sets a new password: after a one-time code, or in place of one that has expired. */
@Component({
  selector: 'app-reset-password',
  imports: [
    FORM_PARTS,
    ButtonBarComponent,
    ButtonComponent,
    IonContent,
    NoticeComponent,
    PageHeaderComponent,
    PasswordRulesComponent,
    TranslatePipe,
  ],
  templateUrl: './reset-password.page.html',
})
export class ResetPasswordPage implements ViewWillEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly deletionProof = inject(DeletionProof);
  private readonly events = inject(Events);
  private readonly features = inject(FeatureDao);
  private readonly navigator = inject(Navigator);
  private readonly operations = inject(UserOperations);
  private readonly profile = inject(ProfileService);
  private readonly replacement = inject(PasswordReplacement);
  private readonly signIn = inject(SignInService);
  private readonly check = injectCheckForm();

  /**
   * Kept across visits, since a return to this page may bring no new hand-over.
   */
  private request?: Inputs<'reset-password'>;
  /** What the account has by now, though the sign-in with it failed. */
  private savedPassword = '';

  protected readonly model = signal({ password: '' });
  protected readonly fields = form(this.model, ({ password }) => newPassword(password));
  /** A label key, or the backend's own words. */
  protected readonly message = refusalOf(this.fields.password);
  protected readonly saving = new Attempt();

  ionViewWillEnter(): void {
    this.request = this.navigator.takeHandOver('reset-password') ?? this.request;
    if (!this.request) void this.navigator.root('/forgot-password');
  }

  protected checkPassword(): Promise<void> {
    return this.saving.run(async () => {
      // The local constant keeps one request for the whole attempt and lets TypeScript hold on to
      // its narrowed type inside the callback below.
      const { request } = this;
      if (!request || !(await this.check(this.fields))) return;
      const { password } = this.model();
      // Clears the previous refusal once the form has passed its check, so an old message doesn't
      // stand beside a new attempt.
      this.message.set('');
      try {
        // The presence of the key passwordExpired decides, not its value: a request with
        // passwordExpired set to false would still take the way with the old password.
        await this.alerts.while(() =>
          'passwordExpired' in request
            ? this.changePasswordUsingOldPass(request.email, request.oldPassword, password)
            : this.changePassword(request.email, password, !!request.originDelete),
        );
      } catch (error) {
        // Each way has its own reading of an error; passwordRefusal may give nothing, and
        // otherwise the second element of its result is the text.
        const refusal = 'passwordExpired' in request ? passwordRefusal(error)?.[1] : refusalIn(error);
        // With || an empty text also falls back to the general server error, so a failure doesn't
        // leave the message blank.
        this.message.set(refusal || 'common_serverError');
      }
    });
  }

  private async changePassword(email: string, password: string, originDelete: boolean): Promise<void> {
    // Lets a retry skip a replacement that has already succeeded. If the password was saved but
    // the sign-in after it failed, submitting the same one again goes straight to the sign-in;
    // repeating the reset could be refused because the password has been used before. A different
    // password is replaced as usual.
    if (password !== this.savedPassword) {
      this.deletionProof.signIn();
      const hasPolicy = await this.features.findCountryBaseFeatureStatus(AppConstants.FEATURE_CODE_NEWPASSWORDPOLICY);
      // The reset is passed as a function, so it isn't started here but when the replacement
      // service calls it.
      await this.replacement.replace(email, password, () => this.profile.resetUserPassword(password, toIndicator(hasPolicy)));
      // Reached only when the replacement has resolved; after a rejection the old value stays and
      // the next attempt replaces again.
      this.savedPassword = password;
    }
    if (originDelete) await this.returnToAccount(email, password);
    else await this.navigator.forward('/login', { origin: 'forgotPage', email });
  }

  /** Who wanted to delete the account is still signed in, but the backend has ended all sessions with the old password. */
  private async returnToAccount(email: string, password: string): Promise<void> {
    // Must come first: the side menu is opened for a session made with the new password. If it
    // fails, the error reaches checkPassword and the user stays here to try again.
    await this.signIn.loginUser(email, password);
    await this.navigator.forward('/side-menu');
    // Sent after the navigation has finished, when the side menu is in place to receive it.
    this.events.publish(AppConstants.PAGE_DELETEACCOUNT_TOAST, 'deletePage');
  }

  private async changePasswordUsingOldPass(email: string, oldPassword: string, newPassword: string): Promise<void> {
    // The reply is judged by accepted inside the callback, so its outcome is part of the operation
    // that the replacement service awaits.
    await this.replacement.replace(email, newPassword, async () =>
      accepted(await this.operations.resetExpiredPasswordUsingOldPass(email, oldPassword, newPassword)),
    );
    await this.navigator.root('/side-menu/dashboard', { newResetPage: 'expiredPassword' });
  }
}

/** Why the backend has refused: a label key, or its own words. */
function refusalIn(error: unknown): string | undefined {
  // Known codes win over the backend's text: code 422 gives 'registeretac_invalidUserEmail'
  // whatever the reply says. Without either the result is undefined, and the caller shows its
  // general error.
  return REFUSALS[failureCode(error)] ?? replyOf(error).statusDesc;
}
