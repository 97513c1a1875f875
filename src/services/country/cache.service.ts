import { computed, inject, Injectable, signal } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Latest } from '@app/core/latest';
import { isWhole } from '@app/core/partial-list';
import { Country } from '@app/core/records/country';
import { CountryCurrencyGroup, Currency } from '@app/core/records/currency';
import * as DateUtil from '@app/core/utils/date-util';
import { latinDigits } from '@app/core/utils/string-util';
import { CountryDao } from '@app/storage/dao/country.dao';
import { getDateFormatData } from './app-files';
import { CommonService } from './common.service';

/** The lists that screens look things up in without waiting: countries, currencies, date formats. An empty list isn't loaded yet. */
@Injectable({ providedIn: 'root' })
export class CacheService {
  private readonly common = inject(CommonService);
  private readonly countries = inject(CountryDao);
  private readonly events = inject(Events);

  private readonly allCountries = signal<readonly Country[]>([]);
  private readonly servedCountries = signal<readonly Country[]>([]);
  private readonly currencies = signal<readonly Currency[]>([]);
  private readonly countryCurrencies = signal<readonly CountryCurrencyGroup[]>([]);
  private readonly latestCurrencies = new Latest();

  /** Every country that parcels go to. */
  readonly countryList = this.allCountries.asReadonly();
  /** The countries in which the app is offered. */
  readonly supportedCountries = this.servedCountries.asReadonly();
  readonly getCurrencyList = this.currencies.asReadonly();

  /** The currencies in which that country lets people declare a value. */
  private readonly declaredCurrencies = computed(
    () => this.countryCurrencies().find(({ type }) => type === 'declared.available')?.currencies ?? [],
  );

  /** Loads what it can; a list that can't be had stays as it is. */
  async initCacheService(): Promise<void> {
    const lists = [this.initSupportedCountries(), this.initCountryList(), this.initCurrencyList(), this.initDateFormatList()];
    for (const outcome of await Promise.allSettled(lists))
      if (outcome.status === 'rejected') console.error('CacheService: a list was not loaded', outcome.reason);
  }

  async getSupportedCountries(): Promise<readonly Country[]> {
    await this.initSupportedCountries();
    return this.supportedCountries();
  }

  /**
   * Also asks the shell to check that the user's country is among them. A list that came in part says nothing about that, and serves only
   * who has no other.
   */
  setSupportedCountries(countries: readonly Country[]): void {
    if (!isWhole(countries) && this.servedCountries().length) return;
    this.servedCountries.set(countries);
    if (countries.length && isWhole(countries)) this.events.publish(AppConstants.EVENT_CHECK_COUNTRY_UNSUPPORTED);
  }

  /** For a new user, whose phone has kept none yet. */
  async fetchSupportedCountries(): Promise<void> {
    this.setSupportedCountries((await this.common.getSupportedCountriesOnline()) ?? []);
  }

  async initSupportedCountries(): Promise<void> {
    if (this.supportedCountries().length) return;
    this.setSupportedCountries(
      await keptOr(
        () => this.common.getSupportedCountriesOffline(),
        () => this.common.getSupportedCountriesOnline(),
      ),
    );
  }

  async initCountryList(): Promise<void> {
    this.allCountries.set(await this.countries.getCountryList());
  }

  /** Loads the currencies of a country: the first time from the phone, later from the backend. An overtaken answer is dropped. */
  async initCurrencyListByCountryCode(countryCd: string): Promise<void> {
    const call = this.latestCurrencies.next();
    const groups = await keptOr(
      async () => (this.countryCurrencies().length ? [] : this.common.getCurrenciesByCountryOffline(countryCd)),
      () => this.common.getCurrenciesByCountryOnline(countryCd),
    );
    if (!call.aborted) this.countryCurrencies.set(groups);
  }

  /** The currency groups of one country, whichever was asked for before. */
  getCurrencyGroups(countryCd: string): Promise<CountryCurrencyGroup[]> {
    return keptOr(
      () => this.common.getCurrenciesByCountryOffline(countryCd),
      () => this.common.getCurrenciesByCountryOnline(countryCd),
    );
  }

  getCountryByCode(code?: string): Country | undefined {
    return withCode(this.countryList(), code);
  }

  getSupportedCountryByCode(code?: string): Country | undefined {
    return withCode(this.supportedCountries(), code);
  }

  getCountryNameByCode(code?: string): string | undefined {
    const country = this.getCountryByCode(code);
    return country && nameOf(country);
  }

  /** The backend's own name of the country, for partners. */
  getCountryNameByCodeMedallia(code?: string): string | undefined {
    return this.getCountryByCode(code)?.CtryNm;
  }

  /** The same, for the requests that create shipments and pickups. */
  getCountryByPELMOName(code: string | undefined, fallback: string): string {
    return this.getCountryByCode(code)?.CtryNm ?? fallback;
  }

  /** The name to show; the fallback where the country has none of its own. */
  getCountryByCMSName(code: string | undefined, fallback: string): string {
    return this.getCountryByCode(code)?.cmsName || fallback;
  }

  getIntlDialNoByCtryCd(code?: string): string | undefined {
    return this.getCountryByCode(code)?.IntlDlInTelNo;
  }

  /** The countries with exactly this name, in any letter case. */
  verifyCountryByName(name: string): Country[] {
    return this.countryList().filter((country) => same(nameOf(country), name));
  }

  getUOMByCtryNm(name: string): string | undefined {
    return this.verifyCountryByName(name)[0]?.WgtUom;
  }

  /** The countries that somebody who types this may mean. */
  getCountryByName(text: string): Country[] {
    return this.countryList().filter(({ cmsName, CtryCd, CtryNm }) => (cmsName ? [cmsName, CtryCd, CtryNm] : [CtryNm]).some(holding(text)));
  }

  /** A currency as the country that was asked for last has it; where that doesn't know it, as the list of all currencies does. */
  getCurrencyByCd(code: string): CountryCurrencyGroup['currencies'][number] | undefined {
    const known = this.currencies().find(({ ISOCur }) => same(ISOCur, code));
    return (
      this.declaredCurrencies().find(({ value }) => same(value, code)) ??
      (known && { label: known.ISOCurNm ?? known.ISOCur, value: known.ISOCur, decimal: known.DecPlc })
    );
  }

  // What country pickers show: found by name, code or dialling code, by name

  getCountryListByFilter(text = ''): Country[] {
    return sorted(this.countryList().filter((country) => isNamed(country, text) || isDialled(country, text)));
  }

  getSupportedCountryListByFilter(text = ''): Country[] {
    return sorted(this.supportedCountries().filter((country) => isNamed(country, text) || isDialled(country, text)));
  }

  /** Without dialling codes. */
  getSupportedCountryListByFilterTC(text = ''): Country[] {
    return sorted(this.supportedCountries().filter((country) => isNamed(country, text)));
  }

  setCurrencies(currencies: readonly Currency[]): void {
    this.currencies.set(currencies);
  }

  private async initCurrencyList(): Promise<void> {
    if (this.currencies().length) return;
    this.setCurrencies(
      await keptOr(
        () => this.common.getCurrenciesOffline(),
        () => this.common.getCurrenciesOnline(),
      ),
    );
  }

  private async initDateFormatList(): Promise<void> {
    DateUtil.init(await getDateFormatData());
  }
}

/** What the phone has kept; when that is nothing, what the backend says. */
async function keptOr<T>(kept: () => Promise<T[]>, online: () => Promise<T[] | null>): Promise<T[]> {
  const list = await kept().catch((error: unknown) => {
    console.error('CacheService: the kept list was not read', error);
    return [];
  });
  return list.length ? list : ((await online()) ?? []);
}

function withCode(countries: readonly Country[], code = ''): Country | undefined {
  return countries.find(({ CtryCd }) => same(CtryCd, code));
}

function nameOf({ cmsName, CtryNm }: Country): string {
  return cmsName || CtryNm;
}

function isNamed({ CtryNm, cmsName, CtryCd }: Country, text: string): boolean {
  return [CtryNm, cmsName, CtryCd].some(holding(text));
}

function isDialled({ IntlDlInTelNo }: Country, text: string): boolean {
  return !!IntlDlInTelNo?.includes(latinDigits(text));
}

function same(one: string, other: string): boolean {
  return one.toUpperCase() === other.toUpperCase();
}

function holding(text: string): (name?: string) => boolean {
  return (name) => !!name?.toUpperCase().includes(text.toUpperCase());
}

function sorted(countries: Country[]): Country[] {
  return countries.sort((a, b) => (a.CtryNm < b.CtryNm ? -1 : Number(a.CtryNm > b.CtryNm)));
}
