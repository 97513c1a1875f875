/*
 * Produces the settings of one country as a flat list of named texts. COMMON holds a function for
 * each module, which makes the usual values from the country's code, languages and origin. OWN
 * holds the exceptions by country, and settingsOf puts them over the usual values while it walks
 * through COMMON. A setting therefore has to stand in COMMON to be sent, even if just one country
 * uses it.
 */
import { HOME_COUNTRIES, type HomeCountry } from './countries.ts';

/** What a country's settings are made from. */
interface Home {
  countryCd: HomeCountry;
  /**
   * The default language comes first, and the chat and calendar settings keep that order.
   */
  languages: readonly string[];
  /** The address under which the app reaches the carrier and its partners' pages. */
  origin: string;
}

/**
 * Numbers and flags are texts too, such as '5' or 'Y', so whoever reads a setting has to convert
 * it.
 */
type Values = Record<string, string>;

/** What the app names itself with to the delivery site. */
export const DELIVERY_API_KEY = 'local';

/** The keys of the map's script and of the places service. */
export const MAP_KEY = 'local-map';
export const PLACES_KEY = 'local-places';

/**
 * These three sentences are sent as the value of standalone_pickup_option, so their wording is
 * data. AU has this one, IE the waybill, and the other countries either.
 */
const OWN_ACCOUNT = 'Only Trevik Account Number';
const WAYBILL = 'Only Waybill Number';
const EITHER = 'Both Trevik Account Number and Waybill Number';

/** Lists in one text: "|" stands between entries, "^" between the parts of one. */
const list = (...entries: string[][]): string => entries.map((entry) => entry.join('^')).join('|');

/** The pages on which each team offers a chat. */
const WITH_CHAT = {
  CS: ['Home', 'Tracking', 'TrackingDetail', 'RatesAndCapabilities', 'SchedulePickup', 'SchedulePickupDetail', 'ContactUs'],
  ESS: ['SchedulePickup', 'ContactUs'],
};

/**
 * Entries run by team, then language, then page. DE has two languages, so CS gives 7 × 2 and ESS 2
 * × 2 entries, 18 in all, the first being Home^CS^trevik-cs~de~de-DE. The "~" inside the last part
 * is free to use because list() separates with other signs.
 */
const chatTeams = ({ countryCd, languages }: Home): string =>
  list(
    ...Object.entries(WITH_CHAT).flatMap(([team, pages]) =>
      languages.flatMap((language) =>
        pages.map((page) => [page, team, `trevik-${team.toLowerCase()}~${language}~${language}-${countryCd}`]),
      ),
    ),
  );

/** What every country has, by the group under which the backend keeps it. */
const COMMON: Record<string, (home: Home) => Values> = {
  notifications: () => ({
    info_notification: 'Y',
    offer_notification: 'Y',
    fromme_notification: 'Y',
    tome_notification: 'Y',
    invora_notification: 'Y',
    invora_password_encryption: 'Y',
    enable_notification_permission: 'Y',
    notification_permission: '168',
  }),

  // IE sets both api encryption flags to 'N'. readNumber in cipher.ts takes enciphered and plain
  // numbers alike, so it can read either kind.
  registration: () => ({
    etac_expiry: '5',
    epin_expiry: '10',
    old_password_reuse: '5',
    newReg_email_block_interval: '30',
    api_awb_encryption: 'Y',
    api_mobile_encryption: 'Y',
    mandateAddress_registration: 'N',
    guest_shp_verify_method: 'OTP',
    guest_pu_verify_method: 'OTP',
    createShipment_consent: 'N',
    schedulePickup_consent: 'N',
    registration_consent: 'N',
    liveChat_consent: 'N',
    legacy_consent_enabled: 'N',
    hide_termsNcondition: 'N',
    twoStep_legal_page: 'N',
  }),

  // Names in braces without a dollar sign, such as {customerName}, stay in the text as
  // placeholders; the origin alone is filled in here. TECHNICAL SUPPORT in hide_contactus_category
  // is spelt as the category in contacts.ts, and must change with it.
  contact: (home) => ({
    chat_url: `${home.origin}/pages/chat?name={customerName}&email={customerEmail}&team={identifier}&country={countryCode}&locale={customerLocale}&hours={serviceTime}&phone={phoneNumber}&awb={WayBill}&v={appVersion}`,
    chat_url_v2: '',
    jrd_availability_rest_api: `${home.origin}/pages/chat/availability/{launchCode}`,
    allow_queuing: 'Y',
    chat_modules: chatTeams(home),
    hide_chat_agent_notAvailable: 'N',
    jrd_include_awb: 'Y',
    hide_contactus_category: list(['TECHNICAL SUPPORT', 'ScheduleAccount', 'D'], ['TECHNICAL SUPPORT', 'RatesAndTransit', 'D']),
    display_phone_number_from_menu: '',
  }),

  // GB replaces map_display with 'map' and CN with 'hide'. The places service gets the carrier's
  // own origin as its base address.
  maps: ({ origin }) => ({
    google_maps_api_key: MAP_KEY,
    google_maps_url: '',
    bing_maps_url: '',
    baidu_maps_url: '',
    naver_maps_url: '',
    map_display: 'addressWidget',
    map_type: 'google',
    use_profile_country_map: 'N',
    google_unsupportedcountries: 'CN^KP',
    addressWidget_unsupportedcountries: 'CN^KP',
    bing_supportedcountries: '',
    address_widget_api_key: PLACES_KEY,
    address_widget_base_url: origin,
    display_google_map: 'Y',
    display_google_map_disabled_list: '',
  }),

  addresses: () => ({
    address_service: 'ULVO',
    address_fields_settings: '',
    ULVO_NON_ASCII_INPUT: '',
    transliteration_service: 'N',
    append_territory: 'N',
    checkboxVAT: 'N',
  }),

  // The five qvxurl settings share one address, kept in a constant so that they can't drift apart.
  // Its placeholders stay unfilled. servicepointlocator_url ends in "&", ready for further
  // parameters.
  servicePoints: ({ origin }) => {
    const results = `${origin}/pages/service-points?mobile=y&cookies=no&countryCode={countryCode}&address={address}&capability={capabilities}&servicePointTypes={servicepointtype}`;
    return {
      enable_iframe_lokra: 'Y',
      servicepointlocator_wsb_key: '',
      servicepointlocator_url: `${origin}/pages/service-points?mobile=y&cookies=no&`,
      servicepointlocator_qvxurl: results,
      servicepointlocator_qvxurl_v2: results,
      servicepointlocator_qvxurl_v3: results,
      servicepointlocator_qvxurl_walkFlow: results,
      servicepointlocator_qvxurl_clickFlow: results,
      servicepointtypes_walkFlow: 'PRT,CTY,STN',
      servicepointtypes_clickFlow: 'PRT,CTY,STN',
      ...capabilities(''),
      ...capabilities('_walkFlow'),
      ...capabilities('_clickFlow'),
    };
  },

  // The host goes without scheme but with any port that isn't the scheme's default, so an origin
  // on port 8080 keeps ":8080". new URL throws if the origin isn't an absolute address, and then
  // settingsOf fails as a whole.
  deliveries: ({ origin }) => ({
    deliverypreference_domain_url: `${origin}/pages/delivery-preferences/`,
    deliverypreference_api_key: DELIVERY_API_KEY,
    deliverypreference_url: `${origin}/vyd-online/auth/tvex.html`,
    vyd_hostname_settings: new URL(origin).host,
    vyd_changedelivery_v2: 'Y',
    vyd_location_url: '',
  }),

  // Separators differ from setting to setting: commas between languages, "^" between phone models,
  // whose names contain commas themselves, and "|" between review modules. Keep the one that each
  // has.
  app: ({ languages, origin }) => ({
    darkmode: 'Y',
    display_calendar_languages: languages.join(','),
    baremetal_settings: 'N',
    iphone_models: 'iphone10,3^iphone10,6^iphone11^iphone12^iphone13^iphone14^iphone15^iphone16^iphone17^iphone18',
    enable_adobe_analytics: 'N',
    medallia_enabled: 'N',
    medallia_survey_display_delay: '0',
    inapp_review: 'Y',
    inapp_review_modules: 'RatesAndTransit|TrackingDetails',
    inapp_review_interval_days: '30',
    expressaccount_requestacclink: 'Y',
    schedule_pickup_create_account: list(['ALL', `${origin}/pages/account-request`]),
  }),

  // The list of decimals becomes number^4|decimal^2, the same form as
  // lineitem_weight_number_decimal among the invoices.
  pickups: () => ({
    schedule_pickup_retry_limit: '3',
    max_pickup_weight: '1000',
    standalone_pickup_option: EITHER,
    schedule_largestpackage_number_decimal: list(['number', '4'], ['decimal', '2']),
    shipmentcreation_pickup_calendar_days: '7',
    shipmentcreation_pickup_csnumber: '',
  }),

  // hide_declaredvalue is no flag: it is empty here, and FR and BR put a whole sentence in it. ES
  // fills direct_callforbooking with a telephone number.
  quotes: ({ origin }) => ({
    CFB: '',
    quotation_external_url: 'N',
    direct_callforbooking: '',
    callforbooking_disclaimer: 'N',
    enable_promocode: 'Y',
    hide_rate_tariff: 'N',
    rates_garvio_url: `${origin}/pages/guarantee`,
    same_pickupdropoff_rate: 'Y',
    hide_declaredvalue: '',
    split_account_vat: 'N',
    walk_allow_domestic_shipment: 'Y',
    click_allow_domestic_shipment_account: 'Y',
    click_allow_domestic_shipment_nonaccount: 'Y',
    call_allow_domestic_shipment: 'Y',
  }),

  // {langCd} stays in the address of the terms as a placeholder. The weight for senders without an
  // account is empty except in the US, which sets 150.
  shipments: ({ origin }) => ({
    shipmentcreation_display_guidedflow: 'Y',
    shipmentcreation_calendar_days: '10',
    shipmentcreation_max_pieces_allowed: '10',
    shipmentcreation_nonaccount_maxweight: '',
    shipmentcreation_refnum_validity: '7',
    shipmentcreation_unsupported_countries: 'KP',
    shipmentcreation_emergencysituation_info: '',
    shipmentcreation_override_CFB_fromme: 'Y',
    shipmentcreation_carriageterms_url: `${origin}/static/legal/termsAndCondition-{langCd}.html`,
    shipmentcreation_prohibitedterms_url: '',
    shipmentcreation_maskingtariff_format: '',
    shipmentcreation_maskingpickuptime_format: '',
    shipmentcreation_maskingtransittime_format: '',
    shipmentcreation_support_labelfree: 'Y',
    shipmentcreation_labelfree_config: 'BOTH',
    clickflow_shippingType: 'BOTH',
    walkflow_shippingType: 'BOTH',
    shipmentcreation_max_declared_value: 'Y',
    shipmentcreation_enable_declared_value_validation: 'Y',
    min_declared_value: '1',
    doc_desc_setting: 'ENABLED_OVERWRITE_ALLOWED',
  }),

  // The values are empty for every country but MX, which fills all six. The names must stay here
  // nevertheless, or settingsOf would drop them for MX as well. The two weight limits of MX are
  // one limit in two units: 70 kg is about 154 lb, so change both.
  mexico: () => ({
    shipmentcreation_mximport_unsupported_countries: '',
    shipmentcreation_importshipmenttotalweight_max_kg: '',
    shipmentcreation_importshipmenttotalweight_max_lbs: '',
    shipmentcreation_importmaxdeclaredvalue: '',
    shipmentcreation_importmaxinsuredvalue: '',
    shipmentcreation_mxxkt_totalshipmentweight: '',
  }),

  // GB fills NI_Servicearea and UKIMS_Code, which are empty elsewhere.
  invoices: () => ({
    shipmentcreation_addCharges_max: '5',
    shipmentcreation_shipitem_max: '99',
    lineitem_weight_number_decimal: list(['number', '4'], ['decimal', '2']),
    shipmentcreation_invoicenumber_mandatory: 'N',
    shipmentcreation_digitalcustomsinvoice_supported: 'Y',
    walkflow_allow_skipinvoice: 'Y',
    non_account_own_invoice_flow: 'Y',
    account_own_invoice_flow: 'Y',
    shipmentcreation_showexportimportinfo: 'Y',
    shipmentcreation_disablevat22_domestic: 'Y',
    NI_Servicearea: '',
    UKIMS_Regex: '',
    UKIMS_Code: '',
    shipmentcreation_enable_mrn: 'both',
    shipmentcreation_enable_printAdditional: 'both',
    shipmentcreation_mrnitem_max: '15',
    shipmentcreation_mrnno_regexvalidation: '',
  }),

  // No country has exceptions to these. File types are parts of one entry, joined by "^", while
  // dimensions are two entries: width^135|height^105.
  uploads: () => ({
    shipmentcreation_invoice_upload_max: '3',
    shipmentcreation_add_invoice_upload_max: '5',
    shipmentcreation_invoice_type: 'JPG^JPE^JPEG^GIF^PNG^TIFF^PDF',
    shipmentcreation_invoice_maxsize: '6270',
    shipmentcreation_digitalsignature_type: 'JPG^JPEG^PNG',
    shipmentcreation_digitalsignature_maxsize: '1000',
    shipmentcreation_digitalsignature_dimension: list(['width', '135'], ['height', '105']),
    shipmentcreation_companylogo_type: 'JPG^JPEG^PNG',
    shipmentcreation_companylogo_maxsize: '1000',
    shipmentcreation_companylogo_dimension: list(['width', '135'], ['height', '105']),
  }),

  // The US has 'IP' as its provider and the other countries 'WL'. Both payment redirects lead to
  // the same page, whichever provider is set.
  payments: ({ origin }) => ({
    paymentProvider: 'WL',
    shipmentcreation_showsupportedpayment: 'Y',
    shipmentcreation_payredirect_url: `${origin}/pages/payment/done`,
    ixoPayRedirectUrl: `${origin}/pages/payment/done`,
    shipmentcreation_payment_schedulerlimit: '30000',
    show_paymentURL: 'N',
    hide_payment_browser_close_btn: '',
    shipmentcreation_plivexredirect_url: `${origin}/pages/shipping-portal/`,
  }),
};

/** Where a country is unlike the others, so that every road through the app has one that leads there. */
const OWN: Partial<Record<HomeCountry, Values>> = {
  DE: { same_pickupdropoff_rate: 'N', twoStep_legal_page: 'Y' },
  NL: { enable_iframe_lokra: 'N', split_account_vat: 'Y' },
  FR: { checkboxVAT: 'Y', hide_declaredvalue: 'Hide Declared Value for DOCUMENT shipments' },
  GB: { map_display: 'map', NI_Servicearea: 'BFS', UKIMS_Code: 'UKM' },
  IE: { api_awb_encryption: 'N', api_mobile_encryption: 'N', standalone_pickup_option: WAYBILL },
  PT: { mandateAddress_registration: 'Y' },
  ES: { direct_callforbooking: '+34910000000', callforbooking_disclaimer: 'Y', shipmentcreation_override_CFB_fromme: 'N' },
  IT: { hide_rate_tariff: 'Y', shipmentcreation_maskingtariff_format: '—' },
  SE: { hide_termsNcondition: 'Y' },
  PL: { doc_desc_setting: 'ENABLED_OVERWRITE_NOT_ALLOWED_ADDITIONAL_DESCRIPTION' },
  CH: { address_service: '', doc_desc_setting: 'DISABLED' },
  US: { paymentProvider: 'IP', shipmentcreation_nonaccount_maxweight: '150' },
  CA: { shipmentcreation_support_labelfree: 'N', clickflow_shippingType: 'PACKAGE' },
  MX: {
    shipmentcreation_mximport_unsupported_countries: 'CU^KP',
    shipmentcreation_importshipmenttotalweight_max_kg: '70',
    shipmentcreation_importshipmenttotalweight_max_lbs: '154',
    shipmentcreation_importmaxdeclaredvalue: '1000^USD',
    shipmentcreation_importmaxinsuredvalue: '1000^USD',
    shipmentcreation_mxxkt_totalshipmentweight: '0.5',
  },
  BR: { shipmentcreation_invoicenumber_mandatory: 'Y', hide_declaredvalue: 'Hide Declared Value for DOMESTIC shipments' },
  SG: { guest_shp_verify_method: 'CAPTCHA', guest_pu_verify_method: 'CAPTCHA' },
  JP: { transliteration_service: 'Y', ULVO_NON_ASCII_INPUT: '[ -~\\u3000-\\u30ff\\u4e00-\\u9fff\\uff01-\\uff9f]' },
  KR: {
    registration_consent: 'Y',
    createShipment_consent: 'Y',
    schedulePickup_consent: 'Y',
    liveChat_consent: 'Y',
    transliteration_service: 'Y',
    ULVO_NON_ASCII_INPUT: '[ -~\\uac00-\\ud7a3]',
  },
  CN: {
    legacy_consent_enabled: 'Y',
    map_display: 'hide',
    transliteration_service: 'Y',
    ULVO_NON_ASCII_INPUT: '[ -~\\u4e00-\\u9fff]',
  },
  HK: { append_territory: 'Y' },
  AU: { standalone_pickup_option: OWN_ACCOUNT },
  ZA: { baremetal_settings: 'Y', darkmode: 'N' },
};

export interface CountrySetting {
  /**
   * The module isn't part of the id, so a name may occur in one module only, or two settings of a
   * country would share an id.
   */
  _id: string;
  module: string;
  name: string;
  value: string;
}

/** All settings of a country; none where the app isn't offered. */
export function settingsOf(countryCd: HomeCountry, origin: string): CountrySetting[] {
  const home: Home = { countryCd, languages: HOME_COUNTRIES[countryCd], origin };
  // An exception replaces a value unless it is undefined or null, so an empty text counts: CH gets
  // '' for address_service and not 'ULVO'. With || it would fall back to the usual value. For the
  // US, paymentProvider comes out with the id US-paymentProvider, the module payments and the
  // value 'IP'.
  return Object.entries(COMMON).flatMap(([module, values]) =>
    Object.entries({ ...values(home) }).map(([name, value]) => ({
      _id: `${countryCd}-${name}`,
      module,
      name,
      value: OWN[countryCd]?.[name] ?? value,
    })),
  );
}

/** What a service point must be able to do: by whether a label is needed, and whether the sender has an account. */
function capabilities(flow: '' | '_walkFlow' | '_clickFlow'): Values {
  // The flow is added to the end of each name, and an empty one gives the plain names. Called for
  // three flows, this yields twelve settings. The account decides the first number, 81 or 82, and
  // the label the rest: 75,76 where it is labelfree, otherwise 74.
  return {
    [`servicepointlocator_labelfreeaccount_capabilities${flow}`]: '81,75,76',
    [`servicepointlocator_labelfreenonaccount_capabilities${flow}`]: '82,75,76',
    [`servicepointlocator_nonlabelfreeaccount_capabilities${flow}`]: '81,74',
    [`servicepointlocator_nonlabelfreenonaccount_capabilities${flow}`]: '82,74',
  };
}
