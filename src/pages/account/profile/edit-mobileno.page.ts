/*
 * Turns a number typed without its dialling code into a whole one, has an SMS code sent to it and
 * passes it on to /register-etac. The steps run strictly in order inside one attempt: form check,
 * comparison with the user's own number, formatting, search for another account, code request,
 * navigation. A failure in the steps after the form check is thrown to a single place, which sorts
 * it into a message at the field, a block or a general alert. A block outlasts the attempt and
 * stops later ones before a request is made.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_EDIT_MOBILENO } from '@app/core/constants/analytics';
import { ACTION_EDIT_MOBILENO } from '@app/core/constants/analytics-actions';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { Scheduler } from '@app/core/scheduler';
import { getMobileNumberHashed } from '@app/core/utils/masked-contact';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { PhoneNumbers } from '@app/services/account/phone-numbers.service';
import { RegistrationService } from '@app/services/account/registration.service';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { PhoneNumberCheck } from '@app/services/backend/user-operations.service';
import { CaptchaPrompt } from '@app/shared/verification/captcha-prompt.service';
import { CrashLog } from '@app/telemetry/crash-log';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, refusalOf, rule } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PhoneInputComponent } from '@app/ui/parts/phone-input.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { AppendTerritoryPipe } from '@app/ui/pipes/append-territory.pipe';
import { injectReturnToSettings } from '../return-to-settings';

const SHORTEST_NUMBER = 5;
const FOCUS_DELAY = 700;

/**
 * These two serve as failure codes: validateNewMobileNumber throws them and REFUSALS turns them
 * into label keys. SAME_NUMBER is also the reason given to the analytics.
 */
const SAME_NUMBER = 'Same mobile number';
const IN_USE = 'Mobile number in use';

/** What is wrong with the number that was typed. */
const REFUSALS: Partial<Record<string, string>> = {
  [SAME_NUMBER]: 'editmobile_sameNumberError',
  [IN_USE]: 'updateMobile_alreadyExist',
  [ApiStatusConstants.DEVREG_MOBILENO_FORMAT]: 'register_invalidphone',
};

/** After these no code is asked for until the page is opened again. */
const BLOCKS: Partial<Record<string, string>> = {
  [ApiStatusConstants.TEMPORARY_BLOCKED]: 'common_mobileBlocked',
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: 'common_maxAttempts',
};

/** Has a code sent to a new mobile number in the user's country. The code page then moves the account to it. */
@Component({
  selector: 'app-edit-mobileno',
  imports: [
    AppendTerritoryPipe,
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    FORM_PARTS,
    IonContent,
    PageHeaderComponent,
    PhoneInputComponent,
    RowComponent,
    TranslatePipe,
  ],
  templateUrl: './edit-mobileno.page.html',
})
export class EditMobilenoPage {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectSettingsAnalytics(ADOBE_SUBMODULE_EDIT_MOBILENO);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly codes = inject(OneTimeCodes);
  private readonly crashLog = inject(CrashLog);
  private readonly navigator = inject(Navigator);
  private readonly phoneNumbers = inject(PhoneNumbers);
  private readonly registration = inject(RegistrationService);
  private readonly check = injectCheckForm();
  private readonly globals = inject(Globals);
  /**
   * The user as he was when the page was built. The country, the dialling code and the comparison
   * with the own number rest on it, while maskedNumber reads the current user again.
   */
  private readonly user = this.globals.currentUser();

  protected readonly countryCode = this.user.userCountryCd ?? '';
  protected readonly internationalDailInNo = this.user.userInternationalDailInNo ?? '';
  /**
   * The mask takes the dialling code without its first character, so +32 is passed as 32.
   */
  protected readonly maskedNumber = computed(() =>
    getMobileNumberHashed(this.globals.currentUser().userMobileNo ?? '', this.internationalDailInNo.slice(1)),
  );

  protected readonly mobileNo = form(signal(''), (mobileNo) => {
    mandatory(mobileNo);
    // Counts the typed characters, a leading zero included. 4701 is too short with four, whereas
    // 12345 passes here and is left to the later checks.
    rule(mobileNo, ({ length }) => length < SHORTEST_NUMBER && 'register_invalidphone');
    // Doesn't look at the text: without a dialling code no whole number can be built, so whatever
    // is typed is refused.
    rule(mobileNo, () => !this.internationalDailInNo && 'editmobile_countryCodeError');
  });
  protected readonly refusal = refusalOf(this.mobileNo);
  /** A good number of the country, with which the backend has refused the typed one. */
  protected readonly sampleNumber = refusalOf(this.mobileNo);
  /**
   * A label key, or an empty string while nothing is blocked. Once it is set, callGenerateETAC
   * returns before the code that could clear it, so it lasts as long as this page object.
   */
  protected readonly block = signal('');
  protected readonly sending = new Attempt();

  constructor() {
    const returnToSettings = injectReturnToSettings('edit-mobileno', () => !!this.mobileNo().value());
    injectListen()('closeEditPhone', returnToSettings);
    // Focus only an untouched field: focusing would hide a shown error.
    new Scheduler().after(FOCUS_DELAY, () => !this.mobileNo().touched() && this.mobileNo().focusBoundControl());
  }

  protected callGenerateETAC(): Promise<void> {
    return this.sending.run(async () => {
      if (!(await this.check(this.mobileNo))) return;
      // The field is shown again so that the user sees why nothing happens.
      if (this.block()) return showField(this.mobileNo);
      this.refusal.set('');
      try {
        // This covers the validation alone. generateETAC wraps its own request, so the captcha
        // prompt opens outside both.
        const newMobileNo = await this.alerts.while(() => this.validateNewMobileNumber(this.mobileNo().value()));
        // After an unsolved captcha the page just stays as it is, ready for another try.
        if (await this.generateETAC(newMobileNo))
          await this.navigator.forward('/register-etac', { newMobileNo, internationalDailInNo: this.internationalDailInNo });
      } catch (error) {
        await this.explain(error);
      }
    });
  }

  /** The whole number, if it can exist and no account has it. */
  private async validateNewMobileNumber(entry: string): Promise<string> {
    // Drops one leading zero, as used in dialling within a country: with +32, 0470555666 becomes
    // +32470555666.
    const dialled = this.internationalDailInNo + entry.replace(/^0/, '');
    // The own number is looked for with and without the leading zero. For 0470111111 the
    // candidates are +32470111111 and +320470111111, and the first is the one that matches a
    // stored +32470111111. A user without a number matches neither.
    const isOwn = [dialled, this.internationalDailInNo + entry].includes(this.user.userMobileNo ?? '');
    if (isOwn) {
      this.analytics.failed(ACTION_EDIT_MOBILENO, SAME_NUMBER);
      throw new Failure(SAME_NUMBER);
    }
    // The formatter gets the entry as it was typed, zero included. When it has no answer, the
    // number built above is used; when it rejects, the failure goes on to explain.
    const number = (await this.phoneNumbers.formatMobileNo(entry, this.countryCode)) ?? dialled;
    // True means that some account has the number already. This has to come before the code
    // request, or a code would go to a number that can't be taken over.
    if (await this.registration.validateUser(number)) throw new Failure(IN_USE);
    return number;
  }

  /** False when the user has left a captcha unsolved. */
  private async generateETAC(number: string): Promise<boolean> {
    try {
      await this.alerts.while(() => this.codes.generateSMSActivationCode(number, this.countryCode));
      return true;
    } catch (error) {
      // Logged and reported before the cases are told apart, so a demand for a captcha is recorded
      // as a failure too.
      this.crashLog.logError('EditMobilenoPage', 'EditMobilenoPage:generateETAC()', error);
      this.analytics.failed(ACTION_EDIT_MOBILENO, failureCode(error));
      if (failureCode(error) !== ApiStatusConstants.CAPTCHA_ENABLED) throw error;
      // The answer of the prompt becomes the result. With true the code page opens, and
      // generateSMSActivationCode isn't called a second time here.
      return this.captchas.solveForCode(number, this.countryCode);
    }
  }

  /**
   * Sorts a failure by its code. TEMPORARY_BLOCKED, for example, leaves the refusal empty and sets
   * the block to common_mobileBlocked; a code in neither table leaves both empty and brings up the
   * general alert.
   */
  private async explain(error: unknown): Promise<void> {
    const code = failureCode(error);
    // The cast isn't checked at run time. Failures made on this page carry no detail, hence the
    // optional access below.
    const check = error instanceof Failure ? (error.detail as PhoneNumberCheck | undefined) : undefined;
    // The three signals are set together on each failure, so that nothing from an earlier one
    // stays beside the new message.
    this.sampleNumber.set(check?.sampleNumber ?? '');
    this.refusal.set(REFUSALS[code] ?? '');
    this.block.set(BLOCKS[code] ?? '');
    if (this.refusal() || this.block()) showField(this.mobileNo);
    else await this.alerts.showAlert('common_titleError', 'common_serverError');
  }
}
