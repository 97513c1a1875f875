/*
 * Collects the details of a new user and has a code sent to the mobile number before the next page
 * takes over. A submit passes the form check, the country, the consent, the backend's judgement of
 * number and e-mail address, and the sending of the code, in that order; a step that isn't passed
 * ends the run. What is thrown from the consent onwards ends up in explain(), which turns it into
 * a message at a field, an alert or the general error line. The country is read from the shared
 * globals, so the drawer that changes it needs to hand nothing back here.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CacheService } from '@app/services/country/cache.service';
import { OpenRegistration } from '@app/services/account/open-registration';
import { CaptchaPrompt } from '@app/shared/verification/captcha-prompt.service';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { PhoneNumbers } from '@app/services/account/phone-numbers.service';
import { RegistrationCheck, RegistrationService } from '@app/services/account/registration.service';
import { accepted } from '@app/services/backend/status-reply';
import { isDefault, UserLanguageService } from '@app/services/country/user-language.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm, showField } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { askBeforeClosing } from '@app/ui/forms/may-leave';
import { tidyEmail } from '@app/ui/forms/rules';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PasswordRulesComponent } from '@app/ui/parts/password-rules.component';
import { PhoneInputComponent } from '@app/ui/parts/phone-input.component';
import { StepperComponent } from '@app/ui/parts/stepper.component';
import { CrashLog } from '@app/telemetry/crash-log';
import { CountryConsent } from './country-consent';
import { PersonalDetails } from './personal-details';
import { injectRegistrationAnalytics } from './registration-analytics';

/** What the backend has against a number or an e-mail address; anything else is no fault of theirs. */
const OBJECTIONS: Partial<Record<string, { to: 'phoneNo' | 'email'; problem: string }>> = {
  [ApiStatusConstants.DEVREG_MOBILENO_FORMAT]: { to: 'phoneNo', problem: 'register_invalidphone' },
  [ApiStatusConstants.DEVREG_MOBILENO_EXIST]: { to: 'phoneNo', problem: 'updateMobile_alreadyExist' },
  [ApiStatusConstants.DEVREG_EMAIL_EXIST]: { to: 'email', problem: 'updateEmail_alreadyExist' },
  [ApiStatusConstants.DEVREG_EMAIL_EXIST_TEMP]: { to: 'email', problem: 'updateEmail_alreadyExist' },
  [ApiStatusConstants.TEMPORARY_BLOCKED]: { to: 'phoneNo', problem: 'common_mobileBlocked' },
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: { to: 'phoneNo', problem: 'common_maxAttempts' },
};

/** Begins a registration: who it is for, and a code to the mobile number. */
@Component({
  selector: 'app-registration-personal-info',
  imports: [
    FORM_PARTS,
    ButtonBarComponent,
    ButtonComponent,
    ErrorLineComponent,
    IonContent,
    PageHeaderComponent,
    PasswordRulesComponent,
    PhoneInputComponent,
    StepperComponent,
    TranslatePipe,
  ],
  templateUrl: './registration-personal-info.page.html',
})
export class RegistrationPersonalInfoPage {
  private readonly alerts = inject(AlertUtil);
  private readonly cache = inject(CacheService);
  private readonly captchas = inject(CaptchaPrompt);
  private readonly codes = inject(OneTimeCodes);
  private readonly consent = inject(CountryConsent);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly keyboard = inject(OnScreenKeyboard);
  private readonly language = inject(UserLanguageService);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);
  private readonly phoneNumbers = inject(PhoneNumbers);
  private readonly registration = inject(RegistrationService);
  private readonly openRegistration = inject(OpenRegistration);
  private readonly analytics = injectRegistrationAnalytics(AppConstants.ADOBE_SUBMODULE_REGISTRATION_PERSONAL_INFO);
  private readonly check = injectCheckForm();

  protected readonly details = new PersonalDetails();
  /** A number that could exist in the country. */
  protected readonly sampleNumber = signal('');
  protected readonly commonServerError = signal(false);
  /**
   * Held as a field because a template reaches only the members of its class, not the imports.
   */
  protected readonly tidyEmail = tidyEmail;
  protected readonly sending = new Attempt();

  private readonly countryCd = computed(() => this.globals.countryCd());
  /**
   * Has no value while the cache doesn't know the country's code. A submit then opens the country
   * drawer instead of going on.
   */
  protected readonly selectedCountry = computed(() => this.cache.getSupportedCountryByCode(this.countryCd()));
  /**
   * An IntlDlInTelNo of 32 becomes +32; without a country the prefix is empty.
   */
  protected readonly intlDlInTelNo = computed(() => {
    const country = this.selectedCountry();
    return country ? `+${country.IntlDlInTelNo}` : '';
  });

  constructor() {
    // Passed as a function, so that the entries are judged when the question comes up and not now,
    // when the form is still empty.
    askBeforeClosing('registration-personal-info', () => (this.hasEntries() ? ['walkflow_sureLeave', 'register_leaveDesc'] : undefined));
    // A first fetch that fails leaves no more than a console line, so this event is another chance
    // to get the countries.
    injectListen()(AppConstants.EVENT_TRIGGER_ONLINE_EVENTS, () => this.fetchCountries());
    void this.fetchCountries();
    // A constructor can't wait for the promise. The failure has to be caught here, or it would
    // become an unhandled rejection; fetchCountries() catches its own.
    this.fetchLanguages().catch((error: unknown) => this.crashLog.logError('Register', 'Register:fetchLanguages()', error));
  }

  /** The drawer itself moves the app to the country. */
  protected async presentCountrySelector(): Promise<void> {
    // A falsy answer ends it here: the refusal of the number stays, and no change of country is
    // tracked.
    if (!(await this.overlays.drawer('country-drawer', { fromPage: 'RegistrationPersonalInfoPage' }))) return;
    this.details.refusals.phoneNo.set(''); // of the former country
    this.analytics.trackAction(AnalyticsConstants.ACTION_REGISTRATION_CHANGE_COUNTRY);
  }

  /**
   * Doesn't throw for a failed consent, validation or code, as these are explained on the page.
   * The attempt lasts for the whole run, including the drawer and a captcha.
   */
  protected callEmailMobileValidation(): Promise<void> {
    return this.sending.run(async () => {
      this.commonServerError.set(false);
      if (!(await this.check(this.details.fields))) return;
      // Only a form that has passed the check loses the backend's earlier refusals, since the
      // backend is about to judge the entries anew.
      for (const refusal of Object.values(this.details.refusals)) refusal.set('');
      // The run ends with the drawer, even if a country is chosen there; the user submits again.
      if (!this.selectedCountry()) return this.presentCountrySelector();
      try {
        if (await this.consent.isGiven()) await this.register();
      } catch (error) {
        await this.explain(error);
      }
    });
  }

  protected async goBack(): Promise<void> {
    // Not waited for, so a slow keyboard doesn't hold up the way back.
    void this.keyboard.hide();
    // When there is no page to go back to, the dashboard takes its place.
    if (!(await this.navigator.back())) await this.navigator.backTo('/dashboard');
  }

  /** They have served their purpose once the account is opened. */
  private hasEntries(): boolean {
    const details = this.details.model();
    // One filled-in field is enough to ask. Without an open registration the right side is
    // undefined, so a filled-in form counts as entries. Once the registration holds the same
    // address, tidied in the same way, the user may leave unasked.
    return Object.values(details).some(Boolean) && tidyEmail(details.email) !== this.openRegistration.current()?.email;
  }

  /**
   * The backend judges the details before a code is requested, so a refused number gets none.
   * Failures pass through to callEmailMobileValidation().
   */
  private async register(): Promise<void> {
    const mobileNo = await this.alerts.while(async () => {
      const number = await this.internationalNumber();
      // The result of accepted() isn't used: a refused reply can stop the registration here only
      // by being thrown.
      accepted(await this.registration.validateUserData(number, this.details.model().email, this.countryCd()));
      return number;
    });
    // False means that the captcha wasn't solved. The user then stays on the page without an error
    // message.
    if (await this.generateETAC(mobileNo)) await this.calleTACPage(mobileNo);
  }

  /** It never goes back into the field. */
  private async internationalNumber(): Promise<string> {
    const { phoneNo } = this.details.model();
    // The fallback is the whole sum after the question marks, used when formatMobileNo() gives
    // null or undefined. With the prefix +32, 0470123456 becomes +32470123456; only one leading
    // zero is dropped.
    return (await this.phoneNumbers.formatMobileNo(phoneNo, this.countryCd())) ?? this.intlDlInTelNo() + phoneNo.replace(/^0/, '');
  }

  /** Whether a code is on its way. */
  private async generateETAC(mobileNo: string): Promise<boolean> {
    try {
      // The wait covers the request alone, so it is over by the time a captcha has to be shown.
      await this.alerts.while(() => this.codes.generateSMSActivationCode(mobileNo, this.countryCd()));
    } catch (error) {
      // Tracked and logged before the kind of failure is looked at. A demand for a captcha
      // therefore counts as a failure first, and as a success too once it is solved.
      this.triggerAnalytics(AnalyticsConstants.CTX_GENERATE_ETAC_OPTIONS.FAIL, {
        [AnalyticsConstants.CTX_DATA_ERROR_MSG]: failureCode(error),
      });
      this.crashLog.logError('Register', 'Register:generateETAC()', error);
      if (failureCode(error) !== ApiStatusConstants.CAPTCHA_ENABLED) throw error;
      // A solved captcha counts as a code on its way, which is why nothing is requested again
      // afterwards.
      if (!(await this.captchas.solveForCode(mobileNo, this.countryCd()))) return false;
    }
    this.triggerAnalytics(AnalyticsConstants.CTX_GENERATE_ETAC_OPTIONS.SUCCESS);
    return true;
  }

  /** Hands the registration over to the page that takes the code; nothing of it is the user's yet. */
  private async calleTACPage(mobileNo: string): Promise<void> {
    // The typed phoneNo stays behind: the next page gets the international number, the one the
    // code was requested for.
    const { firstName, lastName, email, password } = this.details.model();
    await this.navigator.forward('/registration-verify', { firstName, lastName, email, mobileNo, password });
  }

  private async explain(error: unknown): Promise<void> {
    const code = failureCode(error);
    // Concerns the user as a whole and no field, so it ends here, before the general error and the
    // sample number.
    if (code === ApiStatusConstants.DEVREG_USER_NON_WHITE_LISTED_ERR) return this.alerts.showAlert('registration_notAvailable');
    const objection = OBJECTIONS[code];
    if (objection) this.refuse(objection.to, objection.problem);
    else this.commonServerError.set(true);

    // Looked at whatever the code was. A format objection with a sample first sets
    // register_invalidphone, which showSample() then replaces with the text for samples. An error
    // that is no Failure, or has no detail, gives no sample.
    const { sampleNumber } = ((error instanceof Failure && error.detail) || {}) as Partial<RegistrationCheck>;
    if (sampleNumber) this.showSample(sampleNumber);
  }

  private showSample(number: string): void {
    const saysTerritory = this.globals.generalSettings().appendTerritory === AppConstants.INDICATOR_YES;
    this.sampleNumber.set(number);
    this.refuse('phoneNo', saysTerritory ? 'register_invalidphone_formatTerritory' : 'register_invalidphone_format');
  }

  private refuse(field: 'phoneNo' | 'email', problem: string): void {
    this.details.refusals[field].set(problem);
    showField(this.details.fields[field]);
  }

  private async fetchCountries(): Promise<void> {
    // Swallowed so that the page stays usable; selectedCountry() may then have no value.
    await this.cache.initSupportedCountries().catch(() => console.info('The countries of the app are not known yet'));
  }

  /** The user's language stays when the country has it; else it's the country's own. */
  private async fetchLanguages(): Promise<void> {
    const languages = await this.language.getLanguages();
    const { userLanguageCode } = this.globals.currentUser();
    const ownLanguage = languages.find(isDefault);
    // If the country has nl as its default and fr, a user with fr keeps it and a user with en gets
    // nl. Without a default language nothing changes.
    if (ownLanguage && !languages.some(({ code }) => code === userLanguageCode)) await this.language.setLanguage(ownLanguage.code);
  }

  private triggerAnalytics(outcome: string, context = {}): void {
    this.analytics.trackAction(AnalyticsConstants.ACTION_REGISTRATION_SEND_ETAC, {
      [AnalyticsConstants.CTX_GENERATE_ETAC_STATUS]: outcome,
      ...context,
    });
  }
}
