import { SYNC_HOMENEWPAGE } from '@app/core/constants/page-markers';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';

/** What the side menu hands the pages that it opens. */
export interface FromSideMenu {
  isFromSideMenu?: boolean;
  phoneNumberFromMenuDisplay?: string;
}

export interface ShellScreens {
  /** Starts the app. */
  splash: { inputs: undefined };

  /** The first start: country, language and the terms to accept. */
  'terms-and-condition': { inputs: undefined };

  /** The sync before the first page; after a sign-in or sign-out the side menu changes with it. */
  'sync-data': { inputs: { fromPage?: typeof SYNC_HOMENEWPAGE } };

  /** The pages with the menu at their side. */
  'side-menu': { inputs: { /** What has just happened to the password. */ origin?: string } };

  /** The main screen. By itself it picks the tab that matters to the user. */
  dashboard: { inputs: { newResetPage?: 'expiredPassword' } };

  /** The month calendar; all days are texts "YYYY-MM-DD". */
  'calendar-drawer': { inputs: { defaultDate: string; firstDay: string; lastDay: string }; result: string };

  /** An outage of the backend, announced or under way. */
  'server-maintenance': { inputs: { maintainStatusObj: MaintenanceNotice } };
}
