import { table, tableKnownBy } from './table';

/** Which passes sync a module, and when it was last synced. */
export const DATA_SYNC_CONFIG = table('DATA_SYNC_CONFIG', ['id'], {
  id: 'VARCHAR(100)',
  module: 'VARCHAR(25)',
  isstartup: 'CHAR(1)',
  isPeriodic: 'CHAR(1)',
  isindividualperoidic: 'CHAR(1)',
  interval: 'NUMERIC',
  /** ISO time, UTC; empty until the first sync after the configuration was saved */
  last_sync_done: 'VARCHAR(14)',
});

export const CURRENCIES = table('TBL_CURRENCIES_NEW', ['ISOCur'], {
  ISOCur: 'TEXT',
  ISOCurNm: 'TEXT',
  DecPlc: 'TEXT',
  EffDt: 'TEXT',
});

/** Where shipments can start and end. */
export const COUNTRIES = table('TBL_COUNTRIES', ['CtryCd'], {
  CtryCd: 'TEXT',
  CtryNm: 'TEXT',
  ISOCur: 'TEXT',
  IntlDlInTelNo: 'TEXT',
  WgtUom: 'TEXT',
  DimUom: 'TEXT',
  DstnUom: 'TEXT',
  cmsName: 'TEXT',
});

/** Where the app is offered. */
export const SUPPORTED_COUNTRIES = table('TBL_SUPPORTED_COUNTRIES', ['CtryCd'], {
  CtryCd: 'TEXT',
  CtryNm: 'TEXT',
  ISOCur: 'TEXT',
  IntlDlInTelNo: 'TEXT',
  WgtUom: 'TEXT',
  DimUom: 'TEXT',
  DstnUom: 'TEXT',
  shortName: 'TEXT',
  cmsName: 'TEXT',
});

export const PACKAGES = tableKnownBy(['countryCd', 'shipmentCategory', 'packageTyCd'], 'TBL_PACKAGES', ['id'], {
  id: 'INTEGER',
  /** JSON: language code to title */
  box_title: 'TEXT',
  max_quantity: 'TEXT',
  isActive: 'varchar(1)',
  isCustomizable: 'varchar(1)',
  isDocument: 'varchar(1)',
  shipmentType: 'TEXT',
  countryCd: 'TEXT',
  image_name: 'TEXT',
  /** JSON, like `imperial` */
  metric: 'TEXT',
  imperial: 'TEXT',
  packageTyCd: 'TEXT',
  shipmentCategory: 'TEXT',
  cost: 'TEXT',
  label: 'TEXT',
});

/** Label sets received from the backend. */
export const LANGUAGEJSON = table('TBL_LANGUAGEJSON', ['langCd'], {
  langCd: 'varchar(5)',
  /** JSON text within JSON text */
  langLbls: 'TEXT',
});

export const COUNTRY_POSTCODEFORMAT = tableKnownBy(['CtryCd', 'ZipFmtCd'], 'TBL_COUNTRY_POSTCODEFORMAT', [], {
  CtryCd: 'TEXT',
  CtryNm: 'TEXT',
  /** a character for each position of the postcode, a blank where it has one */
  ZipFmtCd: 'TEXT',
  /** tried only for postcodes at least this long */
  SgnfChar: 'TEXT',
  Nind: 'TEXT',
  RmtAreaSChrgMtchSgndChar: 'TEXT',
});

export const TRADING_BLOC = table('TBL_TRADING_BLOC', ['CtryCd'], {
  CtryCd: 'TEXT',
  CtryNm: 'TEXT',
});

/** The currencies that a value may be declared in. */
export const COUNTRY_CURRENCIES = tableKnownBy(['countryCd', 'type'], 'TBL_COUNTRY_CURRENCIES', [], {
  countryCd: 'TEXT',
  /** "declared" or "domestic", then ".default" or ".available" */
  type: 'TEXT',
  currencyIndicator: 'TEXT',
  /** JSON: list of labels and values */
  currencies: 'TEXT',
});

/** The service points of the user's country. */
export const SERVICEPOINT_LISTING = tableKnownBy(['countryCd', 'svpName', 'postCd'], 'TBL_COUNTRY_SVP_LISTING', [], {
  /** never written */
  _id: 'TEXT',
  countryCd: 'TEXT',
  svpName: 'TEXT',
  svpRegion: 'TEXT',
  svpFacCd: 'TEXT',
  addLn1: 'TEXT',
  addLn2: 'TEXT',
  ctyNm: 'TEXT',
  state: 'TEXT',
  postCd: 'TEXT',
  addLn3: 'TEXT',
  suburb: 'TEXT',
  telephone: 'TEXT',
  dropOff: 'TEXT',
  collection: 'TEXT',
  open_Hour_Monday_to_Friday: 'TEXT',
  close_Hour_Monday_to_Friday: 'TEXT',
  start_Food_Hour: 'TEXT',
  end_Food_Hour: 'TEXT',
  open_Hour_Saturday: 'TEXT',
  close_Hour_Saturday: 'TEXT',
  open_Hour_Sunday: 'TEXT',
  close_Hour_Sunday: 'TEXT',
  open_Hour_Holiday: 'TEXT',
  close_Hour_Holiday: 'TEXT',
});

export const COUNTRYSETTING = table('TBL_COUNTRYSETTING', ['_id'], {
  _id: 'TEXT',
  module: 'Text',
  name: 'TEXT',
  value: 'TEXT',
});

export const SUPPORTED_LANGUAGES = table('TBL_SUPPORTED_LANGUAGES', ['_id'], {
  _id: 'TEXT',
  countryCd: 'VARCHAR(3)',
  name: 'TEXT',
  localName: 'TEXT',
  code: 'VARCHAR(5)',
  isDefault: 'VARCHAR(1)',
  seq: 'VARCHAR(2)',
});

/** Side menu entries and feature switches of the user's country. */
export const FEATURES = table('FEATURES', ['code'], {
  code: 'TEXT',
  title: 'TEXT',
  isMenu: 'TEXT',
  active: 'TEXT',
  icon: 'TEXT',
  isNew: 'TEXT',
  seq: 'TEXT',
});

/** Which fields an address form shows, and what they must hold. */
export const ADDRESS_SETTINGS = tableKnownBy(['countryCd', 'name', 'type', 'shipmentCategory'], 'TBL_ADDRESSSETTINGS', [], {
  countryCd: 'TEXT',
  /** the address field */
  name: 'TEXT',
  visible: 'TEXT',
  mandatory: 'TEXT',
  minLength: 'TEXT',
  maxLength: 'TEXT',
  /** the party that the lengths apply to; empty for both */
  type: 'TEXT',
  active: 'TEXT',
  /** "CLICKFLOW", "WALKFLOW" or "BOTH", in any letter case */
  shipmentCategory: 'TEXT',
  regExp: 'TEXT',
});

export const CONTACT_US = table('TBL_CONTACTUS', ['id'], {
  id: 'TEXT',
  countryCd: 'TEXT',
  category: 'TEXT',
  seq: 'TEXT',
  /** JSON, like `emails` */
  phoneNumbers: 'TEXT',
  emails: 'TEXT',
  workingDays: 'TEXT',
  weekdayOpeningHours: 'TEXT',
  saturdayOpeningHours: 'TEXT',
  sundayOpeningHours: 'TEXT',
  fridayOpeningHours: 'TEXT',
  websiteUrl: 'TEXT',
  publicHoliday: 'TEXT',
  chatWeekdayHours: 'TEXT',
  chatMondayHours: 'TEXT',
  chatTuesdayHours: 'TEXT',
  chatWednesdayHours: 'TEXT',
  chatThursdayHours: 'TEXT',
  chatFridayHours: 'TEXT',
  chatSaturdayHours: 'TEXT',
  chatSundayHours: 'TEXT',
  chatTeam: 'TEXT',
  thursdayOpeningHours: 'TEXT',
  mondayOpeningHours: 'TEXT',
  tuesdayOpeningHours: 'TEXT',
  wednesdayOpeningHours: 'TEXT',
});

export const LEGAL = table('TBL_LEGALS', ['_id'], {
  _id: 'TEXT',
  /** or "ALL" */
  countryCd: 'TEXT',
  languageCd: 'TEXT',
  link: 'TEXT',
  type: 'TEXT COLLATE NOCASE',
  description: 'TEXT COLLATE NOCASE',
  legalTxt: 'TEXT',
  seq: 'VARCHAR(2)',
});

export const INFO_ALERTS = tableKnownBy(['message'], 'TBL_INFO_ALERTS', [], {
  /** never written */
  _id: 'TEXT',
  message: 'TEXT',
  seq: 'TEXT',
});
