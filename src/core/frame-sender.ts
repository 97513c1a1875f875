import { homeOrigin, settings } from './settings';

/** Whether a message that the window got comes from one of the carrier's own pages; any other sender is ignored. */
export function isOwnPage(origin: string, hosts: readonly string[] = settings.frameHosts): boolean {
  const url = URL.parse(origin);
  return hosts.some((host) => (host ? url?.protocol === 'https:' && url.host === host : origin === homeOrigin));
}
