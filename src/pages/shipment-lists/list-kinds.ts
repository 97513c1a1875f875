import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { ContextData } from '@app/platform/recorder';

/** How the two lists are called, on the screen and in the statistics. */
export interface ListKind {
  /** In the crash log. */
  module: string;
  placeholder: string;
  noMatch: string;
  context: ContextData;
  state: string;
  searched: string;
  filterOpened: string;
  detailsOpened: string;
}

export const TO_ME: ListKind = {
  module: 'ToMe',
  placeholder: 'shipping_wbNoShipName',
  noMatch: 'shipment_invalidSearchShp_desc',
  context: {
    [AnalyticsConstants.CTX_DATA_MODULE]: AppConstants.ADOBE_MODULE_TO_ME,
    [AnalyticsConstants.CTX_DATA_SUB_MODULE]: AppConstants.ADOBE_SUBMODULE_TO_ME,
  },
  state: AppConstants.ADOBE_MODULE_TO_ME,
  searched: AnalyticsConstants.ACTION_TO_ME_SEARCH_AWB,
  filterOpened: AnalyticsConstants.ACTION_TO_ME_OPEN_SHIPMENT_STATUS,
  detailsOpened: AnalyticsConstants.ACTION_TO_ME_CLICK_VIEW_DETAILS,
};

export const FROM_ME: ListKind = {
  module: 'FromMe',
  placeholder: 'shipping_wbNoRcvName',
  noMatch: 'shipment_invalidSearch_desc',
  context: {
    [AnalyticsConstants.CTX_DATA_MODULE]: AppConstants.ADOBE_MODULE_FROM_ME,
    [AnalyticsConstants.CTX_DATA_SUB_MODULE]: AppConstants.ADOBE_SUBMODULE_FROM_ME,
    [AnalyticsConstants.CTX_DATA_NAVIGATE_FROM]: AnalyticsConstants.CTX_DATA_NAVIGATE_FROM_OPTIONS.NAVIGATIONTABS,
  },
  state: AppConstants.ADOBE_MODULE_FROM_ME,
  searched: AnalyticsConstants.ACTION_FROM_ME_SEARCH_AWB,
  filterOpened: AnalyticsConstants.ACTION_FROM_ME_OPEN_SHIPMENT_STATUS,
  detailsOpened: AnalyticsConstants.ACTION_FROM_ME_CLICK_VIEW_DETAILS,
};
