import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { ConsentUtils, UserConsentResult } from '@app/shared/consent/consent-utils';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';

/** The way into a registration: whatever the country asks of new users comes first. */
@Injectable({ providedIn: 'root' })
export class RegistrationEntry {
  private readonly alerts = inject(AlertUtil);
  private readonly consent = inject(ConsentUtils);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);

  /** Opens nothing when the user refuses, or couldn't be asked and was told so. */
  async open(): Promise<void> {
    const answer = await this.ask();
    if (answer?.legacyConsentEnabled) await this.navigator.forward('/terms-country-specific');
    else if (answer?.consentNotRequired || answer?.isConsentSubmitted) await this.navigator.forward('/registration-personal-info');
  }

  private async ask(): Promise<UserConsentResult | undefined> {
    const { userCountryCd = '', userLanguageCode = '' } = this.globals.currentUser();
    try {
      return await this.consent.validateAndTriggerUserConsent(AppConstants.FEATURE_CODE_REGISTERORLOGIN, userCountryCd, userLanguageCode);
    } catch {
      await this.alerts.showAlert('clickflow_serviceError', 'clickflow_serviceErrorDesc');
      return undefined;
    }
  }
}
