import { webAddress } from './outside-links';

/** The web page that a tapped place of a backend's text leads to: a link, or an address that is only written there. */
export function linkAt(element: Element): string | undefined {
  const address = element.closest('a')?.getAttribute('href') ?? (element.localName === 'span' ? element.textContent : undefined);
  return webAddress(address ?? '')?.href;
}
