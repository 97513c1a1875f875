/*
 * Takes a new e-mail address, checks it in the form and asks the backend whether an account
 * already has it. For a signed-in user a code is then requested and the register-email page opens
 * with the address; a guest has the address of the open registration changed at once and goes
 * back. Which way applies is settled when the page is built. Both ways pass through the same check
 * for a used address, and a failure on either surfaces as a code that becomes a message at the
 * field or a system alert.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { getEmailAddressHashed } from '@app/core/utils/masked-contact';
import { validateEmail } from '@app/core/utils/string-util';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { OpenRegistration } from '@app/services/account/open-registration';
import { RegistrationService } from '@app/services/account/registration.service';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CaptchaPrompt } from '@app/shared/verification/captcha-prompt.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, refusalOf, rule, tidyEmail } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { injectReturnToSettings } from '../return-to-settings';

const TOAST_DURATION = 4000;
/**
 * A failure code made here, not one of the backend's: ifUnused throws it and REFUSALS is looked up
 * by it, so both have to use this constant.
 */
const IN_USE = 'E-mail address in use';

/** Why the address that was typed can't be used; anything else is no fault of it. */
const REFUSALS: Partial<Record<string, string>> = {
  [IN_USE]: 'updateEmail_alreadyExist',
  [ApiStatusConstants.DEVREG_EMAIL_EXIST]: 'updateEmail_alreadyExist',
  [ApiStatusConstants.TEMPORARY_BLOCKED]: 'common_emailBlocked',
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: 'common_maxAttempts',
};

/**
 * Has a code sent to a new e-mail address; the code page then moves the account to it. From the home page it corrects an address that
 * isn't confirmed yet, without a code.
 */
@Component({
  selector: 'app-edit-email',
  imports: [ButtonBarComponent, ButtonComponent, CardComponent, FORM_PARTS, IonContent, PageHeaderComponent, RowComponent, TranslatePipe],
  templateUrl: './edit-email.page.html',
})
export class EditEmailPage {
  private readonly alerts = inject(AlertUtil);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly codes = inject(OneTimeCodes);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly registration = inject(OpenRegistration);
  private readonly registrations = inject(RegistrationService);
  private readonly check = injectCheckForm();

  /** Who isn't signed in has an address that still waits to be confirmed. */
  protected readonly fromHomePage = this.globals.isGuest();
  private readonly email = computed(
    () => (this.fromHomePage ? this.registration.current()?.email : this.globals.currentUser().userEmail) ?? '',
  );
  /**
   * Read once, when the page is built. A guest's address changes in the registration before the
   * page is left, and a rule that followed it would then call the typed address the same as the
   * old one.
   */
  private readonly oldEmail = this.email();
  protected readonly maskedEmail = computed(() => this.email() && getEmailAddressHashed(this.email()));
  protected readonly tidyEmail = tidyEmail;
  protected readonly newEmail = form(signal(''), (newEmail) => {
    mandatory(newEmail);
    // A rule yields the label key of the error, or false when the text is fine. Spaces around the
    // address don't count against it.
    rule(newEmail, (text) => !validateEmail(text.trim()) && 'editemail_invalidEmailError');
    rule(newEmail, (text) => tidyEmail(text) === tidyEmail(this.oldEmail) && 'editemail_sameEmailError');
  });
  protected readonly refusal = refusalOf(this.newEmail);
  protected readonly sending = new Attempt();

  constructor() {
    const returnToSettings = injectReturnToSettings('edit-email', () => {
      const email = this.newEmail().value();
      // True while the field holds something other than the address of the open registration. Once
      // updateTempUserEmail has stored the new address there, the two are equal and this turns
      // false. Without an open registration, whatever is typed counts.
      return !!email && tidyEmail(email) !== this.registration.current()?.email;
    });
    injectListen()('closeEditEmail', returnToSettings);
  }

  protected callGenerateEPIN(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.check(this.newEmail))) return;
      // Tidied once, so that the check, the code request and the next page work with the same
      // spelling.
      const email = tidyEmail(this.newEmail().value());
      this.refusal.set('');
      try {
        await (this.fromHomePage ? this.updateTempUserEmail(email) : this.generateEPIN(email));
      } catch (error) {
        // A code without an entry gives an empty refusal, which means the address isn't to blame.
        // IN_USE, for example, ends as updateEmail_alreadyExist at the field, while an outage goes
        // to the system alert.
        this.refusal.set(REFUSALS[failureCode(error)] ?? '');
        if (this.refusal()) showField(this.newEmail);
        else await this.alerts.showSystemError('EditEmailPage', 'EditEmailPage:generateEPIN()', error);
      }
    });
  }

  /**
   * Asks for the code and treats a demand for a captcha as a detour, not as a failure. After a
   * solved captcha the code page opens without a second call of generateEmailActivationCode.
   */
  private async generateEPIN(newEmail: string): Promise<void> {
    try {
      await this.ifUnused(newEmail, () => this.codes.generateEmailActivationCode(newEmail));
    } catch (error) {
      if (failureCode(error) !== ApiStatusConstants.CAPTCHA_ENABLED) throw error;
      // An unsolved captcha ends the attempt without a message; the address stays in the field and
      // can be sent again.
      if (!(await this.captchas.solveForCode(newEmail, this.globals.countryCd()))) return;
    }
    await this.overlays.page('register-email', { newEmail });
  }

  private async updateTempUserEmail(email: string): Promise<void> {
    // Without an open registration both values are empty strings. The defaults replace undefined
    // but not null.
    const { mobileNo = '', countryCd = '' } = this.registration.current() ?? {};
    await this.ifUnused(email, () => this.registrations.changeTempUserEmail(email, mobileNo, countryCd));
    // Reached only when the backend has taken the address, since a failure in ifUnused throws past
    // it. It comes before the navigation so that the typed address no longer counts as an unsaved
    // change.
    this.registration.change({ email });
    await this.navigator.backOr('/dashboard');
    // Not awaited, so the attempt doesn't stay open for as long as the toast does.
    void this.alerts.showAlertToast('accountUpdated_emailUpdated', TOAST_DURATION);
  }

  /**
   * A true answer from validateUser means the address is taken. The request comes as a function so
   * that it starts after that answer; for a used address nothing is sent. Should the backend still
   * report DEVREG_EMAIL_EXIST on sending, the user reads the same message.
   */
  private ifUnused(email: string, send: () => Promise<void>): Promise<void> {
    return this.alerts.while(async () => {
      if (await this.registrations.validateUser(email)) throw new Failure(IN_USE);
      await send();
    });
  }
}
