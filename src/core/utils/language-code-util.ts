/*
 * Translates the app's language and country codes into the codes that dates, label files and
 * several partner services expect. Most functions hand a table to one shared lookup, which prefers
 * an entry for the country, then one for the language, then the language itself. The chat and
 * survey functions also check lists of supported combinations. Missing arguments count as empty
 * strings and case in the input doesn't matter.
 */
import * as Language from '../constants/languages';

/** What a partner calls a language, by the app's code: for one country ("zh/hk"), or for all others ("zh"). */
type Codes = Readonly<Record<string, string>>;

/**
 * Keys must be lower case, as the lookup lowers its input. A country entry wins over the plain
 * one: "zh" with "HK" gives "zh-hk", with "SG" it gives "zh-cn".
 */
const DATES: Codes = {
  'zh/hk': 'zh-hk',
  'zh/mo': 'zh-mo',
  'zh/tw': 'zh-tw',
  zh: 'zh-cn',
  cz: 'cs',
  sw: Language.SWEDISH_LAN_CODE_MOMENTS,
  in: Language.INDONESIAN_LAN_CODE_MOMENTS,
  gr: Language.GREEK_LAN_CODE_MOMENTS,
  vn: Language.VIETNAMESE_LAN_CODE_MOMENTS,
  'es/mx': Language.MEXICAN_SPANISH_LAN_CODE_MOMENTS,
  no: Language.NORWEGIAN_LAN_CODE_MOMENTS,
  iw: Language.HEBREW_LAN_CODE_MOMENTS,
  'pt-pt/pt': Language.PORTUGUESE_LAN_CODE_MOMENTS,
  'pt-br/pt': Language.PORTUGUESE_LAN_CODE_MOMENTS,
  'pt-pt': 'pt-br',
};

/**
 * These hold for the named countries only; Greek in Germany stays "gr".
 */
const DELIVERY_SITE: Codes = {
  'gr/gr': Language.GREEK_LAN_CODE_VYD,
  'gr/cy': Language.GREEK_LAN_CODE_VYD,
  'sw/se': Language.SWEDISH_LAN_CODE_VYD,
  'vn/vn': Language.VIETNAMESE_LAN_CODE_VYD,
};

const LOCATOR: Codes = {
  'zh/tw': 'zh-TW',
  'zh/hk': 'zh-Hant',
  'zh/mo': 'zh-Hant',
  zh: 'zh-CN',
  ar: Language.ARABIC_LAN_CODE_LOKRA,
  gr: Language.GREEK_LAN_CODE_LOKRA,
  in: Language.INDONESIAN_LAN_CODE_LOKRA,
  vn: Language.VIETNAMESE_LAN_CODE_LOKRA,
  no: Language.NORWEGIAN_LAN_CODE_LOKRA,
  sr: Language.SERBIA_LAN_CODE_LOKRA,
  iw: Language.HEBREW_LAN_CODE_LOKRA,
};

/**
 * Lowered because the comparison is done in lower case.
 */
const CHAT =
  'en-US en-GB fr-CA es-MX en-CA pt-BR es-ES fr-FR de-CH it-IT th-TH tr-TR ja-JA id-ID no-NO zh-TW fr-BE nl-NL zh-CN zh-HK da-DK ko-KR fr-MA fr-SN fr-CI fr-CM vi-VN'
    .toLowerCase()
    .split(' ');

const SURVEY: Codes = {
  cz: Language.CZECH_LAN_CODE_MEDALLIA,
  gr: Language.GREEK_LAN_CODE_MEDALLIA,
  iw: Language.HEBREW_LAN_CODE_MEDALLIA,
  vn: Language.VIETNAM_LAN_CODE_MEDALLIA,
  in: Language.INDONESIAN_LAN_CODE_MEDALLIA,
  'sw/fi': 'sv-fi',
  'sw/se': 'sv-se',
};

/** Countries for which the survey has a form of the language of its own. */
const SURVEY_COUNTRIES: Codes = {
  fr: 'be ca fr lu mc ch',
  ar: 'dz eg iq jo kw lb ly ma om qa sa sy tn ae ye',
  zh: 'hk cn tw mo',
  nl: 'be nl',
  en: 'au bz ca hk in ie jm la my nz ph sa sg si za th tt ae gb us vn zw',
  fi: 'fi',
  de: 'at de li lu ch',
  hu: 'hu',
  it: 'it ch',
  ja: 'jp',
  ko: 'kp kr',
  no: 'no',
  pl: 'pl',
  pt: 'pt br',
  ro: 'mo',
  ru: 'ru mo ua',
  es: 'us ar bo cl co cr do ec sv gt hn la mx ni pa py pe pr es uy ve',
  th: 'th',
  tr: 'tr',
};

/** Names a label file: "en", or "en-my". */
export function getLanguageCode(languageCd = '', countryCd = ''): string {
  return (countryCd ? `${languageCd}-${countryCd}` : languageCd).toLowerCase();
}

/** The locale that dates are written in. */
export function getMomentsLanguageCode(languageCd = '', countryCd = ''): string {
  return find(DATES, languageCd, countryCd);
}

/**
 * Takes the country first, unlike getMomentsLanguageCode. Both are strings, so the compiler won't
 * notice a swap.
 */
export function getLanguageCodeForVYD(countryCd = '', languageCd = ''): string {
  return find(DELIVERY_SITE, languageCd, countryCd);
}

export function prepareLanguageParamForLOKRA(languageCd = '', countryCd = ''): string {
  return find(LOCATOR, languageCd, countryCd);
}

export function getLanguageCodeForJRD(countryCd = '', languageCd = ''): string {
  // The result keeps the country in upper case: "fr" and "be" give "fr-BE". A pair outside the
  // list, such as "de" and "de", gives "en-GB".
  const code = `${languageCd.toLowerCase()}-${countryCd.toUpperCase()}`;
  return CHAT.some((locale) => code.toLowerCase().startsWith(locale)) ? code : 'en-GB';
}

export function getLanguageCodeForMedallia(countryCd = '', languageCd = ''): string {
  const countries = SURVEY_COUNTRIES[languageCd.toLowerCase()]?.split(' ') ?? [];
  // "fr" with "BE" is listed and gives "fr-be"; with "DE" it isn't, and the lookup returns plain
  // "fr". Swedish has no list, so its country forms come from the table.
  return countries.includes(countryCd.toLowerCase()) ? getLanguageCode(languageCd, countryCd) : find(SURVEY, languageCd, countryCd);
}

/**
 * A language without an entry comes back in lower case, so tables need only the exceptions.
 */
function find(codes: Codes, languageCd: string, countryCd: string): string {
  const language = languageCd.toLowerCase();
  return codes[`${language}/${countryCd.toLowerCase()}`] ?? codes[language] ?? language;
}
