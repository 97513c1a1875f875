/*
 * Answers what the app asks about countries: names, languages, settings, features, postcode forms
 * and package types. The handlers mostly reshape tables from the data modules, and settings and
 * features also lay the values changed in the state over the table's defaults. Only home countries
 * have settings and features; for others those lists are empty. The lookup by setting name and the
 * yes-or-no feature check filter the full lists, so a changed value shows in them as well.
 */
import { ADDRESS_FIELDS, taxDocumentSettings } from '../data/address-fields.ts';
import {
  COUNTRIES,
  countryName,
  EU_COUNTRIES,
  findCountry,
  HOME_COUNTRIES,
  isHomeCountry,
  languageName,
  languageTag,
} from '../data/countries.ts';
import { settingsOf } from '../data/country-settings.ts';
import { featuresOf, WITH_SHIPPING_PORTAL } from '../data/features.ts';
import { packageTypesOf } from '../data/packages.ts';
import { POSTCODE_FORMS } from '../data/postcodes.ts';
import { changed } from '../state/changes.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

/**
 * Both fields may be missing; the language then falls back to English.
 */
type ReaderRequest = OperationRequest<{ langCd?: string; countryCd?: string }>;

/** Named as the reader's language is written in the reader's country: Chinese has other letters in Taiwan than in China. */
const countries = ({ data: { langCd = 'en', countryCd } }: ReaderRequest) => {
  // With "zh" and "TW" this gives "zh-TW"; "fr" with "BE" stays "fr", and "zh" without a country
  // stays "zh".
  const language = langCd === 'zh' && countryCd ? `zh-${countryCd}` : langCd;
  // Each country is copied before the name is added, so the shared table keeps its entries
  // unchanged for the next reader.
  return COUNTRIES.map((country) => ({ ...country, cmsName: countryName(country.CtryCd, language) }));
};

/**
 * The outer loop runs over the home countries, so the answer follows their order and not that of
 * COUNTRIES. A code that COUNTRIES lacks yields nothing and drops out.
 */
const supportedCountries = (request: ReaderRequest) => {
  const all = countries(request);
  return Object.keys(HOME_COUNTRIES).flatMap((code) =>
    all.filter(({ CtryCd }) => CtryCd === code).map((country) => ({ ...country, shortName: country.cmsName })),
  );
};

/** The languages of one country, or of all. */
const countryLanguages = ({ data }: OperationRequest<{ countryCode?: string }>) =>
  Object.entries(HOME_COUNTRIES)
    .filter(([countryCd]) => !data.countryCode || countryCd === data.countryCode.toUpperCase())
    .flatMap(([countryCd, languages]) =>
      languages.map((code, index) => ({
        _id: `${countryCd}-${code}`,
        countryCd,
        name: languageName(code, 'en'),
        localName: languageName(code).replace(/^./, (first) => first.toUpperCase()),
        code,
        isDefault: index ? 'N' : 'Y',
        seq: String(index + 1),
      })),
    );

const countrySettings = ({ data, origin }: OperationRequest<{ countryCode: string }>, state: State) => {
  const code = data.countryCode.toUpperCase();
  // An unknown country gets an empty list, not a refusal.
  if (!isHomeCountry(code)) return [];
  // `??` falls back only on null or undefined, so a value changed to an empty text or to "N" still
  // wins over the default.
  return settingsOf(code, origin).map((setting) => ({ ...setting, value: changed(state, code, setting.name) ?? setting.value }));
};

/**
 * Names must match exactly, including case. The answer keeps the order of the settings, not of the
 * names asked for, and a name without a setting is simply absent.
 */
const countrySettingsByName = (request: OperationRequest<{ countryCode: string; settingNames: string[] }>, state: State) =>
  countrySettings(request, state).filter(({ name }) => request.data.settingNames.includes(name));

/** As numbers are written in the country's default language. */
const decimalSettings = ({ data }: OperationRequest<{ countryCd: string }>) => {
  const code = data.countryCd.toUpperCase();
  // The first language listed for a home country is its default, the same one that
  // countryLanguages marks with "Y". Other countries are formatted as English with their own
  // region.
  const language = isHomeCountry(code) ? HOME_COUNTRIES[code][0] : 'en';
  // The sample 1.5 has no thousands separator, so a comma in the text can only be the decimal
  // sign: nl-BE writes "1,5" and gives "comma" and "Y", en-GB writes "1.5" and gives "dot" and
  // "N".
  const isComma = new Intl.NumberFormat(`${languageTag(language)}-${code}`).format(1.5).includes(',');
  return { decimalSeparator: isComma ? 'comma' : 'dot', overwriteDecimal: isComma ? 'Y' : 'N' };
};

const features = ({ data }: OperationRequest<{ countryCode: string }>, state: State) => {
  const code = data.countryCode.toUpperCase();
  if (!isHomeCountry(code)) return [];
  return featuresOf(code).map((feature) => ({ ...feature, active: changed(state, code, feature.code) ?? feature.active }));
};

/** "true" or "false"; for the client "PWA" whether people of the country ship in the web portal. */
const isFeatureEnabled = (request: OperationRequest<{ countryCode: string; UIClient: string; code: string[] }>, state: State) => {
  const { countryCode, UIClient, code } = request.data;
  // This client is answered before any feature is read, so the codes it sends play no part.
  if (UIClient === 'PWA') return String(WITH_SHIPPING_PORTAL.includes(countryCode.toUpperCase()));
  const active = features(request, state).filter((feature) => feature.active === 'Y');
  // All the codes must be active. An empty list of codes gives "true", even for a country without
  // features.
  return String(code.every((asked) => active.some((feature) => feature.code === asked)));
};

/**
 * SgnfChar counts the characters of the form that remain without spaces and punctuation, as text:
 * "99-999" gives "5".
 */
const postcodeFormats = () =>
  POSTCODE_FORMS.map(({ countryCd, form }) => ({
    CtryCd: countryCd,
    CtryNm: findCountry(countryCd)?.CtryNm,
    ZipFmtCd: form,
    SgnfChar: String(form.replace(/\W/g, '').length),
    Nind: '',
    RmtAreaSChrgMtchSgndChar: '',
  }));

const euCountries = () => COUNTRIES.filter(({ CtryCd }) => EU_COUNTRIES.includes(CtryCd)).map(({ CtryCd, CtryNm }) => ({ CtryCd, CtryNm }));

const packageTypes = ({ data }: OperationRequest<{ countryCode: string; shipmentCategory: string }>) =>
  packageTypesOf(data.countryCode.toUpperCase(), data.shipmentCategory);

export const countryOperations: Operations = {
  'common/countries': countries,
  'common/supportedCountriesV2': supportedCountries,
  'common/countryLanguages': countryLanguages,
  'common/countrySettingsV2': countrySettings,
  'common/countrySettingsBySettingName': countrySettingsByName,
  'common/menusV2': features,
  'common/isFeatureEnabled': isFeatureEnabled,
  'common/postcodeFormats': postcodeFormats,
  'common/addressSettings': () => ADDRESS_FIELDS,
  'shipments/shipmentDecimalSettings': decimalSettings,
  'shipments/shipmentTaxDocumentSettings': ({ data }: OperationRequest<{ countryCd: string }>) => taxDocumentSettings(data.countryCd),
  'rates/euCountries': euCountries,
  'rates/packagesV3': packageTypes,
};
