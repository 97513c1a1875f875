import { TREVIK_LOGISTICS_URL } from '@app/core/constants/web-addresses';
import { DeclarationData } from '@app/core/records/declaration';

/** Where the backend's anchor leads; empty when it names no address. A path to content lies on the site of `siteUrl`. */
export function mrnAddress(anchor: string, siteUrl: string): string {
  const address = /href="([^"]*)"/.exec(anchor.replaceAll('\\', ''))?.[1] ?? '';
  if (!address.includes('/content/') || URL.canParse(address)) return address;
  const site = URL.parse(siteUrl) ?? new URL(TREVIK_LOGISTICS_URL, document.baseURI);
  return URL.parse(address, site.origin)?.href ?? '';
}

/** The backend's description with its amount, currency and link filled in. It is markup from outside, still to be sanitised. */
export function mrnDescription(
  { MRNDesc, MRNDescURL, MRNCurrencyValue, MRNCurrencyCode }: DeclarationData,
  address: string,
  format: (value: string, decimals: number) => string,
): string {
  const amount = MRNCurrencyValue && format(MRNCurrencyValue, 2).replace(/[.,]00$/, '');
  // Functions, because "$" has a meaning in a replacing text.
  return MRNDesc.replace('{mrnPriceValue}', () => amount)
    .replace('{mrnPriceCurrency}', () => ` ${MRNCurrencyCode}`)
    .replace('{urlPlaceholder}', () => linkOf(MRNDescURL, address));
}

/** A link of our own: of the backend's anchor only the words are kept. */
function linkOf(anchor: string, address: string): string {
  const words = anchor.replace(/<[^>]*(>|$)/g, '');
  return address ? `<a class="text-mrn-link" href="${address.replaceAll('"', '%22')}">${words}</a>` : words;
}
