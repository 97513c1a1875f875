import { isOwnPage } from '@app/core/frame-sender';
import { settings } from '@app/core/settings';

/** The address of a link that leads to a page of the billing portal. No other link may be followed where the user is signed in to it. */
export function portalPage(link: string): string | undefined {
  const url = URL.parse(link);
  // a "blob:" address has the origin of the address that it wraps
  return url?.protocol.startsWith('http') && isOwnPage(url.origin, settings.billingHosts) ? url.href : undefined;
}
