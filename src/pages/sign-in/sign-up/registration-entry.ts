import { inject, Injectable } from '@angular/core';
import { FEATURE_CODE_REGISTERORLOGIN } from '@app/core/constants/app-constants';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { Navigator } from '@app/ui/navigation/navigator';

/** The way into a registration: whatever the country asks of new users comes first. */
@Injectable({ providedIn: 'root' })
export class RegistrationEntry {
  private readonly consent = inject(ConsentUtils);
  private readonly navigator = inject(Navigator);

  /** Opens nothing without the consent. */
  async open(): Promise<void> {
    if (this.consent.isLeftToTerms()) await this.navigator.forward('/terms-country-specific');
    else if (await this.consent.validateAndTriggerUserConsent(FEATURE_CODE_REGISTERORLOGIN))
      await this.navigator.forward('/registration-personal-info');
  }
}
