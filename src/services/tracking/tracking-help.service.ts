import { inject, Injectable } from '@angular/core';
import { INAPPBROWSER_OPTIONS_ANDROID, TREVIK_LOGISTICS_URL } from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';

/** Countries whose pages there are only in English. */
const ENGLISH_ONLY = ['AE', 'AL', 'BA', 'BH', 'EG', 'ID', 'IL', 'IS', 'JO', 'KY', 'MK', 'SA', 'VG', 'XM'];
/** Countries that read the pages of the United States. */
const AMERICAN = ['GG', 'GI', 'JE', 'PR', 'VI', 'XC'];
/** Languages that the web site calls otherwise, or doesn't have in a country. */
const RENAMED: Partial<Record<string, string>> = { 'CY-gr': 'el', 'GR-gr': 'el', 'KZ-kk': 'en', 'LV-ru': 'en', 'SE-sw': 'sv' };

/** The page of the public web site that explains what tracking numbers there are. */
@Injectable({ providedIn: 'root' })
export class TrackingHelp {
  private readonly browser = inject(InAppBrowser);
  private readonly globals = inject(Globals);

  launch(): void {
    const { userCountryCd = '', userLanguageCode = 'en' } = this.globals.currentUser();
    this.browser.open(getFinalUrl(userCountryCd, userLanguageCode), INAPPBROWSER_OPTIONS_ANDROID);
  }
}

export function getFinalUrl(countryCd: string, languageCd: string): string {
  return `${TREVIK_LOGISTICS_URL}${localeOf(countryCd, languageCd)}/help/tracking-number.html`;
}

function localeOf(countryCd: string, languageCd: string): string {
  if (ENGLISH_ONLY.includes(countryCd)) return `${countryCd}-en`;
  if (AMERICAN.includes(countryCd)) return 'US-en';
  return `${countryCd}-${RENAMED[`${countryCd}-${languageCd.toLowerCase()}`] ?? languageCd}`;
}
