/*
 * Finishes a registration with what the details page has handed over. Entering the page picks up
 * the details and the pending consent; the code entry then has the code verified and goes on to
 * create the account. A creation without a usable answer is followed by a lookup, as the account
 * may exist all the same. The user is then kept as a pending registration, and the completion page
 * follows.
 */
import { Component, inject, signal } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { ConsentData } from '@app/core/records/consent-data';
import { UserRecord } from '@app/core/records/user-record';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { CodeEntry, isNumber } from '@app/shared/verification/code-entry';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { OpenRegistration } from '@app/services/account/open-registration';
import { NewUser, RegistrationService } from '@app/services/account/registration.service';
import { SignedInUser } from '@app/shared/sign-in/signed-in-user';
import { Navigator } from '@app/ui/navigation/navigator';
import { Inputs } from '@app/ui/navigation/screens';
import { CodeEntryComponent } from '@app/ui/parts/code-entry.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { StepperComponent } from '@app/ui/parts/stepper.component';
import { CrashLog } from '@app/telemetry/crash-log';
import { injectRegistrationAnalytics } from './registration-analytics';

/** The account can't be opened now, whatever the code. */
const TOO_MANY_ACCOUNTS = 'too_many_accounts';

/** Takes the code that was sent to the mobile number, and opens the account. */
@Component({
  selector: 'app-registration-verify',
  imports: [CodeEntryComponent, IonContent, PageHeaderComponent, StepperComponent, TranslatePipe],
  template: `
    <app-page-header [label]="'registration_signup' | translate" [heading]="'registration_verifyYou' | translate" back />
    <ion-content class="form">
      <app-stepper [steps]="['registration_stepDetails' | translate, 'registration_stepCode' | translate]" [now]="1" />
      <app-code-entry prompt="registeretac_verify6digit" [entry]="entry" />
    </ion-content>
  `,
})
export class RegistrationVerifyPage implements ViewWillEnter {
  private readonly codes = inject(OneTimeCodes);
  private readonly consent = inject(ConsentUtils);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly registration = inject(OpenRegistration);
  private readonly registrations = inject(RegistrationService);
  private readonly signedInUser = inject(SignedInUser);
  private readonly analytics = injectRegistrationAnalytics(AppConstants.ADOBE_SUBMODULE_REGISTRATION_VERIFY);

  private readonly details = signal<Inputs<'registration-verify'> | undefined>(undefined);
  /** The proof of the number signs out who was in before, and their consent goes with them. */
  private agreement: ConsentData | null = null;

  /**
   * The functions read the details when they are called, because the details arrive in
   * ionViewWillEnter(), after this field has been built.
   */
  protected readonly entry = new CodeEntry({
    receiver: () => this.details()?.mobileNo ?? '',
    verify: (code) => this.codes.verifySMSActivationCode(this.details()?.mobileNo ?? '', code, this.globals.countryCd()),
    // A failure thrown in here comes back to the entry, where the refusals below give
    // TOO_MANY_ACCOUNTS its own label.
    goOn: () => this.openAccount(),
    refusals: { [TOO_MANY_ACCOUNTS]: 'common_maxLimit' },
    accepts: isNumber,
    onResend: () => this.analytics.trackAction(AnalyticsConstants.ACTION_REGISTRATION_RESEND_ETAC),
  });

  ionViewWillEnter(): void {
    // Has to be read before a code is verified; afterwards the consent is gone from where it was
    // pending.
    this.agreement = this.consent.getPendingConsentAgreementData();
    // Entering the page again may bring no new hand-over, and the details from before are kept
    // then.
    this.details.update((before) => this.navigator.takeHandOver('registration-verify') ?? before);
    // Without details there is neither a number to verify nor a user to create, so the
    // registration starts over.
    if (!this.details()) void this.navigator.root('/registration-personal-info');
  }

  private async openAccount(): Promise<void> {
    const details = this.details();
    if (!details) return;
    const { userCountryCd: countryCd = '', userLanguageCode: languageCd = '' } = this.globals.currentUser();
    // If this throws, nothing is kept and the page stays where it is.
    const user = await this.createUser({ ...details, countryCd, languageCd });
    // The account is the user's from now on, though the e-mail address still has to be confirmed
    await this.signedInUser.keepRegistration(user, details.password, 'pending', this.agreement);
    await this.navigator.forward('/registration-complete');
  }

  private async createUser(newUser: NewUser): Promise<UserRecord> {
    try {
      const user = await this.registrations.createUser(newUser, this.agreement);
      // An answer without a country doesn't count as a user and leads to the lookup below, just as
      // a failure does.
      if (user?.countryCd) return user;
    } catch (error) {
      // Any failure but the limit ends with this log entry, since the account may have been opened
      // before the answer was lost.
      this.crashLog.logError('RegistrationPasswordPage', 'RegistrationPasswordPage:registerUser()', error);
      if (failureCode(error) === ApiStatusConstants.MAX_ATTEMPTS_REACHED) {
        // Only an open registration for the same address is marked. One for another address, or
        // none at all, is left as it is.
        if (this.registration.current()?.email === newUser.email) this.registration.change({ state: 'limit' });
        throw new Failure(TOO_MANY_ACCOUNTS, error);
      }
    }
    // A lookup that fails counts as nothing found, so both cases end in the same server error.
    const opened = await this.registrations.findOpened(newUser).catch(() => undefined);
    if (opened?.countryCd) return opened;
    throw new Failure(ApiStatusConstants.SERVER_ERROR); // nothing is wrong with the code
  }
}
