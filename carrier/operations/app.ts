import { newestRelease } from '../state/releases.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

const appVersion = ({ data }: OperationRequest<{ currentVersion: string }>, state: State) => {
  const newest = newestRelease(state);
  return [data.currentVersion === newest.version ? { ...newest, updateType: 'N' } : newest];
};

/** What the app keeps fresh: when it starts, every few minutes, and when it comes back. The order is that of the work. */
const SYNCED: readonly (readonly [module: string, startup: 'Y' | 'N', periodic: 'Y' | 'N', individual: 'Y' | 'N'])[] = [
  ['COUNTRYSETTING', 'Y', 'Y', 'N'],
  ['FEATURES', 'Y', 'Y', 'N'],
  ['SHIPMENTS', 'Y', 'Y', 'N'],
  ['SHIPMENT_SCHEDULEPICKUP', 'Y', 'Y', 'N'],
  ['NOTIFICATIONS', 'Y', 'Y', 'N'],
  ['SHIPMENT_NOTIFICATIONS', 'Y', 'Y', 'N'],
  ['INVORA_NOTIFICATIONS', 'Y', 'Y', 'N'],
  ['USERSETTING', 'Y', 'N', 'N'],
  ['USERADDRESS', 'Y', 'N', 'N'],
  ['EXPRESSACCOUNT', 'Y', 'N', 'N'],
  ['COMMPREFERENCE', 'Y', 'N', 'N'],
  ['INVORA_COMMPREFERENCE', 'Y', 'N', 'N'],
  ['SUPPORTEDCOUNTRIES', 'N', 'N', 'Y'],
  ['SUPPORTEDLANGUAGES', 'N', 'N', 'Y'],
  ['COUNTRIES', 'N', 'N', 'Y'],
  ['CONTACTUS', 'N', 'N', 'Y'],
  ['LEGALINFO', 'N', 'N', 'Y'],
  ['CURRENCIES', 'N', 'N', 'Y'],
  ['COUNTRYCURRENCIES', 'N', 'N', 'Y'],
  ['ADDRESSSETTINGS', 'N', 'N', 'Y'],
  ['COUNTRY_POSTCODEFORMAT', 'N', 'N', 'Y'],
  ['TRADINGBLOC', 'N', 'N', 'Y'],
  ['SERVICEPOINTLIST', 'N', 'N', 'Y'],
  ['RATESPACKAGES', 'Y', 'N', 'N'],
  ['LOCALIZATION', 'Y', 'N', 'N'],
];

const dataSyncConfig = () =>
  SYNCED.map(([module, isStartup, isPeriodic, isIndividualPeroidic]) => ({
    _id: module.toLowerCase(),
    module,
    isStartup,
    isPeriodic,
    isIndividualPeroidic,
  }));

export const appOperations: Operations = {
  'common/appVersionDetails': appVersion,
  'common/dataSyncConfig': dataSyncConfig,
};
