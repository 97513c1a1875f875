/*
 * Takes an e-mail address and a password, asks the backend for a sign-in to the billing portal and
 * opens the portal at the address in the reply. A login passes the form check, the check of the
 * tidied address and the request, and then ends in a popover for a refusal, an alert for a missing
 * answer, or enterPortal. The failures that are shown are also tracked, and nothing more happens
 * once the page has been destroyed during the request.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_MODULE_INVORA, ADOBE_SUBMODULE_INVORALOGIN } from '@app/core/constants/analytics';
import { ACTION_LOGIN_INVORA } from '@app/core/constants/analytics-actions';
import * as Context from '@app/core/constants/analytics-context';
import { INVORA_INVALIDLOGIN, INVORA_INVALIDSIGNIN, INVORA_NOLINK, INVORA_TEMPORARYBLOCKED } from '@app/core/constants/billing-portal';
import { Globals } from '@app/core/globals/globals';
import { validateEmail } from '@app/core/utils/string-util';
import { CommPreferenceService } from '@app/services/account/comm-preference.service';
import { InvoraCredentials, SignInService } from '@app/services/account/sign-in.service';
import { INVORA_NO_LINK, INVORA_TEMPORARY_BLOCKED } from '@app/services/backend/api-statuses';
import { isAccepted } from '@app/services/backend/status-reply';
import { encryptDataAES, getIVBase64Encoded, getIVDetails } from '@app/services/session/crypto-util';
import { BillingPortal } from '@app/shared/billing/billing-portal';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, noEmoji, tidyEmail } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { LinkedTextComponent } from '../linked-text.component';

/** Any other refusal is told as a wrong e-mail address or password. */
const REFUSALS: Partial<Record<string, string>> = {
  [INVORA_TEMPORARY_BLOCKED]: INVORA_TEMPORARYBLOCKED,
  [INVORA_NO_LINK]: INVORA_NOLINK,
};
/**
 * Sent with the page view as well as with the login action.
 */
const FROM_MENU = { [Context.CTX_DATA_NAVIGATE_FROM]: Context.CTX_DATA_NAVIGATE_FROM_OPTIONS.SIDEMENU };

/** Signs in to the billing portal with its own account, for who isn't let in as the app's user. */
@Component({
  selector: 'app-invora-login',
  imports: [
    FORM_PARTS,
    ButtonBarComponent,
    ButtonComponent,
    IonContent,
    LinkedTextComponent,
    NoticeComponent,
    PageHeaderComponent,
    TranslatePipe,
  ],
  templateUrl: './invora-login.page.html',
})
export class InvoraLoginPage implements ViewWillEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_INVORA, ADOBE_SUBMODULE_INVORALOGIN);
  private readonly billing = inject(BillingPortal);
  private readonly globals = inject(Globals);
  /**
   * Tells login and enterPortal, after a wait, whether the page is already gone.
   */
  private readonly life = inject(DestroyRef);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly preferences = inject(CommPreferenceService);
  private readonly signIn = inject(SignInService);
  private readonly check = injectCheckForm();

  private readonly model = signal({ email: '', password: '' });
  /**
   * These rules only demand that both fields are filled. The form of the address is checked in
   * login, after tidying.
   */
  protected readonly fields = form(this.model, ({ email, password }) => {
    mandatory(email);
    mandatory(password);
  });
  /** An emoji is pointed out, but only the portal knows whether it is wrong. */
  protected readonly emailEntryError = computed(() => noEmoji(this.model().email) || '');
  protected readonly passwordEntryError = computed(() => noEmoji(this.model().password) || '');
  protected readonly attempt = new Attempt();

  /**
   * The hand-over may be absent, and then only the page view is tracked. If it carries
   * INVORA_INVALIDSIGNIN, the popover opens on entry and a failed login is tracked before the page
   * view.
   */
  ionViewWillEnter(): void {
    if (this.navigator.takeHandOver('invora-login')?.msg === INVORA_INVALIDSIGNIN) this.alertBoxMessage(INVORA_INVALIDSIGNIN);
    this.analytics.trackState(ADOBE_MODULE_INVORA, FROM_MENU);
  }

  protected login(): Promise<void> {
    return this.attempt.run(async () => {
      if (!(await this.check(this.fields))) return;
      // Tidied before it is validated, and the tidied address is also the one that is sent. The
      // model keeps what was typed.
      const email = tidyEmail(this.model().email);
      if (!validateEmail(email)) return this.alertBoxMessage(INVORA_INVALIDLOGIN);

      // The credentials are made inside the awaited work, so a failed encryption ends in the same
      // null as a failed request. From here on null means that there is no answer to judge.
      const reply = await this.alerts.while(async () => this.signIn.invoraSSOLogin(await this.credentials(email))).catch(() => null);
      // The user may have left while the request ran. Nothing is then shown, tracked or opened.
      if (this.life.destroyed) return;
      if (!reply) return this.tellNoAnswer();
      // The status becomes a string because the table has string keys. INVORA_NO_LINK gives
      // INVORA_NOLINK, for which the popover has a text of its own, and a status outside the table
      // gives INVORA_INVALIDLOGIN.
      if (!isAccepted(reply)) return this.alertBoxMessage(REFUSALS[String(reply.statusCode)] ?? INVORA_INVALIDLOGIN);
      // Without an address there is nothing to open, so an accepted reply that lacks one is told
      // like a missing answer.
      if (!reply.loginURL) return this.tellNoAnswer();
      await this.enterPortal(reply.loginURL);
    });
  }

  private async credentials(email: string): Promise<InvoraCredentials> {
    const { password } = this.model();
    const user = { email, languageCode: this.globals.currentUser().userLanguageCode ?? '', countryCode: this.globals.countryCd() };
    if (this.globals.notificationSettings().invoraEncryption !== 'Y') return { ...user, password, iv: '' };
    // One iv serves both calls below: the encoded one that goes out must belong to the one that
    // encrypted the password.
    const iv = getIVDetails();
    return { ...user, password: await encryptDataAES(password, iv), iv: getIVBase64Encoded(iv) };
  }

  /** The portal account brings its own ways to be told of a bill; the portal opens without them too. */
  private async enterPortal(loginURL: string): Promise<void> {
    try {
      await this.preferences.getInvoraCommPreferenceListOnline();
      this.triggerAnalytics();
    } catch (error) {
      // The text makes triggerAnalytics report FAIL, yet the method goes on to the portal.
      this.triggerAnalytics(`Error during getInvoraCommPreferenceListOnline fetch ${String(error)}`);
    }
    // Loading the preferences was another wait, so the page may have gone since the check in
    // login.
    if (this.life.destroyed) return;
    // If going back doesn't succeed, the side menu becomes the root instead. Either step comes
    // before the portal is launched.
    if (!(await this.navigator.back())) await this.navigator.root('/side-menu');
    await this.billing.launchIFrameInvora(loginURL);
  }

  private alertBoxMessage(displayType: string): void {
    this.triggerAnalytics(displayType);
    // Not awaited, so the login attempt ends while the popover is still open.
    void this.overlays.popover('invora-invalid-signin', { displayType });
  }

  /** Nobody has said that the password is wrong, so the user isn't told so. */
  private tellNoAnswer(): void {
    // Tracked with the same text as a wrong password. Only the alert tells the two apart.
    this.triggerAnalytics(INVORA_INVALIDLOGIN);
    void this.alerts.showAlert('invora_errorSignIn', 'common_serverError');
  }

  /**
   * Without an error it sends SUCCESS and no message key, since spreading undefined adds nothing.
   * With INVORA_NOLINK, for example, it sends FAIL and that value as the message.
   */
  private triggerAnalytics(error?: string): void {
    const { SUCCESS, FAIL } = Context.CTX_INVORA_LOGIN_STATUS_OPTION;
    this.analytics.trackAction(ACTION_LOGIN_INVORA, {
      ...FROM_MENU,
      [Context.CTX_INVORA_LOGIN_STATUS]: error ? FAIL : SUCCESS,
      ...(error && { [Context.CTX_DATA_ERROR_MSG]: error }),
    });
  }
}
