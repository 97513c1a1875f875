import { getFinalUrl } from './tracking-help.service';

describe('the page about tracking numbers', () => {
  it.each([
    ['DE', 'de', 'DE-de'],
    ['IS', 'da', 'IS-en'],
    ['JE', 'en', 'US-en'],
    ['GR', 'gr', 'GR-el'],
    ['CY', 'GR', 'CY-el'],
    ['LV', 'ru', 'LV-en'],
    ['LV', 'lv', 'LV-lv'],
    ['SE', 'sw', 'SE-sv'],
  ])('is, for somebody in %s who reads %s, the one of %s', (countryCd, languageCd, locale) => {
    expect(getFinalUrl(countryCd, languageCd)).toMatch(new RegExp(`/${locale}/help/tracking-number\\.html$`));
  });
});
