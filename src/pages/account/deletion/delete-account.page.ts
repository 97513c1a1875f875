/*
 * Deletes the user's account after checking the password again, then clears the phone and shows
 * the confirmation. checkBeforeDeleteAccount leads: it verifies the password, or finds the account
 * already gone, and then calls deleteAccount, which ends in forgetAccount. Both backend steps go
 * through succeeds, which turns an error into a message at the field and a plain false. The flag
 * mayBeDeleted carries a failed deletion over to the next try. A forgotten password takes another
 * way, through a code sent by email.
 */
import { Component, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_DELETE_ACCOUNTS } from '@app/core/constants/analytics';
import { ACTION_DELETE_ACCOUNT } from '@app/core/constants/analytics-actions';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { forgetKeptLists } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { ProfileService } from '@app/services/account/profile.service';
import { SignInService } from '@app/services/account/sign-in.service';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { SecurityService } from '@app/services/session/security.service';
import { TrackingHistoryService } from '@app/services/tracking/tracking-history.service';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { CaptchaPrompt } from '@app/shared/verification/captcha-prompt.service';
import { CrashLog } from '@app/telemetry/crash-log';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, refusalOf, rule } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/**
 * From a failure code to the label key shown for it. Partial, because a code without an entry is
 * normal and falls back to a general message.
 */
type Refusals = Partial<Record<string, string>>;

const BLOCKS: Refusals = {
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: 'common_maxAttempts',
  [ApiStatusConstants.TEMPORARY_BLOCKED]: 'common_emailBlocked',
};
/**
 * The same codes mean different things in the two steps: here the typed password is wrong, while
 * at the deletion the combination is refused.
 */
const PASSWORD_REFUSALS: Refusals = {
  ...BLOCKS,
  [ApiStatusConstants.ERROR_INVALIDUSERORPASS]: 'common_invalidPassword',
  [ApiStatusConstants.ERROR_INVALIDCLIENT]: 'common_invalidPassword',
};
const DELETION_REFUSALS: Refusals = {
  [ApiStatusConstants.ERROR_INVALIDUSERORPASS]: 'login_invalidCombination',
  [ApiStatusConstants.ERROR_INVALIDCLIENT]: 'login_invalidCombination',
};

/** Deletes the account for good, once the user has given the password again. */
@Component({
  selector: 'app-delete-account',
  imports: [ButtonBarComponent, ButtonComponent, FORM_PARTS, IonContent, NoticeComponent, PageHeaderComponent, TranslatePipe],
  templateUrl: './delete-account.page.html',
})
export class DeleteAccountPage {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectSettingsAnalytics(ADOBE_SUBMODULE_DELETE_ACCOUNTS);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly codes = inject(OneTimeCodes);
  private readonly crashLog = inject(CrashLog);
  private readonly fingerPrint = inject(FingerPrintService);
  private readonly globals = inject(Globals);
  private readonly history = inject(TrackingHistoryService);
  private readonly navigator = inject(Navigator);
  private readonly profile = inject(ProfileService);
  private readonly security = inject(SecurityService);
  private readonly signIn = inject(SignInService);
  private readonly store = inject(KeyValueStore);
  private readonly check = injectCheckForm();
  /**
   * Taken once at the start. forgetAccount needs it to find the user's lists, and the email stays
   * the same through each retry.
   */
  private readonly user = this.globals.currentUser();
  private readonly email = this.user.userEmail ?? '';
  /** A deletion was sent in vain. The backend may still come to it, and takes no password then. */
  private mayBeDeleted = false;

  protected readonly password = form(signal(''), (password) => {
    mandatory(password);
    rule(password, noEmoji);
  });
  protected readonly message = refusalOf(this.password);
  protected readonly sending = new Attempt();

  constructor() {
    this.analytics.opened();
  }

  protected checkBeforeDeleteAccount(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.check(this.password))) return;
      this.message.set('');
      // Asked only after a deletion has failed. If the question itself fails it counts as not
      // gone, and the password is checked as usual.
      const isGone = this.mayBeDeleted && (await this.profile.isDeleted(this.email).catch(() => false));
      // A failed password check stops the chain before the deletion. An account that is already
      // gone skips the password but still passes through deleteAccount, since that is what clears
      // the phone.
      const isDeleted =
        (isGone || (await this.succeeds(() => this.verifyPassword(), PASSWORD_REFUSALS, 'Log:checkBeforeDeleteAccount'))) &&
        (await this.deleteAccount());
      // succeeds has already set the message; this only brings the user back to the field.
      if (!isDeleted) return showField(this.password);
      this.analytics.succeeded(ACTION_DELETE_ACCOUNT);
      await this.navigator.root('/account-updated');
    });
  }

  protected onClickForgotPassword(): Promise<void> {
    return this.sending.run(async () => {
      this.message.set('');
      try {
        await this.alerts.while(() => this.codes.generateEmailActivationCode(this.email));
      } catch (error) {
        // Three outcomes: a block is told at the field, a demand for a captcha leads to solving
        // one, and anything else becomes a system error.
        const block = BLOCKS[failureCode(error)];
        if (block) return this.message.set(block);
        if (failureCode(error) !== ApiStatusConstants.CAPTCHA_ENABLED)
          return this.alerts.showSystemError('ForgotPassword', 'ForgotPassword:passwordChangePin()', error);
        // When the captcha isn't solved the user stays here; when it is, the way goes on to the
        // same code page as without one.
        if (!(await this.captchas.solveForCode(this.email, this.globals.countryCd()))) return;
      }
      await this.navigator.forward('/reset-password-code', { receiver: this.email, originDelete: true });
    });
  }

  protected async cancel(): Promise<void> {
    await this.navigator.backOr('/new-settings');
  }

  private async deleteAccount(): Promise<boolean> {
    const { deletion } = this.globals.tempData;
    // Started but not yet awaited, so that the running promise can be put in tempData for others
    // to see.
    const deleting = this.succeeds(() => this.profile.deleteUserProfileOnline(), DELETION_REFUSALS, 'Log:deleteProfile');
    deletion.set(deleting);
    const isDeleted = await deleting;
    // Clears the phone before the deletion is taken out of tempData, so it counts as running until
    // the user's data is gone. After a failed deletion the user stays signed in and can try again.
    if (isDeleted) await this.forgetAccount();
    deletion.set(undefined);
    // Set on refusals as well as lost connections; the cost is one extra question at the next try.
    this.mayBeDeleted = !isDeleted;
    return isDeleted;
  }

  /** Nothing of it stays on the phone, however the user goes on. */
  private async forgetAccount(): Promise<void> {
    // A failure here or at the history is only written to the console, so that neither keeps the
    // logout from happening.
    await this.fingerPrint.forgetUser().catch((error: unknown) => console.error('A biometric entry was not removed', error));
    await this.history.forgetUser().catch((error: unknown) => console.error('The search history was not removed', error));
    // The lists are kept per user, hence the user object read at the start.
    await forgetKeptLists(this.store, this.user);
    await this.security.logoutUser();
    // Comes after the logout, so that a former email left by then doesn't outlive the account.
    this.globals.setUser({ formerEmail: undefined });
  }

  /** Only tokens prove the password: a reply can arrive well and still say no. */
  private async verifyPassword(): Promise<void> {
    const reply = await this.signIn.verifyPassowrd(this.email, this.password().value());
    // Thrown so that succeeds treats a reply without a token like a request that failed.
    if (!reply?.access_token) throw new Failure(ApiStatusConstants.SERVER_ERROR, reply);
  }

  /**
   * Runs a step and says whether it went through; it doesn't reject when the step does. A wrong
   * password, for example, finds 'common_invalidPassword' in the refusals and isn't put in the
   * crash log. An outage finds no entry, so it is logged and shown as 'common_serverError'. Both
   * are counted as failed in the analytics.
   */
  private async succeeds(step: () => Promise<void>, refusals: Refusals, place: string): Promise<boolean> {
    try {
      await this.alerts.while(step);
      return true;
    } catch (error) {
      const refusal = refusals[failureCode(error)];
      if (!refusal) this.crashLog.logError('Log', place, error);
      this.analytics.failed(ACTION_DELETE_ACCOUNT, failureCode(error));
      this.message.set(refusal ?? 'common_serverError');
      return false;
    }
  }
}
