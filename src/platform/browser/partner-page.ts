import { settings, webHost } from '@app/core/settings';

/** Whether a page is the carrier's or a partner's: the build's or the country's settings name its host. */
export function isPartnerPage({ host }: URL, countrySettings: object): boolean {
  if (host === webHost('')) return true;
  const name = new RegExp(`(?<![\\w.@-])${host.replace(/[^\w-]/g, '\\$&')}(?![\\w.-])`);
  return [settings, countrySettings].some((each) => name.test(JSON.stringify(each)));
}
