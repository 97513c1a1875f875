import { countryCode, filledText, key, numberOrText, optional, rows, someRows, text } from './shape';

const COUNTRY = { CtryCd: countryCode, CtryNm: key, cmsName: text, IntlDlInTelNo: text };

// Each of these lists takes the place of a whole table.

export const COUNTRIES = someRows(COUNTRY);
export const TRADING_BLOC = rows({ CtryCd: key });
export const POSTCODE_FORMATS = rows({ CtryCd: key, ZipFmtCd: text });
export const ADDRESS_SETTINGS = rows({ countryCd: key, name: key, visible: text, mandatory: text, regExp: text });
export const COUNTRY_SETTINGS = rows({ _id: key, name: key, value: text });
export const LANGUAGES = rows({ _id: key, countryCd: key, code: key, name: text, localName: text, isDefault: text });
export const FEATURES = rows({ code: key, active: text, isMenu: text });
export const SYNC_CONFIG = rows({ _id: key, module: key, isStartup: text, isPeriodic: text, isIndividualPeroidic: text });
export const CURRENCIES = rows({ ISOCur: key, ISOCurNm: text });
export const COUNTRY_CURRENCIES = rows({ countryCd: key, type: key, currencies: [{ value: key, label: text, decimal: numberOrText }] });
export const PACKAGES = rows({ countryCd: key, metric: optional({}), imperial: optional({}) });
export const SERVICE_POINTS = rows({ countryCd: key, svpName: key });
export const CONTACTS = rows({ _id: key, countryCd: key, phoneNumbers: rows({ phoneNumber: text }), emails: rows(text) });
export const LEGAL_INFO = rows({ _id: key, type: key, link: text, legalTxt: text });
export const INFO_ALERTS = rows({ message: filledText, seq: numberOrText });
