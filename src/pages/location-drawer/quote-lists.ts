/*
 * Loads the currencies of a country and the package types of an origin in the background. Failed
 * loads are logged here and don't reach the caller. The last origin is kept as a promise, because
 * the first one may have to come from a request, and each call compares its own origin with the
 * one before.
 */
import { inject, Injectable } from '@angular/core';
import { PAGE_RATESANDTRANSIT } from '@app/core/constants/page-markers';
import { RATESPACKAGES } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { CacheService } from '@app/services/country/cache.service';
import { RatesService } from '@app/services/shipping/rates.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { CrashLog } from '@app/telemetry/crash-log';

/** Fetches, while a place is being entered, the package types and currencies that the quote needs next. Nobody waits for them. */
@Injectable()
export class QuoteLists {
  private readonly cache = inject(CacheService);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly rates = inject(RatesService);
  private readonly sync = inject(DataSyncService);

  /** The country whose package types the phone has. */
  private currentFromCountryCode = this.lastOrigin();

  setCurrencies(countryCd: string): void {
    this.cache.initCurrencyListByCountryCode(countryCd).catch((error: unknown) => console.error('The currencies were not loaded', error));
  }

  async setPackageList(originCd: string | undefined): Promise<void> {
    if (!originCd) return;
    const before = this.currentFromCountryCode;
    // Replaced before anything is awaited, so a second call for the same country made right
    // afterwards already finds it and doesn't sync again.
    this.currentFromCountryCode = Promise.resolve(originCd);
    this.globals.tempData.originCountryForPackages.set(originCd);
    if (originCd === (await before)) return;
    await this.sync.adhocSync(RATESPACKAGES, originCd).catch((error: unknown) => console.error('The package types were not loaded', error));
  }

  private async lastOrigin(): Promise<string> {
    // Still runs during construction, before setPackageList can write the new origin into this
    // signal.
    const synced = this.globals.tempData.originCountryForPackages();
    if (synced) return synced;
    const home = await this.rates
      .getDefaultUserLocation()
      .catch((error: unknown) => void this.crashLog.logError(PAGE_RATESANDTRANSIT, 'RatesAndTransit:initValues()', error));
    // The default location counts only if it has a city. Otherwise, and after a failed request,
    // the user's own country does.
    return home?.ctyNm ? home.ctryCd : this.globals.countryCd();
  }
}
