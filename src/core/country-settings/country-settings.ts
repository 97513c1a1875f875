/*
 * Turns the name and text pairs that a country sends into typed members of the two settings
 * records that Globals holds. A table links a setting's name to one member and to the converter
 * for its text. Applying settings walks this table, not the list that was sent, so a name without
 * a row changes no member. For both records it collects a partial set of changes and hands it to
 * Globals, one call per record. The country code kept in the general settings tells the next call
 * whether the country has changed, and with it whether members that weren't sent keep their value
 * or fall back to the default.
 */
import { GeneralSettings } from '../globals/general-settings';
import { Globals } from '../globals/globals';
import { NotificationSettings } from '../globals/notification-settings';
import { CountrySetting } from '../records/country-setting';
import * as names from './setting-names';

/** A setting's name, the member of the record that holds it, and how its text becomes the member's value. */
type Row<T> = { [M in keyof T]-?: readonly [name: string, member: M, convert: (value: string) => T[M]] }[keyof T];

/**
 * The converters get a text that was really sent: null and missing values are replaced by the
 * default before a converter is called. An empty text does reach them, and this one keeps it, so a
 * setting sent as "" is held as "" even where the default is undefined.
 */
const text = (value: string) => value;
/** The number that the text begins with. */
const wholeNumber = (value: string) => {
  // parseInt skips leading blanks and stops at the first character that isn't a digit, so " 15
  // minutes" gives 15 and "12.7" gives 12. The radix keeps a text such as "0x10" from being read
  // as hexadecimal; it gives 0.
  const number = parseInt(value, 10);
  // Testing for NaN and not for a falsy number keeps a real 0. A text without a leading number,
  // the empty one included, becomes undefined and not the record's default, so readers of these
  // members have to expect undefined.
  return Number.isNaN(number) ? undefined : number;
};
/**
 * Takes either case but nothing longer: "y" gives true, "Yes" and "" give false. The members
 * filled this way are booleans and can be tested directly, unlike those that keep the text "Y" or
 * "N", where "N" is truthy too.
 */
const isYes = (value: string) => value === 'Y' || value === 'y';
/**
 * Stricter than isYes: a small "y" becomes "N", as does every other text but "Y". The result stays
 * a text, so it has to be compared with "Y"; used as a condition, "N" would count as true.
 */
const yesOrNo = (value: string) => (value === 'Y' ? 'Y' : 'N');
/**
 * Only the empty text becomes the number 0. Other texts stay as they are, so "5000" is held as the
 * text "5000" and "0" as the text "0", since a text that isn't empty is truthy. Whoever calculates
 * with the member must convert it first.
 */
const orZero = (value: string) => value || 0;

/** By the record that holds them. What isn't named here is stored, and asked for by name. */
export const COUNTRY_SETTINGS: {
  /**
   * Row is a union with one tuple type per member, so the compiler checks the member and its
   * converter as a pair: isYes beside a member that holds text doesn't compile. The setting's name
   * is a plain string and isn't checked against anything, so a wrong name goes unnoticed by the
   * compiler and the member then never gets what the country sent.
   */
  readonly notificationSettings: readonly Row<NotificationSettings>[];
  /**
   * To take over a further setting, add its member to the record's class, with its default there,
   * and a row here. The default matters as much as the converter, because it is what the member
   * returns to after a change of country. A member without a row is left alone by a change of
   * country as well.
   */
  readonly generalSettings: readonly Row<GeneralSettings>[];
} = {
  notificationSettings: [
    [names.COUNTRYSETTINGS_INFO_NOTIFICATION, 'notifyInfoCountryLvl', text],
    [names.COUNTRYSETTINGS_OFFER_NOTIFICATION, 'notifyPromotionCountryLvl', text],
    [names.COUNTRYSETTINGS_FROMME_NOTIFICATION, 'notifyFromMeShipmentCountryLvl', text],
    [names.COUNTRYSETTINGS_TOME_NOTIFICATION, 'notifyToMeShipmentCountryLvl', text],
    [names.COUNTRYSETTINGS_INVORA_NOTIFICATION, 'notifyInvoraCountryLvl', text],
    [names.COUNTRYSETTINGS_INVORA_ENCRYPTION, 'invoraEncryption', text],
  ],

  generalSettings: [
    // Notifications
    [names.COUNTRYSETTINGS_ENABLE_NOTIFICATION_PERMISSION, 'enableNotificationPermission', isYes],
    [names.COUNTRYSETTINGS_NOTIFICATION_PERMISSION, 'notificationPermissionThreshold', wholeNumber],

    // Sign-in, registration, consent and terms
    [names.COUNTRYSETTINGS_ETAC_EXPIRY, 'etacExpiryDuration', wholeNumber],
    [names.COUNTRYSETTINGS_EPIN_EXPIRY, 'epinExpiryDuration', wholeNumber],
    [names.COUNTRYSETTINGS_OLDPASSWORDREUSE_SETTINGS, 'oldPasswordReuseSettings', text],
    [names.COUNTRYSETTINGS_NEWREG_EMAIL_BLOCK_INTERVAL, 'newRegEmailBlockInterval', text],
    [names.COUNTRYSETTINGS_API_AWB_ENCRYPTION, 'enableAWBEncryption', yesOrNo],
    [names.COUNTRYSETTINGS_API_MOBILE_ENCRYPTION, 'enableMobileEncryption', yesOrNo],
    [names.COUNTRYSETTINGS_MANDATEADDRESS_REGISTRATION, 'mandateAddressRegistration', text],
    [names.COUNTRYSETTINGS_GUEST_SHP_VERIFY_METHOD, 'guestShipmentVerifyMethod', text],
    [names.COUNTRYSETTINGS_GUEST_PU_VERIFY_METHOD, 'guestPickupVerifyMethod', text],
    [names.COUNTRYSETTINGS_CREATESHIPMENT_CONSENT, 'createShipmentConsent', text],
    [names.COUNTRYSETTINGS_SCHEDULEPICKUP_CONSENT, 'schedulePickupConsent', text],
    [names.COUNTRYSETTINGS_REGISTRATION_CONSENT, 'registrationConsent', text],
    [names.COUNTRYSETTINGS_LIVECHAT_CONSENT, 'liveChatConsent', text],
    [names.COUNTRYSETTINGS_LEGACY_CONSENT_ENABLED, 'legacyConsentEnabled', text],
    [names.COUNTRYSETTINGS_HIDE_TERMSNCONDITION, 'hideTermsNCondition', text],
    [names.COUNTRYSETTINGS_TWO_STEP_LEGAL_SETTINGS, 'twoStepLegalSettings', text],

    // Chat and contact
    [names.COUNTRYSETTINGS_CHAT_URL, 'chatUrl', text],
    [names.COUNTRYSETTINGS_CHAT_URL_V2, 'jrdURLV2', text],
    [names.COUNTRYSETTINGS_JRD_AVAILABILITY_REST_API, 'jrdAvailabilityRestApi', text],
    [names.COUNTRYSETTINGS_JRD_ALLOW_QUEUING, 'jrdAllowQueuing', text],
    [names.COUNTRYSETTINGS_CHAT_MODULES, 'chatModules', text],
    [names.COUNTRYSETTINGS_CHAT_AGENT_NOTAVAILABLE_HIDE, 'chatAgentNotAvailableHide', text],
    [names.COUNTRYSETTINGS_JRD_INCLUDE_AWB, 'jrdIncludeAWB', text],
    [names.COUNTRYSETTINGS_DISPLAY_CONTACTUS, 'contactusDisplay', text],
    [names.COUNTRYSETTINGS_DISPLAY_PHONE_NUMBER_FROM_MENU, 'phoneNumberFromMenuDisplay', text],

    // Maps, address forms and the service point locator
    [names.COUNTRYSETTINGS_MAP_API, 'googleMapApiKey', text],
    [names.COUNTRYSETTINGS_GOOGLE_MAPS_URL, 'googleMapURL', text],
    [names.COUNTRYSETTINGS_BING_MAPS_URL, 'bingMapsURL', text],
    [names.COUNTRYSETTINGS_BAIDU_MAPS_URL, 'baiduMapsURL', text],
    [names.COUNTRYSETTINGS_NAVER_MAPS_URL, 'naverMapsURL', text],
    [names.COUNTRYSETTINGS_MAP_DISPLAY, 'mapDisplay', text],
    [names.COUNTRYSETTINGS_MAP_TYPE, 'mapType', text],
    [names.COUNTRYSETTINGS_USE_PROFILE_COUNTRY_MAP, 'useProfileCountryMap', text],
    [names.COUNTRYSETTINGS_GOOGLE_UNSUPPORTEDCOUNTRIES, 'googleMapsUnsupportedCountries', text],
    [names.COUNTRYSETTINGS_ADDRESS_WIDGET_UNSUPPORTEDCOUNTRIES, 'addressWidgetUnsupportedCountries', text],
    [names.COUNTRYSETTINGS_BING_SUPPORTEDCOUNTRIES, 'bingMapsSupportedCountries', text],
    [names.COUNTRYSETTINGS_ADDRESS_WIDGET_API_KEY, 'addressWidgetApiKey', text],
    [names.COUNTRYSETTINGS_ADDRESS_WIDGET_BASE_URL, 'addressWidgetBaseUrl', text],
    [names.COUNTRYSETTINGS_DISPLAY_GOOGLE_MAP, 'googleMapDisplay', text],
    [names.COUNTRYSETTINGS_DISPLAY_GOOGLE_MAP_DISABLED_LIST, 'googleMapDisplayDisabledList', text],
    [names.COUNTRYSETTINGS_ADDRESS_SERVICE, 'addressService', text],
    [names.COUNTRYSETTINGS_ADDRESS_FIELDS_SETTINGS, 'fieldsDisplay', text],
    [names.COUNTRYSETTINGS_ULVO_NON_ASCII_INPUT, 'ULVONonASCIIInput', text],
    [names.COUNTRYSETTINGS_TRNASLITERATION_SERVICE, 'transliterationService', text],
    [names.COUNTRYSETTINGS_APPEND_TERRITORY, 'appendTerritory', text],
    [names.COUNTRYSETTINGS_SERVICEPOINTLOCATOR_WSB_KEY, 'servicePointLocatorWsbKey', text],
    [names.COUNTRYSETTINGS_SERVICEPOINTLOCATOR_URL, 'servicePointLocatorUrl', text],
    [names.COUNTRYSETTINGS_QVX_SERVICEPOINTLOCATOR_URL, 'servicePointLocatorQVXUrl', text],
    [names.COUNTRYSETTINGS_ENABLE_IFRAME_LOKRA, 'enableIframeLOKRA', text],

    // Delivery preference and delivery changes
    [names.COUNTRYSETTINGS_DELIVERYPREFERENCE_DOMAIN_URL, 'deliveryPreferenceDomainURL', text],
    [names.COUNTRYSETTINGS_DELIVERYPREFERENCE_API, 'deliveryPreferenceApiKey', text],
    [names.COUNTRYSETTINGS_DELIVERYPREFERENCE_URL, 'deliveryPreferenceURL', text],
    [names.COUNTRYSETTINGS_VYD_HOSTNAME_SETTINGS, 'vydHostnameSettings', text],
    [names.COUNTRYSETTINGS_VYD_CHANGEDELIVERY_V2, 'vydNewIframeFlag', text],
    [names.COUNTRYSETTINGS_VYD_LOCALTION_URL, 'vydLocationURL', text],

    // App-wide features, reviews, analytics and surveys
    [names.COUNTRYSETTINGS_DISPLAY_CALENDAR_LANGUAGES, 'calendarLanguages', text],
    [names.COUNTRYSETTINGS_BAREMETAL_SETTINGS, 'bareMetalSettings', text],
    [names.COUNTRYSETTINGS_IPHONE_MODELS, 'iPhoneModels', text],
    [names.COUNTRYSETTINGS_QUOTATION_EXTERNAL_URL, 'quotationEnableURL', text],
    [names.COUNTRYSETTINGS_CALLFORBOOKING, 'externalShipmentBookingURL', text],
    [names.COUNTRYSETTINGS_DIRECT_CALLFORBOOKING, 'directCFBPhoneNo', text],
    [names.COUNTRYSETTINGS_EXPRESSACCOUNT_REQUESTACCLINK, 'expressAccRequestAccShow', text],
    [names.COUNTRYSETTINGS_PROMOCODE_ENABLED, 'promoCodeEnabled', text],
    [names.COUNTRYSETTINGS_INAPP_REVIEW, 'inAppReview', text],
    [names.COUNTRYSETTINGS_INAPP_REVIEW_MODULES, 'inAppReviewModules', text],
    [names.COUNTRYSETTINGS_INAPP_REVIEW_INTERVAL_DAYS, 'inAppReviewIntervalDays', text],
    [names.COUNTRYSETTINGS_ENABLE_ADOBE_ANALYTICS, 'enableAdobeAnalytics', isYes],
    [names.COUNTRYSETTINGS_MEDALLIA_ENABLED, 'enableMedalliaSdkCountryLvl', isYes],
    [names.COUNTRYSETTINGS_MEDALLIA_SURVEY_DISPLAY_DELAY, 'medalliaSurveyDisplayDelay', orZero],

    // Schedule pickup
    [names.COUNTRYSETTINGS_SCHEDULEPICKUP_RETRY_LIMIT, 'schedulePickupRetryLimit', wholeNumber],
    [names.COUNTRYSETTINGS_MAX_PICKUP_WEIGHT, 'schedulePickupMaxWeight', wholeNumber],
    [names.COUNTRYSETTINGS_SCHEDULEPICKUP_CREATE_ACCOUNT, 'schedulePickupCreateAcc', text],
    [names.COUNTRYSETTINGS_STANDALONE_PICKUP_OPTION, 'schedulepickupOption', text],
    [names.COUNTRYSETTINGS_PICKUP_LARGESTPACKAGE_NUMBER_DECIMAL, 'spLargestPackageNumDec', text],

    // Shipment creation: limits, documents, formats and customs
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_ADDCHARGES_MAX, 'shipmentCreationAddChargesMax', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_INVOICEUPLOAD_MAX, 'shipmentCreationInvoiceUploadMax', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_ADDINVOICEUPLOAD_MAX, 'shipmentCreationAddInvoiceUploadMax', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_REFNUM_VALIDITY, 'shipmentCreationRefNumValidity', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_SHIPITEM_MAX, 'shipmentCreationShipItemMax', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_CALENDAR_DAYS, 'shipmentCreationShipCalendarDays', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_PICKUP_CALENDAR_DAYS, 'shipmentCreationPickupCalendarDays', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_CARRIAGETERMS_URL, 'shipmentCreationCarriageTermsURL', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_PROHIBITEDTERMS_URL, 'shipmentCreationProhibitedTermsURL', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_INVOICE_TYPE, 'shipmentCreationInvoiceType', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_INVOICE_MAXSIZE, 'shipmentCreationInvoiceMaxSize', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_INVOICENUM_MANDATORY, 'shipmentCreationInvoiceNumberMandatory', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_DIGITALSIGNATURE_MAXSIZE, 'shipmentCreationDigitalSignatureMaxSize', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_DIGITALSIGNATURE_TYPE, 'shipmentCreationDigitalSignatureType', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_DIGITALSIGNATURE_DIMENSION, 'shipmentCreationDigitalSignatureDimensions', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_COMPANYLOGO_DIMENSION, 'shipmentCreationCompanyLogoDimensions', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_COMPANYLOGO_TYPE, 'shipmentCreationCompanyLogoType', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_COMPANYLOGO_MAXSIZE, 'shipmentCreationCompanyLogoMaxSize', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MAX_PIECES_ALLOWED, 'shipmentCreationMaxPieces', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_UNSUPPORTED_COUNTRIES, 'shipmentCreationUnsupportedCountries', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MXIMPORT_UNSUPPORTED_COUNTRIES, 'shipmentCreationMXImportUnsupportedCountries', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_EMERGENCYSITUATION_INFO, 'shipmentCreationEmergencyText', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_PICKUP_CSNUMBER, 'shipmentCreationPickupCSNumber', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_DCI_SUPPORTED, 'shipmentCreationIsDigitalCustomsInvoiceSupported', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MASKINGTARIFF_FORMAT, 'shipmentCreationMaskingTariff', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MASKINGPICKUPTIME_FORMAT, 'shipmentCreationMaskingPT', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MASKINGTRANSITTIME_FORMAT, 'shipmentCreationMaskingTT', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_DISPLAY_GUIDEDFLOW, 'scDisplayGuidedFlow', text],
    [names.COUNTRYSETTINGS_LINEITEM_WEIGHT_NUMBER_DECIMAL, 'lineItemWeightNumDec', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MAX_DECLARED_VALUE_NON_ACC_USER, 'maxDeclaredValue', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_ENABLE_DECLARED_VALUE_VALIDATION, 'currencyConverterValidationStatus', text],
    [names.COUNTRYSETTINGS_MIN_DECLARED_VALUE, 'minimumDeclaredValue', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_HIDE_DECLAREDVALUE, 'hideDeclaredValueSettings', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_SHOWSUPPORTEDPAYMENT, 'shipmentCreationShowSupportedPayment', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_SHOWEXPORTIMPORTINFO, 'shipmentCreationShowExportImportInfo', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_DISABLEVAT22_DOMESTIC, 'shipmentCreationDisableVAT22', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_DOC_DESC_SETTING, 'shipmentCreationDocDescSetting', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTSHIPMENTTOTALWEIGHT_MAX_KG, 'shipmentCreationMaxShipmentTotalWeightKG', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTSHIPMENTTOTALWEIGHT_MAX_LBS, 'shipmentCreationMaxShipmentTotalWeightLBS', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTMAXDECLAREDVALUE, 'shipmentCreationImportMaxDeclaredValue', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTMAXINSUREDVALUE, 'shipmentCreationImportMaxInsuredValue', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MXXKT_TOTALSHIPMENTWEIGHT, 'shipmentCreationMXXKTTotalShipmentWeight', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_ENABLE_MRN, 'scEnableMRN', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_ENABLE_PRINTADDITIONAL, 'scEnablePrintAdditionalDoc', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MRNITEM_MAX, 'shipmentCreationMRNItemMax', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_MRNNO_REGEXVALIDATION, 'shipmentCreationMRNNoRegex', text],
    [names.COUNTRYSETTINGS_NI_SERVICE_AREA, 'serviceArea_NI', text],
    [names.COUNTRYSETTINGS_UKIMS_REGEX, 'shipmentCreationUKIMSNoRegex', text],
    [names.COUNTRYSETTINGS_UKIMS_CODE, 'shipmentCreationUKIMSCode', text],

    // Shipment creation: flows, rates and payment
    [names.COUNTRYSETTINGS_HIDE_RATE_TARIFF, 'ratesTariffMasking', text],
    [names.COUNTRYSETTINGS_RATES_GARVIO_URL, 'garvioURL', text],
    [names.COUNTRYSETTINGS_SAME_PICKUPDROPOFF_RATE, 'samePickupDropoffRate', text],
    [names.COUNTRYSETTINGS_WALK_ALLOW_DOMESTIC_SHIPMENT, 'walkAllowDomesticShipment', text],
    [names.COUNTRYSETTINGS_CLICK_ALLOW_DOMESTIC_SHIPMENT_ACCOUNT, 'clickAllowDomesticShipmentAccount', text],
    [names.COUNTRYSETTINGS_CLICK_ALLOW_DOMESTIC_SHIPMENT_NONACCOUNT, 'clickAllowDomesticShipmentNonAccount', text],
    [names.COUNTRYSETTINGS_CALL_ALLOW_DOMESTIC_SHIPMENT, 'callAllowDomesticShipment', text],
    [names.COUNTRYSETTINGS_WALKFLOW_ALLOW_SKIPINVOICE, 'walkFlowAllowSkipInvoice', text],
    [names.COUNTRYSETTINGS_CLICKFLOW_SHIPPINGTYPE, 'clickFlowShippingType', text],
    [names.COUNTRYSETTINGS_WALKFLOW_SHIPPINGTYPE, 'walkFlowShippingType', text],
    [names.COUNTRYSETTINGS_NONACCOUNT_OWN_INVOICE_FLOW, 'nonAccountOwnInvoiceFlow', text],
    [names.COUNTRYSETTINGS_ACCOUNT_OWN_INVOICE_FLOW, 'accountOwnInvoiceFlow', text],
    [names.COUNTRYSETTINGS_LABELFREE_CONFIG, 'scLabelFreeConfig', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_SUPPORT_LABELFREE, 'shipmentCreationSupportLabelfree', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_OVERRIDE_CFB_FROMME, 'shipmentCreationOverrideCFBFromMe', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_PLIVEXREDIRECT_URL, 'scPlivexRedirectURL', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_PAYREDIRECT_URL, 'shipmentCreationPayRedirectURL', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_PAYMENT_SCHEDULERLIMIT, 'shipmentCreationPaySchedulerLimit', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_PAYMENTPROVIDER, 'shipmentCreationPaymentProvider', text],
    [names.COUNTRYSETTINGS_SHIPMENTCREATION_IXOPAYREDIRECTURL, 'shipmentCreationIXOPayRedirectURL', text],
    [names.COUNTRYSETTINGS_SHOW_PAYMENTURL, 'showPaymentURL', text],
    [names.COUNTRYSETTINGS_HIDE_PAYMENT_BROWSER_CLOSE_BTN, 'hidePaymentBrowserCloseBtn', text],
    [names.COUNTRYSETTINGS_CHECKBOX_VAT, 'checkboxVATEnabled', text],
    [names.COUNTRYSETTINGS_SPLIT_ACCOUNT_VAT, 'splitAccountVATEnabled', text],
  ],
};

/**
 * Takes over all settings that a country sent. What it didn't send stays as it was, but after a change of country it has its default:
 * nobody calls the former country's phone number.
 */
export function applyCountrySettings(globals: Globals, settings: readonly CountrySetting[], ctryCd: string): void {
  // Looks settings up by name alone; the module of a setting plays no part. If a name occurs twice
  // in the list, the later entry wins. A null value still makes an entry, which matters below:
  // sent as null and not sent at all are treated differently while the country stays the same.
  const sent = new Map(settings.map(({ name, value }) => [name, value]));
  // Must be worked out before the general settings are written, because that write stores the new
  // code and the comparison would then find no change. The comparison is exact, so "be" after "BE"
  // counts as another country. While no code is held yet, the first country counts as new too, and
  // members that it doesn't send are set to their defaults.
  const isNewCountry = globals.generalSettings().countrySettingsCtryCd !== ctryCd;
  // Both records get the same answer about the country, so the notification settings of a former
  // country are reset along with the general ones. The defaults come from a newly made record, not
  // from the one in use, whose members may already hold the former country's values.
  globals.setNotificationSettings(changesOf(COUNTRY_SETTINGS.notificationSettings, new NotificationSettings(), sent, isNewCountry));
  // The general settings go second because they carry the country code. Until this call the former
  // code is still held, so if the work stopped after the notification settings, the next run would
  // see a new country again and repeat the whole reset. The code has no row in the table and is
  // therefore added by hand, even if no setting was sent.
  globals.setGeneralSettings({
    ...changesOf(COUNTRY_SETTINGS.generalSettings, new GeneralSettings(), sent, isNewCountry),
    countrySettingsCtryCd: ctryCd,
  });
}

/**
 * Collects what has to change in one record, without touching the record itself. Say "BE" sent a
 * phone number and a chat address. If "BE" then sends only a new chat address, the result holds
 * chatUrl alone and the phone number stays. If "NL" sends only a map type, the result holds a
 * value for every row: the map type as sent, and the defaults for the others, which clears the
 * phone number.
 */
function changesOf<T extends object>(rows: readonly Row<T>[], defaults: T, sent: Map<string, string>, isNewCountry: boolean): Partial<T> {
  // Starts empty and not as a copy of the defaults: a member that is put in here replaces the held
  // one, so filling in all of them would wipe settings that the same country merely didn't repeat.
  const changes: Partial<T> = {};
  for (const [name, member, convert] of rows) {
    // Asks has and not get, since get can't tell a missing setting from one whose value is
    // undefined. Skipping leaves the member out of the result altogether. For a new country
    // nothing is skipped, and a missing setting goes on to the default below.
    if (!sent.has(name) && !isNewCountry) continue;
    const value = sent.get(name);
    // The loose comparison catches both undefined, for a setting that a new country didn't send,
    // and null, for one sent without a value. So a null resets the member even while the country
    // stays the same: map_type sent as null is held as "". An empty text is no such case and goes
    // to the converter. Testing for a falsy value here would turn a chat_url sent as "" into its
    // default, undefined.
    changes[member] = value == null ? defaults[member] : convert(value);
  }
  // Empty if the country is the same and sent nothing that this table names. A key may also be
  // present with undefined as its value, for instance from wholeNumber, and that is a change like
  // any other.
  return changes;
}
