import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { CacheService } from '@app/services/country/cache.service';
import { CountryChangeService } from '@app/services/country/country-change.service';
import { SecurityService } from '@app/services/session/security.service';
import { FirstDashboard } from '../outside/first-dashboard';
import { SignOut } from '../sign-out';
import { CountryDetection } from '../start-up/country-detection';

/** Moves whoever lives where the app isn't offered any more: to the country where the device is, else to the first that is served. */
@Injectable({ providedIn: 'root' })
export class CountryWatch {
  private readonly cache = inject(CacheService);
  private readonly countryChange = inject(CountryChangeService);
  private readonly dashboard = inject(FirstDashboard);
  private readonly detection = inject(CountryDetection);
  private readonly globals = inject(Globals);
  private readonly latest = new Latest();
  private readonly security = inject(SecurityService);
  private readonly signOut = inject(SignOut);

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_CHECK_COUNTRY_UNSUPPORTED, () => void this.checkUserCountryUnsupported());
  }

  /** An account belongs to its country, so its user is signed out first. Who has no country gets one from the start. */
  private async checkUserCountryUnsupported(): Promise<void> {
    const call = this.latest.next();
    await this.dashboard.loaded();
    const isServed = () => !!this.cache.getSupportedCountryByCode(this.globals.countryCd());
    if (call.aborted || isServed()) return;
    const deviceCountry = await this.detection.deviceCountry().catch(() => undefined);
    if (call.aborted || isServed()) return; // the user may have moved, while the system asked for the position
    const [first] = this.cache.supportedCountries();
    const { CtryCd } = this.cache.getSupportedCountryByCode(deviceCountry) ?? first;
    if (this.security.userAlreadyLogin()) await this.signOut.forceLogout();
    if (!this.security.userAlreadyLogin()) await this.countryChange.changeCountry(CtryCd);
  }
}
