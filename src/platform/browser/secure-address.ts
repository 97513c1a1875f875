import { homeOrigin } from '@app/core/settings';

/** Like browsers do, takes this very machine for secure; and what served the app may serve its pages too. */
export function isSecureAddress({ protocol, hostname, origin }: URL): boolean {
  return protocol === 'https:' || origin === homeOrigin || (protocol === 'http:' && hostname === 'localhost');
}
