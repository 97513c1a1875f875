import { inject, Injectable } from '@angular/core';
import { Failure } from '../core/failure';
import { Globals } from '../core/globals/globals';
import { ConsentUtils } from './consent-utils';
import { RegistrationService } from './registration.service';

/** The e-mail that confirms the address of a new account. */
@Injectable({ providedIn: 'root' })
export class VerificationEmail {
  private readonly consent = inject(ConsentUtils);
  private readonly globals = inject(Globals);
  private readonly registration = inject(RegistrationService);

  /** The e-mail comes with the account, so all that was typed goes out again. */
  async resend(): Promise<void> {
    const user = this.globals.currentUser();
    const password = await this.globals.getUserPassword();
    if (!password || !user.userEmail) throw new Failure('incomplete');
    const account = {
      countryCd: user.userCountryCd ?? '',
      languageCd: user.userLanguageCode ?? '',
      email: user.userEmail,
      mobileNo: user.userMobileNo ?? '',
      firstName: user.userFirstName ?? '',
      lastName: user.userLastName ?? '',
      password,
    };
    await this.registration.createUser(account, this.consent.getPendingConsentAgreementData());
  }
}
