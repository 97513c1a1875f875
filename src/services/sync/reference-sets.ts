import { inject } from '@angular/core';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { isWhole } from '@app/core/partial-list';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';
import { ContactUsDao } from '@app/storage/dao/contact-us.dao';
import { CountrySettingsDao } from '@app/storage/dao/country-settings.dao';
import { CountryDao } from '@app/storage/dao/country.dao';
import { CurrencyDao } from '@app/storage/dao/currency.dao';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { LegalsDao } from '@app/storage/dao/legals.dao';
import { PackageDao } from '@app/storage/dao/package.dao';
import { ServicePointDao } from '@app/storage/dao/service-point.dao';
import { SyncConfigDao } from '@app/storage/dao/sync-config.dao';
import { CacheService } from '@app/services/country/cache.service';
import { CommonService } from '@app/services/country/common.service';
import { LabelsService } from '@app/services/country/labels.service';
import { ReferenceOperations } from '@app/services/backend/reference-operations.service';
import { dataSet, publishSyncCompleteEvent } from './data-set';
import { DecimalSettings } from './decimal-settings';

/** What is the same for everybody in a country. */
export function referenceSets() {
  const addressSettings = inject(AddressSettingsDao);
  const cache = inject(CacheService);
  const common = inject(CommonService);
  const contacts = inject(ContactUsDao);
  const countries = inject(CountryDao);
  const countrySettings = inject(CountrySettingsDao);
  const currencies = inject(CurrencyDao);
  const decimalSettings = inject(DecimalSettings);
  const features = inject(FeatureDao);
  const globals = inject(Globals);
  const labels = inject(LabelsService);
  const legals = inject(LegalsDao);
  const packages = inject(PackageDao);
  const references = inject(ReferenceOperations);
  const servicePoints = inject(ServicePointDao);
  const syncConfig = inject(SyncConfigDao);
  const publish = publishSyncCompleteEvent();

  /** What the phone has of another country can't complete a list that came in part. */
  const ofCountry = <Row>(list: readonly Row[], countryCd: string): readonly Row[] =>
    globals.generalSettings().countrySettingsCtryCd === countryCd ? list : [...list];

  return {
    [SyncModules.SYNCCONFIG]: dataSet({
      fetch: () => references.getDataSyncConfig(),
      store: (modules) => syncConfig.saveOrUpdateSyncConfigData(modules),
    }),
    [SyncModules.FEATURES]: dataSet({
      errCode: 'MENU01',
      fetch: ({ countryCd }) => references.getMenus(countryCd),
      store: (list, { countryCd }) => features.saveOrUpdate(ofCountry(list, countryCd)),
      publish: () => publish(SyncModules.FEATURES),
    }),
    [SyncModules.CONTACTUS]: dataSet({
      errCode: 'CUS01',
      fetch: ({ countryCd }) => references.getContacUsOnline(countryCd),
      store: (list) => contacts.replaceAll(list),
      publish: () => publish(SyncModules.CONTACTUS),
    }),
    [SyncModules.LEGALINFO]: dataSet({
      errCode: 'LGL01',
      fetch: () => common.getLegalInfoOnline(),
      store: (list) => legals.saveOrUpdate(list),
      publish: () => publish(SyncModules.LEGALINFO),
    }),
    [SyncModules.COUNTRYSETTING]: dataSet({
      errCode: 'CNTRYSET01',
      fetch: async ({ countryCd }) => {
        const [settings] = await Promise.all([common.getCountrySettingsOnline(countryCd), decimalSettings.getDecimalSettings()]);
        return settings;
      },
      store: (list, { countryCd }) => countrySettings.saveOrUpdate(ofCountry(list, countryCd), countryCd),
      publish: () => publish(SyncModules.COUNTRYSETTING),
    }),
    [SyncModules.COUNTRIES]: dataSet({
      errCode: 'CNTRY01',
      fetch: () => common.getCountriesOnline(),
      store: (list) => countries.saveOrUpdateCountries(list),
      publish: () => cache.initCountryList().catch((error: unknown) => console.error('The countries at hand are the former ones', error)),
    }),
    [SyncModules.SUPPORTEDCOUNTRIES]: dataSet({
      errCode: 'SUPCNTRY01',
      fetch: () => common.getSupportedCountriesOnline(),
      // The next start would take a part for the whole, and sign out who lives in a country that it lacks.
      store: async (list) => isWhole(list) && countrySettings.saveOrUpdateSupportedCountries(list),
      publish: (list) => cache.setSupportedCountries(list),
    }),
    [SyncModules.SUPPORTEDLANGUAGES]: dataSet({
      errCode: 'SUPLAN01',
      fetch: ({ countryCd }) => common.getSupportedLanguagesOnline(countryCd),
      store: (list) => countrySettings.saveOrUpdateSupportedLanguages(list),
      publish: () => publish(SyncModules.SUPPORTEDLANGUAGES),
    }),
    [SyncModules.LOCALIZATION]: dataSet({
      errCode: 'LOCAL01',
      fetch: async () => (await labels.refreshLanguageJsons()) || null,
    }),
    [SyncModules.CURRENCIES]: dataSet({
      errCode: 'CUR01',
      fetch: async ({ lastSyncTime }) => references.getCurrencies(await lastSyncTime()),
      store: (list) => currencies.saveOrUpdateCurrencies(list),
      publish: (list) => cache.setCurrencies(list),
    }),
    [SyncModules.COUNTRYCURRENCIES]: dataSet({
      errCode: 'CUR01',
      fetch: async ({ countryCd, lastSyncTime }) => {
        if (!countryCd) return null;
        const isHeld = await currencies.hasCurrenciesOf(countryCd);
        return references.getCurrenciesByCountry(isHeld ? await lastSyncTime() : '', countryCd);
      },
      store: (groups) => currencies.saveOrUpdateCountryCurrencies(groups),
    }),
    [SyncModules.SERVICEPOINTLIST]: dataSet({
      fetch: async ({ countryCd, lastSyncTime }) => {
        if (!countryCd) return null;
        const isHeld = await servicePoints.hasServicePointsIn(countryCd);
        return references.getCountryServicePointListingOnline(isHeld ? await lastSyncTime() : '', countryCd);
      },
      store: (list) => servicePoints.saveOrUpdateCountryServicePointListing(list),
    }),
    [SyncModules.RATESPACKAGES]: dataSet({
      fetch: ({ countryCd }) => references.getAvailablePackages(countryCd, globals.generalSettings().countryRatesShipmentCategory),
      store: (list, { countryCd }) => packages.saveOrUpdatePackages(list, countryCd),
    }),
    [SyncModules.ADDRESSSETTINGS]: dataSet({
      errCode: 'ADDSET01',
      fetch: () => references.getAddressSettingsOnline(),
      store: (list) => addressSettings.saveOrUpdate(list),
    }),
    [SyncModules.COUNTRYPOSTCODEFORMAT]: dataSet({
      errCode: 'CNTRYFORM01',
      fetch: () => references.getPostCodeFormatCtryOnline(),
      store: (list) => countries.saveOrUpdatePostCodeFormatCtry(list),
    }),
    [SyncModules.TRADINGBLOC]: dataSet({
      errCode: 'TB01',
      fetch: () => references.getTradingBlocOnline(),
      store: (list) => countries.saveOrUpdateTradingBloc(list),
    }),
  };
}
