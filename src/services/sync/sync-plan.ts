import * as SyncModules from '@app/core/constants/sync-module-names';
import { SetName } from './data-sets';

// The first page can't do without the features and the countries, so these come first.

/** What a guest's first page waits for. */
export const TERMS_AND_CONDITION_SYNC: readonly SetName[] = [
  SyncModules.FEATURES,
  SyncModules.COUNTRIES,
  SyncModules.COUNTRYSETTING,
  SyncModules.SUPPORTEDLANGUAGES,
  SyncModules.SYNCCONFIG,
  SyncModules.CONTACTUS,
  SyncModules.LEGALINFO,
  SyncModules.CURRENCIES,
  SyncModules.RATESPACKAGES,
  SyncModules.SUPPORTEDCOUNTRIES,
  SyncModules.ADDRESSSETTINGS,
  SyncModules.COUNTRYPOSTCODEFORMAT,
  SyncModules.TRADINGBLOC,
  SyncModules.COUNTRYCURRENCIES,
  SyncModules.SERVICEPOINTLIST,
];

/** What the first page of somebody who has just signed in waits for. */
export const LOGIN_SYNC: readonly SetName[] = [
  SyncModules.FEATURES,
  SyncModules.COUNTRIES,
  SyncModules.COUNTRYSETTING,
  SyncModules.SUPPORTEDLANGUAGES,
  SyncModules.SUPPORTEDCOUNTRIES,
  SyncModules.RATESPACKAGES,
  SyncModules.TOMESHIPMENTS,
  SyncModules.SHIPMENT_NOTIFICATIONS,
  SyncModules.INVORA_NOTIFICATIONS,
  SyncModules.NOTIFICATIONS,
  SyncModules.SERVICEPOINTLIST,
];

export const COUNTRY_CHANGE_SYNC: readonly SetName[] = [
  SyncModules.FEATURES,
  SyncModules.COUNTRIES,
  SyncModules.SYNCCONFIG,
  SyncModules.COUNTRYSETTING,
  SyncModules.CONTACTUS,
  SyncModules.LEGALINFO,
  SyncModules.RATESPACKAGES,
  SyncModules.SERVICEPOINTLIST,
  SyncModules.SUPPORTEDCOUNTRIES,
];

export const LANGUAGE_CHANGE_SYNC: readonly SetName[] = [SyncModules.RATESPACKAGES, SyncModules.COUNTRIES, SyncModules.SUPPORTEDCOUNTRIES];

export const PARTS_OF_SHIPMENTS: readonly SetName[] = [SyncModules.TOMESHIPMENTS, SyncModules.FROMMESHIPMENTS];
const PREFERENCES: readonly SetName[] = [SyncModules.COMMPREFERENCE, SyncModules.INVORA_COMMPREFERENCE];

/** What a flow leaves out, whoever names it. */
export const LEFT_OUT = {
  /** The configuration comes last, always. */
  startUpSync: [SyncModules.SYNCCONFIG, ...PARTS_OF_SHIPMENTS],
  individualSync: [SyncModules.RATESPACKAGES, SyncModules.LOCALIZATION, ...PREFERENCES, ...PARTS_OF_SHIPMENTS],
  periodicSync: [
    SyncModules.SUPPORTEDLANGUAGES,
    SyncModules.SUPPORTEDCOUNTRIES,
    SyncModules.RATESPACKAGES,
    SyncModules.LOCALIZATION,
    ...PARTS_OF_SHIPMENTS,
  ],
  adhocSync: [SyncModules.SYNCCONFIG, SyncModules.LOCALIZATION, ...PREFERENCES],
} satisfies Record<string, SetName[]>;

/** A flow that does what the backend's configuration, or a caller, names. */
export type Flow = keyof typeof LEFT_OUT;
