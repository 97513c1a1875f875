import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { CountryChangeService } from '@app/services/country/country-change.service';
import { Navigator } from '@app/ui/navigation/navigator';

/** The consent that a country wants before somebody registers there: whoever changes the country on the way hasn't given it yet. */
@Injectable({ providedIn: 'root' })
export class CountryConsent {
  private readonly consent = inject(ConsentUtils);
  private readonly countryChange = inject(CountryChangeService);
  private readonly navigator = inject(Navigator);

  /** Asks for it where it is missing; false when it is refused, or when the country has terms of its own to read first. */
  async isGiven(): Promise<boolean> {
    await this.countryChange.whenMoved(); // or it's still the former country that is asked whether it wants one
    if (this.consent.getPendingConsentAgreementData()) return true;
    if (!this.consent.isLeftToTerms()) return this.consent.validateAndTriggerUserConsent(AppConstants.FEATURE_CODE_REGISTERORLOGIN);
    if (this.navigator.handOver('registration-personal-info')?.data.fromPage === AppConstants.KOREA_TERMS) return true;
    await this.navigator.forward('/terms-country-specific');
    return false;
  }
}
