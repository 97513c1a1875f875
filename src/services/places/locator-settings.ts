import * as AppConstants from '@app/core/constants/app-constants';
import { GeneralSettings } from '@app/core/globals/general-settings';

/** The locator's settings that are asked for when it opens, and the member that holds each. */
export const LOCATOR_SETTINGS: Readonly<Record<string, keyof GeneralSettings>> = {
  [AppConstants.COUNTRYSETTINGS_SERVICEPOINTLOCATOR_QVXURL_V2]: 'servicePointLocatorQVXUrlV2',
  [AppConstants.COUNTRYSETTINGS_SERVICEPOINTLOCATOR_QVXURL_V3]: 'servicePointLocatorQVXUrlV3',
  [AppConstants.COUNTRYSETTINGS_QVX_SERVICEPOINTLOCATOR_URL_WALKFLOW]: 'servicePointLocatorQVXUrlWalkFlow',
  [AppConstants.COUNTRYSETTINGS_QVX_SERVICEPOINTLOCATOR_URL_CLICKFLOW]: 'servicePointLocatorQVXUrlClickFlow',
  [AppConstants.COUNTRYSETTINGS_SERVICEPOINTLOCATORTYPE_WALKFLOW]: 'servicePointLocatorSPTypeWalkFlow',
  [AppConstants.COUNTRYSETTINGS_SERVICEPOINTLOCATORTYPE_CLICKFLOW]: 'servicePointLocatorSPTypeClickFlow',
  ...named('', ''),
  ...named('_walkFlow', 'WalkFlow'),
  ...named('_clickFlow', 'ClickFlow'),
};

type Flow = '' | 'WalkFlow' | 'ClickFlow';

function named(ending: string, flow: Flow): Record<string, keyof GeneralSettings> {
  return {
    [`servicepointlocator_labelfreeaccount_capabilities${ending}`]: `servicePointLocatorCapabilityLabelfreeAccount${flow}`,
    [`servicepointlocator_labelfreenonaccount_capabilities${ending}`]: `servicePointLocatorCapabilityLabelfreeNonAccount${flow}`,
    [`servicepointlocator_nonlabelfreeaccount_capabilities${ending}`]: `servicePointLocatorCapabilityNonLabelfreeAccount${flow}`,
    [`servicepointlocator_nonlabelfreenonaccount_capabilities${ending}`]: `servicePointLocatorCapabilityNonLabelfreeNonAccount${flow}`,
  };
}
