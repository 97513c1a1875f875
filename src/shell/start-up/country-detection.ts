import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { isWhole } from '@app/core/partial-list';
import { DeviceInfo } from '@app/platform/device-info';
import { Geocoder } from '@app/platform/geocoder';
import { CacheService } from '@app/services/country/cache.service';
import { LocationAccessService } from '@app/shared/permissions/location-access.service';

/** Where nothing else is known. */
const DEFAULT_COUNTRY = 'DE';

/** Finds out in which country somebody uses the app who hasn't said so. */
@Injectable({ providedIn: 'root' })
export class CountryDetection {
  private readonly cache = inject(CacheService);
  private readonly device = inject(DeviceInfo);
  private readonly geocoder = inject(Geocoder);
  private readonly globals = inject(Globals);
  private readonly locationAccess = inject(LocationAccessService);
  private found?: Promise<string | undefined>;

  /** The country of the SIM card, else of the place where the device is; nothing when neither is known. Nobody is asked for that twice. */
  deviceCountry(): Promise<string | undefined> {
    this.found ??= this.findCountry().catch((error: unknown) => {
      console.error('The country of the device is unknown', error);
      this.found = undefined;
      return undefined;
    });
    return this.found;
  }

  /** Makes it the user's, or the first that the app serves. Fails when nobody can tell which countries those are. */
  async readSIMInfo(): Promise<string> {
    await this.cache.initSupportedCountries();
    const userCountryCd = this.supported(await this.deviceCountry());
    this.globals.setUser({ userCountryCd, unfinishedMove: undefined });
    return userCountryCd;
  }

  async simCountry(): Promise<string | undefined> {
    return (await this.device.simCountry().catch(() => undefined))?.toUpperCase();
  }

  private async findCountry(): Promise<string | undefined> {
    const simCountry = await this.simCountry();
    if (simCountry) return simCountry;
    if (!(await this.locationAccess.checkShowLocationAccessPopover('SPLASH'))) return undefined;
    const here = await this.locationAccess.getCurrentLocation('SPLASH');
    const places = here && (await this.geocoder.placesAt(here).catch(() => undefined));
    return places?.[0]?.countryCode.toUpperCase();
  }

  /** While nobody knows all countries that are served, any is. */
  private supported(countryCd?: string): string {
    const countries = this.cache.supportedCountries();
    if (countryCd && (!countries.length || !isWhole(countries) || this.cache.getSupportedCountryByCode(countryCd))) return countryCd;
    return countries[0]?.CtryCd ?? DEFAULT_COUNTRY;
  }
}
