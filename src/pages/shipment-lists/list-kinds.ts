import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as AppConstants from '@app/core/constants/app-constants';
import { FROMMESHIPMENTS, TOMESHIPMENTS } from '@app/core/constants/sync-module-names';
import { ContextData } from '@app/platform/recorder';
import { PersonalSet } from '@app/services/sync/data-sets';

export const INVALID_AWB = 'Invalid AWB';
const INVALID_REFERENCE = 'Invalid Shipment Ref. No';

/** The error that a search is recorded with; none when it found something. */
export type SearchOutcome = string | undefined;

/** Where the two lists come from, and how they are called on the screen and in the statistics. */
export interface ListKind {
  set: PersonalSet;
  /** In the crash log. */
  module: string;
  placeholder: string;
  noMatch: string;
  context: ContextData;
  state: string;
  searched: string;
  /** What is recorded of a search, by the kinds of shipments that it found. */
  outcomes: (found: { tracked: boolean; created: boolean }) => SearchOutcome[];
  filterOpened: string;
  detailsOpened: string;
}

export const TO_ME: ListKind = {
  set: TOMESHIPMENTS,
  module: 'ToMe',
  placeholder: 'shipping_wbNoShipName',
  noMatch: 'shipment_invalidSearchShp_desc',
  context: {
    [AnalyticsConstants.CTX_DATA_MODULE]: AppConstants.ADOBE_MODULE_TO_ME,
    [AnalyticsConstants.CTX_DATA_SUB_MODULE]: AppConstants.ADOBE_SUBMODULE_TO_ME,
  },
  state: AppConstants.ADOBE_MODULE_TO_ME,
  searched: AnalyticsConstants.ACTION_TO_ME_SEARCH_AWB,
  outcomes: ({ tracked }) => [tracked ? undefined : INVALID_AWB],
  filterOpened: AnalyticsConstants.ACTION_TO_ME_OPEN_SHIPMENT_STATUS,
  detailsOpened: AnalyticsConstants.ACTION_TO_ME_CLICK_VIEW_DETAILS,
};

export const FROM_ME: ListKind = {
  set: FROMMESHIPMENTS,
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
  outcomes: ({ tracked, created }) => {
    if (tracked) return created ? [undefined, undefined] : [undefined];
    return [INVALID_AWB, created ? undefined : INVALID_REFERENCE];
  },
  filterOpened: AnalyticsConstants.ACTION_FROM_ME_OPEN_SHIPMENT_STATUS,
  detailsOpened: AnalyticsConstants.ACTION_FROM_ME_CLICK_VIEW_DETAILS,
};
