import { ScreenPath } from '@app/ui/navigation/screens';

/** All others come after something that was done, and would tell anybody that it has happened. */
const PAGES: readonly ScreenPath[] = [
  'account-delivery-preference',
  'comm-preference',
  'contactus',
  'delete-account',
  'digital-custom-invoices',
  'edit-email',
  'edit-mobileno',
  'edit-name',
  'edit-password',
  'express-account',
  'forgot-password',
  'from-me',
  'getaquote',
  'home-page-new',
  'legal',
  'login',
  'my-address',
  'new-settings',
  'notification-center',
  'registration-complete',
  'registration-personal-info',
  'registration-verify',
  'reset-password',
  'reset-password-code',
  'schedule-pickup-account',
  'schedule-pickup-history-list',
  'service-point-locator',
  'signup-info',
  'terms-country-specific',
  'to-me',
  'tracking',
  'tracking-details',
];
const KNOWN = new RegExp(`^(/side-menu(/dashboard|/beside)?)?/(${PAGES.join('|')})$`);

/** Whether the page can be opened by a link or a reload. */
export const isOpenedByAddress = (path: string): boolean => KNOWN.test(path);
