import * as SyncModules from '@app/core/constants/sync-module-names';
import { SetName } from './data-sets';

/** What the first page waits for. */
export const FIRST_PAGE: readonly SetName[] = [SyncModules.FEATURES, SyncModules.COUNTRIES, SyncModules.COUNTRYSETTING];

/** The same for somebody who is signed in. */
export const USERS_FIRST_PAGE: readonly SetName[] = [...FIRST_PAGE, SyncModules.TOMESHIPMENTS];

/** What a new phone needs beside that, first what is soon asked for. */
export const TERMS_AND_CONDITION_SYNC: readonly SetName[] = [
  SyncModules.RATESPACKAGES,
  SyncModules.SUPPORTEDLANGUAGES,
  SyncModules.COUNTRYPOSTCODEFORMAT,
  SyncModules.ADDRESSSETTINGS,
  SyncModules.COUNTRYCURRENCIES,
  SyncModules.CURRENCIES,
  SyncModules.LEGALINFO,
  SyncModules.CONTACTUS,
  SyncModules.SERVICEPOINTLIST,
  SyncModules.SUPPORTEDCOUNTRIES,
  SyncModules.TRADINGBLOC,
  SyncModules.SYNCCONFIG,
];

/** What a sign-in needs beside that: the user may live in another country than the guest before. */
export const LOGIN_SYNC: readonly SetName[] = [
  SyncModules.RATESPACKAGES,
  SyncModules.SUPPORTEDLANGUAGES,
  SyncModules.SHIPMENT_NOTIFICATIONS,
  SyncModules.INVORA_NOTIFICATIONS,
  SyncModules.NOTIFICATIONS,
  SyncModules.COUNTRYCURRENCIES,
  SyncModules.LEGALINFO,
  SyncModules.CONTACTUS,
  SyncModules.SERVICEPOINTLIST,
  SyncModules.SUPPORTEDCOUNTRIES,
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
