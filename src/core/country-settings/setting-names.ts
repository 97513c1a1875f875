/** Names of the settings that the backend sends for a country. */
// Notifications
export const COUNTRYSETTINGS_INFO_NOTIFICATION = 'info_notification';
export const COUNTRYSETTINGS_OFFER_NOTIFICATION = 'offer_notification';
export const COUNTRYSETTINGS_FROMME_NOTIFICATION = 'fromme_notification';
export const COUNTRYSETTINGS_TOME_NOTIFICATION = 'tome_notification';
export const COUNTRYSETTINGS_INVORA_NOTIFICATION = 'invora_notification';
export const COUNTRYSETTINGS_INVORA_ENCRYPTION = 'invora_password_encryption';
export const COUNTRYSETTINGS_ENABLE_NOTIFICATION_PERMISSION = 'enable_notification_permission';
export const COUNTRYSETTINGS_NOTIFICATION_PERMISSION = 'notification_permission';

// Sign-in, registration, consent and terms
export const COUNTRYSETTINGS_ETAC_EXPIRY = 'etac_expiry';
export const COUNTRYSETTINGS_EPIN_EXPIRY = 'epin_expiry';
export const COUNTRYSETTINGS_OLDPASSWORDREUSE_SETTINGS = 'old_password_reuse';
export const COUNTRYSETTINGS_NEWREG_EMAIL_BLOCK_INTERVAL = 'newReg_email_block_interval';
export const COUNTRYSETTINGS_API_AWB_ENCRYPTION = 'api_awb_encryption';
export const COUNTRYSETTINGS_API_MOBILE_ENCRYPTION = 'api_mobile_encryption';
export const COUNTRYSETTINGS_MANDATEADDRESS_REGISTRATION = 'mandateAddress_registration';
export const COUNTRYSETTINGS_GUEST_SHP_VERIFY_METHOD = 'guest_shp_verify_method';
export const COUNTRYSETTINGS_GUEST_PU_VERIFY_METHOD = 'guest_pu_verify_method';
export const COUNTRYSETTINGS_CREATESHIPMENT_CONSENT = 'createShipment_consent';
export const COUNTRYSETTINGS_SCHEDULEPICKUP_CONSENT = 'schedulePickup_consent';
export const COUNTRYSETTINGS_REGISTRATION_CONSENT = 'registration_consent';
export const COUNTRYSETTINGS_LIVECHAT_CONSENT = 'liveChat_consent';
export const COUNTRYSETTINGS_LEGACY_CONSENT_ENABLED = 'legacy_consent_enabled';
export const COUNTRYSETTINGS_HIDE_TERMSNCONDITION = 'hide_termsNcondition';
export const COUNTRYSETTINGS_TWO_STEP_LEGAL_SETTINGS = 'twoStep_legal_page';

// Chat and contact
export const COUNTRYSETTINGS_CHAT_URL = 'chat_url';
export const COUNTRYSETTINGS_CHAT_URL_V2 = 'chat_url_v2';
export const COUNTRYSETTINGS_JRD_AVAILABILITY_REST_API = 'jrd_availability_rest_api';
export const COUNTRYSETTINGS_JRD_ALLOW_QUEUING = 'allow_queuing';
export const COUNTRYSETTINGS_CHAT_MODULES = 'chat_modules';
export const COUNTRYSETTINGS_CHAT_AGENT_NOTAVAILABLE_HIDE = 'hide_chat_agent_notAvailable';
export const COUNTRYSETTINGS_JRD_INCLUDE_AWB = 'jrd_include_awb';
export const COUNTRYSETTINGS_DISPLAY_CONTACTUS = 'hide_contactus_category';
export const COUNTRYSETTINGS_DISPLAY_PHONE_NUMBER_FROM_MENU = 'display_phone_number_from_menu';

// Maps, address forms and the service point locator
export const COUNTRYSETTINGS_MAP_API = 'google_maps_api_key';
export const COUNTRYSETTINGS_GOOGLE_MAPS_URL = 'google_maps_url';
export const COUNTRYSETTINGS_BING_MAPS_URL = 'bing_maps_url';
export const COUNTRYSETTINGS_BAIDU_MAPS_URL = 'baidu_maps_url';
export const COUNTRYSETTINGS_NAVER_MAPS_URL = 'naver_maps_url';
export const COUNTRYSETTINGS_MAP_DISPLAY = 'map_display';
export const COUNTRYSETTINGS_MAP_TYPE = 'map_type';
export const COUNTRYSETTINGS_USE_PROFILE_COUNTRY_MAP = 'use_profile_country_map';
export const COUNTRYSETTINGS_GOOGLE_UNSUPPORTEDCOUNTRIES = 'google_unsupportedcountries';
export const COUNTRYSETTINGS_ADDRESS_WIDGET_UNSUPPORTEDCOUNTRIES = 'addressWidget_unsupportedcountries';
export const COUNTRYSETTINGS_BING_SUPPORTEDCOUNTRIES = 'bing_supportedcountries';
export const COUNTRYSETTINGS_ADDRESS_WIDGET_API_KEY = 'address_widget_api_key';
export const COUNTRYSETTINGS_ADDRESS_WIDGET_BASE_URL = 'address_widget_base_url';
export const COUNTRYSETTINGS_DISPLAY_GOOGLE_MAP = 'display_google_map';
export const COUNTRYSETTINGS_DISPLAY_GOOGLE_MAP_DISABLED_LIST = 'display_google_map_disabled_list';
export const COUNTRYSETTINGS_ADDRESS_SERVICE = 'address_service';
export const COUNTRYSETTINGS_ADDRESS_FIELDS_SETTINGS = 'address_fields_settings';
export const COUNTRYSETTINGS_ULVO_NON_ASCII_INPUT = 'ULVO_NON_ASCII_INPUT';
export const COUNTRYSETTINGS_TRNASLITERATION_SERVICE = 'transliteration_service';
export const COUNTRYSETTINGS_APPEND_TERRITORY = 'append_territory';
export const COUNTRYSETTINGS_SERVICEPOINTLOCATOR_WSB_KEY = 'servicepointlocator_wsb_key';
export const COUNTRYSETTINGS_SERVICEPOINTLOCATOR_URL = 'servicepointlocator_url';
export const COUNTRYSETTINGS_QVX_SERVICEPOINTLOCATOR_URL = 'servicepointlocator_qvxurl';
export const COUNTRYSETTINGS_ENABLE_IFRAME_LOKRA = 'enable_iframe_lokra';

// Delivery preference and delivery changes
export const COUNTRYSETTINGS_DELIVERYPREFERENCE_DOMAIN_URL = 'deliverypreference_domain_url';
export const COUNTRYSETTINGS_DELIVERYPREFERENCE_API = 'deliverypreference_api_key';
export const COUNTRYSETTINGS_DELIVERYPREFERENCE_URL = 'deliverypreference_url';
export const COUNTRYSETTINGS_VYD_HOSTNAME_SETTINGS = 'vyd_hostname_settings';
export const COUNTRYSETTINGS_VYD_CHANGEDELIVERY_V2 = 'vyd_changedelivery_v2';
export const COUNTRYSETTINGS_VYD_LOCALTION_URL = 'vyd_location_url';

// App-wide features, reviews, analytics and surveys
export const COUNTRYSETTINGS_DISPLAY_CALENDAR_LANGUAGES = 'display_calendar_languages';
export const COUNTRYSETTINGS_BAREMETAL_SETTINGS = 'baremetal_settings';
export const COUNTRYSETTINGS_IPHONE_MODELS = 'iphone_models';
export const COUNTRYSETTINGS_QUOTATION_EXTERNAL_URL = 'quotation_external_url';
export const COUNTRYSETTINGS_CALLFORBOOKING = 'CFB';
export const COUNTRYSETTINGS_DIRECT_CALLFORBOOKING = 'direct_callforbooking';
export const COUNTRYSETTINGS_EXPRESSACCOUNT_REQUESTACCLINK = 'expressaccount_requestacclink';
export const COUNTRYSETTINGS_PROMOCODE_ENABLED = 'enable_promocode';
export const COUNTRYSETTINGS_INAPP_REVIEW = 'inapp_review';
export const COUNTRYSETTINGS_INAPP_REVIEW_MODULES = 'inapp_review_modules';
export const COUNTRYSETTINGS_INAPP_REVIEW_INTERVAL_DAYS = 'inapp_review_interval_days';
export const COUNTRYSETTINGS_ENABLE_ADOBE_ANALYTICS = 'enable_adobe_analytics';
export const COUNTRYSETTINGS_MEDALLIA_ENABLED = 'medallia_enabled';
export const COUNTRYSETTINGS_MEDALLIA_SURVEY_DISPLAY_DELAY = 'medallia_survey_display_delay';

// Schedule pickup
export const COUNTRYSETTINGS_SCHEDULEPICKUP_RETRY_LIMIT = 'schedule_pickup_retry_limit';
export const COUNTRYSETTINGS_MAX_PICKUP_WEIGHT = 'max_pickup_weight';
export const COUNTRYSETTINGS_SCHEDULEPICKUP_CREATE_ACCOUNT = 'schedule_pickup_create_account';
export const COUNTRYSETTINGS_STANDALONE_PICKUP_OPTION = 'standalone_pickup_option';
export const COUNTRYSETTINGS_PICKUP_LARGESTPACKAGE_NUMBER_DECIMAL = 'schedule_largestpackage_number_decimal';

// Shipment creation: limits, documents, formats and customs
export const COUNTRYSETTINGS_SHIPMENTCREATION_ADDCHARGES_MAX = 'shipmentcreation_addCharges_max';
export const COUNTRYSETTINGS_SHIPMENTCREATION_INVOICEUPLOAD_MAX = 'shipmentcreation_invoice_upload_max';
export const COUNTRYSETTINGS_SHIPMENTCREATION_ADDINVOICEUPLOAD_MAX = 'shipmentcreation_add_invoice_upload_max';
export const COUNTRYSETTINGS_SHIPMENTCREATION_REFNUM_VALIDITY = 'shipmentcreation_refnum_validity';
export const COUNTRYSETTINGS_SHIPMENTCREATION_SHIPITEM_MAX = 'shipmentcreation_shipitem_max';
export const COUNTRYSETTINGS_SHIPMENTCREATION_CALENDAR_DAYS = 'shipmentcreation_calendar_days';
export const COUNTRYSETTINGS_SHIPMENTCREATION_PICKUP_CALENDAR_DAYS = 'shipmentcreation_pickup_calendar_days';
export const COUNTRYSETTINGS_SHIPMENTCREATION_CARRIAGETERMS_URL = 'shipmentcreation_carriageterms_url';
export const COUNTRYSETTINGS_SHIPMENTCREATION_PROHIBITEDTERMS_URL = 'shipmentcreation_prohibitedterms_url';
export const COUNTRYSETTINGS_SHIPMENTCREATION_INVOICE_TYPE = 'shipmentcreation_invoice_type';
export const COUNTRYSETTINGS_SHIPMENTCREATION_INVOICE_MAXSIZE = 'shipmentcreation_invoice_maxsize';
export const COUNTRYSETTINGS_SHIPMENTCREATION_INVOICENUM_MANDATORY = 'shipmentcreation_invoicenumber_mandatory';
export const COUNTRYSETTINGS_SHIPMENTCREATION_DIGITALSIGNATURE_MAXSIZE = 'shipmentcreation_digitalsignature_maxsize';
export const COUNTRYSETTINGS_SHIPMENTCREATION_DIGITALSIGNATURE_TYPE = 'shipmentcreation_digitalsignature_type';
export const COUNTRYSETTINGS_SHIPMENTCREATION_DIGITALSIGNATURE_DIMENSION = 'shipmentcreation_digitalsignature_dimension';
export const COUNTRYSETTINGS_SHIPMENTCREATION_COMPANYLOGO_DIMENSION = 'shipmentcreation_companylogo_dimension';
export const COUNTRYSETTINGS_SHIPMENTCREATION_COMPANYLOGO_TYPE = 'shipmentcreation_companylogo_type';
export const COUNTRYSETTINGS_SHIPMENTCREATION_COMPANYLOGO_MAXSIZE = 'shipmentcreation_companylogo_maxsize';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MAX_PIECES_ALLOWED = 'shipmentcreation_max_pieces_allowed';
export const COUNTRYSETTINGS_SHIPMENTCREATION_UNSUPPORTED_COUNTRIES = 'shipmentcreation_unsupported_countries';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MXIMPORT_UNSUPPORTED_COUNTRIES = 'shipmentcreation_mximport_unsupported_countries';
export const COUNTRYSETTINGS_SHIPMENTCREATION_EMERGENCYSITUATION_INFO = 'shipmentcreation_emergencysituation_info';
export const COUNTRYSETTINGS_SHIPMENTCREATION_PICKUP_CSNUMBER = 'shipmentcreation_pickup_csnumber';
export const COUNTRYSETTINGS_SHIPMENTCREATION_DCI_SUPPORTED = 'shipmentcreation_digitalcustomsinvoice_supported';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MASKINGTARIFF_FORMAT = 'shipmentcreation_maskingtariff_format';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MASKINGPICKUPTIME_FORMAT = 'shipmentcreation_maskingpickuptime_format';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MASKINGTRANSITTIME_FORMAT = 'shipmentcreation_maskingtransittime_format';
export const COUNTRYSETTINGS_SHIPMENTCREATION_DISPLAY_GUIDEDFLOW = 'shipmentcreation_display_guidedflow';
export const COUNTRYSETTINGS_LINEITEM_WEIGHT_NUMBER_DECIMAL = 'lineitem_weight_number_decimal';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MAX_DECLARED_VALUE_NON_ACC_USER = 'shipmentcreation_max_declared_value';
export const COUNTRYSETTINGS_SHIPMENTCREATION_ENABLE_DECLARED_VALUE_VALIDATION = 'shipmentcreation_enable_declared_value_validation';
export const COUNTRYSETTINGS_MIN_DECLARED_VALUE = 'min_declared_value';
export const COUNTRYSETTINGS_SHIPMENTCREATION_HIDE_DECLAREDVALUE = 'hide_declaredvalue';
export const COUNTRYSETTINGS_SHIPMENTCREATION_SHOWSUPPORTEDPAYMENT = 'shipmentcreation_showsupportedpayment';
export const COUNTRYSETTINGS_SHIPMENTCREATION_SHOWEXPORTIMPORTINFO = 'shipmentcreation_showexportimportinfo';
export const COUNTRYSETTINGS_SHIPMENTCREATION_DISABLEVAT22_DOMESTIC = 'shipmentcreation_disablevat22_domestic';
export const COUNTRYSETTINGS_SHIPMENTCREATION_DOC_DESC_SETTING = 'doc_desc_setting';
export const COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTSHIPMENTTOTALWEIGHT_MAX_KG = 'shipmentcreation_importshipmenttotalweight_max_kg';
export const COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTSHIPMENTTOTALWEIGHT_MAX_LBS = 'shipmentcreation_importshipmenttotalweight_max_lbs';
export const COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTMAXDECLAREDVALUE = 'shipmentcreation_importmaxdeclaredvalue';
export const COUNTRYSETTINGS_SHIPMENTCREATION_IMPORTMAXINSUREDVALUE = 'shipmentcreation_importmaxinsuredvalue';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MXXKT_TOTALSHIPMENTWEIGHT = 'shipmentcreation_mxxkt_totalshipmentweight';
export const COUNTRYSETTINGS_SHIPMENTCREATION_ENABLE_MRN = 'shipmentcreation_enable_mrn';
export const COUNTRYSETTINGS_SHIPMENTCREATION_ENABLE_PRINTADDITIONAL = 'shipmentcreation_enable_printAdditional';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MRNITEM_MAX = 'shipmentcreation_mrnitem_max';
export const COUNTRYSETTINGS_SHIPMENTCREATION_MRNNO_REGEXVALIDATION = 'shipmentcreation_mrnno_regexvalidation';
export const COUNTRYSETTINGS_NI_SERVICE_AREA = 'NI_Servicearea';
export const COUNTRYSETTINGS_UKIMS_REGEX = 'UKIMS_Regex';
export const COUNTRYSETTINGS_UKIMS_CODE = 'UKIMS_Code';

// Shipment creation: flows, rates and payment
export const COUNTRYSETTINGS_HIDE_RATE_TARIFF = 'hide_rate_tariff';
export const COUNTRYSETTINGS_RATES_GARVIO_URL = 'rates_garvio_url';
export const COUNTRYSETTINGS_SAME_PICKUPDROPOFF_RATE = 'same_pickupdropoff_rate';
export const COUNTRYSETTINGS_WALK_ALLOW_DOMESTIC_SHIPMENT = 'walk_allow_domestic_shipment';
export const COUNTRYSETTINGS_CLICK_ALLOW_DOMESTIC_SHIPMENT_ACCOUNT = 'click_allow_domestic_shipment_account';
export const COUNTRYSETTINGS_CLICK_ALLOW_DOMESTIC_SHIPMENT_NONACCOUNT = 'click_allow_domestic_shipment_nonaccount';
export const COUNTRYSETTINGS_CALL_ALLOW_DOMESTIC_SHIPMENT = 'call_allow_domestic_shipment';
export const COUNTRYSETTINGS_WALKFLOW_ALLOW_SKIPINVOICE = 'walkflow_allow_skipinvoice';
export const COUNTRYSETTINGS_CLICKFLOW_SHIPPINGTYPE = 'clickflow_shippingType';
export const COUNTRYSETTINGS_WALKFLOW_SHIPPINGTYPE = 'walkflow_shippingType';
export const COUNTRYSETTINGS_NONACCOUNT_OWN_INVOICE_FLOW = 'non_account_own_invoice_flow';
export const COUNTRYSETTINGS_ACCOUNT_OWN_INVOICE_FLOW = 'account_own_invoice_flow';
export const COUNTRYSETTINGS_LABELFREE_CONFIG = 'shipmentcreation_labelfree_config';
export const COUNTRYSETTINGS_SHIPMENTCREATION_SUPPORT_LABELFREE = 'shipmentcreation_support_labelfree';
export const COUNTRYSETTINGS_SHIPMENTCREATION_OVERRIDE_CFB_FROMME = 'shipmentcreation_override_CFB_fromme';
export const COUNTRYSETTINGS_SHIPMENTCREATION_PLIVEXREDIRECT_URL = 'shipmentcreation_plivexredirect_url';
export const COUNTRYSETTINGS_SHIPMENTCREATION_PAYREDIRECT_URL = 'shipmentcreation_payredirect_url';
export const COUNTRYSETTINGS_SHIPMENTCREATION_PAYMENT_SCHEDULERLIMIT = 'shipmentcreation_payment_schedulerlimit';
export const COUNTRYSETTINGS_SHIPMENTCREATION_PAYMENTPROVIDER = 'paymentProvider';
export const COUNTRYSETTINGS_SHIPMENTCREATION_IXOPAYREDIRECTURL = 'ixoPayRedirectUrl';
export const COUNTRYSETTINGS_SHOW_PAYMENTURL = 'show_paymentURL';
export const COUNTRYSETTINGS_HIDE_PAYMENT_BROWSER_CLOSE_BTN = 'hide_payment_browser_close_btn';
export const COUNTRYSETTINGS_CHECKBOX_VAT = 'checkboxVAT';
export const COUNTRYSETTINGS_SPLIT_ACCOUNT_VAT = 'split_account_vat';

// Asked for by name where they are needed, for the country that is shown there
export const COUNTRYSETTINGS_SERVICEPOINTLOCATOR_QVXURL_V2 = 'servicepointlocator_qvxurl_v2';
export const COUNTRYSETTINGS_SERVICEPOINTLOCATOR_QVXURL_V3 = 'servicepointlocator_qvxurl_v3';
export const COUNTRYSETTINGS_QVX_SERVICEPOINTLOCATOR_URL_WALKFLOW = 'servicepointlocator_qvxurl_walkFlow';
export const COUNTRYSETTINGS_QVX_SERVICEPOINTLOCATOR_URL_CLICKFLOW = 'servicepointlocator_qvxurl_clickFlow';
export const COUNTRYSETTINGS_SERVICEPOINTLOCATORTYPE_WALKFLOW = 'servicepointtypes_walkFlow';
export const COUNTRYSETTINGS_SERVICEPOINTLOCATORTYPE_CLICKFLOW = 'servicepointtypes_clickFlow';
export const COUNTRYSETTINGS_CALLFORBOOKING_DISCLAIMER = 'callforbooking_disclaimer';
export const COUNTRYSETTINGS_NONACC_MAX_WEIGHT = 'shipmentcreation_nonaccount_maxweight';
