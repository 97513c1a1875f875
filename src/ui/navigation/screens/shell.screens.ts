import { SYNC_HOMENEWPAGE } from '@app/core/constants/page-markers';
import { MaintenanceNotice } from '@app/core/records/maintenance-notice';

export interface ShellScreens {
  /** The sync before the first page; after a sign-in or sign-out the side menu changes with it. */
  'sync-data': { inputs: { fromPage?: typeof SYNC_HOMENEWPAGE } };

  /** The pages with the menu at their side. */
  'side-menu': { inputs: { /** What has just happened to the password. */ origin?: string } };

  /** The main screen. By itself it picks the tab that matters to the user. */
  dashboard: { inputs: { goToHome?: boolean; newResetPage?: 'expiredPassword' } };

  /** An outage of the backend, announced or under way. */
  'server-maintenance': { inputs: { maintainStatusObj: MaintenanceNotice } };

  /** Asks whether the app may use the position. */
  'locationaccess-popover': { result: 'allow' | 'skip' };
  /** Tells how to allow it later. */
  'locationaccess-skip-popover': { result: 'back' | 'ok' };
}
