import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { Navigator } from '@app/ui/navigation/navigator';

/** The way into a registration: whatever the country asks of new users comes first. */
@Injectable({ providedIn: 'root' })
export class RegistrationEntry {
  private readonly consent = inject(ConsentUtils);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);

  /** Opens nothing when the user refuses; fails when the user couldn't be asked. */
  async open(): Promise<void> {
    const { userCountryCd = '', userLanguageCode = '' } = this.globals.currentUser();
    const feature = AppConstants.FEATURE_CODE_REGISTERORLOGIN;
    const answer = await this.consent.validateAndTriggerUserConsent(feature, userCountryCd, userLanguageCode);
    if (answer.legacyConsentEnabled) await this.navigator.forward('/terms-country-specific');
    else if (answer.consentNotRequired || answer.isConsentSubmitted) await this.navigator.forward('/registration-personal-info');
  }
}
