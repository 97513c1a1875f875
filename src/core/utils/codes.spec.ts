import { getCountryCodeForMap, getCountryCodeForTvexFromMap } from './country-code-util';
import * as Languages from './language-code-util';

describe('codes that others have for a language', () => {
  it.each([
    // language, country, dates, delivery site, locator, chat, survey
    ['zh', 'MO', 'zh-mo', 'zh', 'zh-Hant', 'en-GB', 'zh-mo'],
    ['zh', 'SG', 'zh-cn', 'zh', 'zh-CN', 'en-GB', 'zh'],
    ['sw', 'FI', 'sv-SE', 'sw', 'sw', 'en-GB', 'sv-fi'],
    ['sw', 'SE', 'sv-SE', 'sv', 'sw', 'en-GB', 'sv-se'],
    ['gr', 'CY', 'el', 'el', 'el', 'en-GB', 'el'],
    ['gr', 'BE', 'el', 'gr', 'el', 'en-GB', 'el'],
    ['cz', 'CZ', 'cs', 'cz', 'cz', 'en-GB', 'cs'],
    ['ja', 'JP', 'ja', 'ja', 'ja', 'en-GB', 'ja-jp'],
    ['es', 'MX', 'es-us', 'es', 'es', 'es-MX', 'es-mx'],
    ['pt-br', 'PT', 'pt', 'pt-br', 'pt-br', 'pt-br-PT', 'pt-br'],
    ['fr', 'DE', 'fr', 'fr', 'fr', 'en-GB', 'fr'],
  ])('%s in %s', (language, country, ...expected) => {
    expect([
      Languages.getMomentsLanguageCode(language, country),
      Languages.getLanguageCodeForVYD(country, language),
      Languages.prepareLanguageParamForLOKRA(language, country),
      Languages.getLanguageCodeForJRD(country, language),
      Languages.getLanguageCodeForMedallia(country, language),
    ]).toEqual(expected);
  });

  it('names label files with and without a country', () => {
    expect([Languages.getLanguageCode('EN', 'MY'), Languages.getLanguageCode('en', '')]).toEqual(['en-my', 'en']);
  });

  it('finds Curaçao on the map and back', () => {
    expect([getCountryCodeForMap('xc'), getCountryCodeForTvexFromMap('cw'), getCountryCodeForMap('be')]).toEqual(['CW', 'XC', 'BE']);
  });
});
