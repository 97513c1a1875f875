import { UserAddress } from '../records/user-address';

/**
 * How the app behaves on this device, for this user and in the user's country. Most members are settings that the backend sends for a
 * country: texts in the backend's own form, switches are "Y" or "N". One without a default is unset until its country sends it.
 */
export class GeneralSettings {
  /** The country that sent the settings below. */
  countrySettingsCtryCd?: string;

  // Timing, in milliseconds but for the days
  periodicSyncDelay = 300_000;
  timeOutDelay = 20_000;
  timeOutDelaySC = 60_000;
  /** Older rows of the shipment lists and pickups are deleted. */
  dataCleanupDays = 21;

  // Device
  pushToken?: string;
  remoteNotificationStatus = false;
  appStoreType?: string;
  ipAddress = '';
  /** Names this app to the backend in every request. */
  UIClient = '';
  networkAvailable?: boolean;
  textDirection?: 'rtl' | 'ltr';
  isRTLDirection?: boolean;
  minimumSupportedOSVersion = '';

  // User
  isFingerprintRegistration = false;
  isNewUserRegistered = false;
  isNewAccountForAddAddress = false;
  userDefaultAddress?: UserAddress;
  isFromMeShipmentEnable?: boolean;
  isToMeShipmentEnable?: boolean;

  // Sign-in, registration and legal texts
  /** Minutes that a code sent by SMS is valid. */
  etacExpiryDuration?: number;
  /** Minutes that a PIN sent by e-mail is valid. */
  epinExpiryDuration?: number;
  newRegEmailBlockInterval: string | number = 0;
  oldPasswordReuseSettings?: string;
  twoStepLegalSettings?: string;
  hideTermsNCondition = '';
  registrationConsent = '';
  createShipmentConsent = '';
  schedulePickupConsent = '';
  liveChatConsent = '';
  /** "Y": consent answers aren't kept for a later registration or shipment. */
  legacyConsentEnabled = '';
  mandateAddressRegistration = '';
  /** Phones that recognise a face. */
  iPhoneModels?: string;

  // Notifications, analytics, survey and review
  enableNotificationPermission = false;
  /** Hours between two prompts for the notification permission. */
  notificationPermissionThreshold?: number;
  enableAdobeAnalytics = false;
  enableMedalliaSdkCountryLvl = false;
  /** Milliseconds. */
  medalliaSurveyDisplayDelay: string | number = 0;
  inAppReview?: string;
  inAppReviewModules?: string;
  inAppReviewIntervalDays?: string;

  // Encryption of what requests carry
  enableAWBEncryption: 'Y' | 'N' = 'N';
  enableMobileEncryption: 'Y' | 'N' = 'N';

  // Support
  chatUrl?: string;
  jrdURLV2 = '';
  jrdAvailabilityRestApi?: string;
  jrdAllowQueuing?: string;
  jrdIncludeAWB = '';
  chatModules?: string;
  chatAgentNotAvailableHide?: string;
  /** Contact categories that are hidden. */
  contactusDisplay?: string;
  phoneNumberFromMenuDisplay?: string;

  // Maps and addresses
  googleMapApiKey?: string;
  googleMapDisplay?: string;
  googleMapDisplayDisabledList?: string;
  googleMapURL?: string;
  googleMapsUnsupportedCountries = '';
  mapDisplay = '';
  mapType = '';
  useProfileCountryMap = '';
  bingMapsSupportedCountries = '';
  bingMapsURL = '';
  baiduMapsURL = '';
  naverMapsURL = '';
  addressWidgetApiKey = '';
  addressWidgetBaseUrl = '';
  addressWidgetUnsupportedCountries = '';
  addressService?: string;
  fieldsDisplay?: string;
  /** The characters that address fields take besides Latin ones, as an element of a pattern. */
  ULVONonASCIIInput?: string;
  transliterationService?: string;
  appendTerritory?: string;
  calendarLanguages?: string;
  /** "Y": the country gets a reduced app. */
  bareMetalSettings?: string;

  // Service point locator
  servicePointLocatorUrl?: string;
  servicePointLocatorWsbKey?: string;
  servicePointLocatorQVXUrl?: string;
  servicePointLocatorQVXUrlV2?: string;
  servicePointLocatorQVXUrlV3?: string;
  servicePointLocatorQVXUrlWalkFlow?: string;
  servicePointLocatorQVXUrlClickFlow?: string;
  servicePointLocatorSPTypeWalkFlow?: string;
  servicePointLocatorSPTypeClickFlow?: string;
  servicePointLocatorCapabilityLabelfreeAccount?: string;
  servicePointLocatorCapabilityLabelfreeNonAccount?: string;
  servicePointLocatorCapabilityNonLabelfreeAccount?: string;
  servicePointLocatorCapabilityNonLabelfreeNonAccount?: string;
  servicePointLocatorCapabilityLabelfreeAccountWalkFlow?: string;
  servicePointLocatorCapabilityLabelfreeNonAccountWalkFlow?: string;
  servicePointLocatorCapabilityNonLabelfreeAccountWalkFlow?: string;
  servicePointLocatorCapabilityNonLabelfreeNonAccountWalkFlow?: string;
  servicePointLocatorCapabilityLabelfreeAccountClickFlow?: string;
  servicePointLocatorCapabilityLabelfreeNonAccountClickFlow?: string;
  servicePointLocatorCapabilityNonLabelfreeAccountClickFlow?: string;
  servicePointLocatorCapabilityNonLabelfreeNonAccountClickFlow?: string;
  enableIframeLOKRA = '';

  // Delivery changes and other web sites
  vydHostnameSettings?: string;
  vydNewIframeFlag?: string;
  /** Map sites that the delivery-change page may open. */
  vydLocationURL = '';
  deliveryPreferenceDomainURL?: string;
  deliveryPreferenceURL?: string;
  deliveryPreferenceApiKey?: string;
  /** The address for each language. */
  externalShipmentBookingURL?: string;
  /** "Y": quotes are made there too. */
  quotationEnableURL?: string;
  garvioURL = '';

  // Shipment creation: flows
  scDisplayGuidedFlow = '';
  shipmentCreationUnsupportedCountries = '';
  shipmentCreationMXImportUnsupportedCountries = '';
  walkAllowDomesticShipment = '';
  clickAllowDomesticShipmentAccount = '';
  clickAllowDomesticShipmentNonAccount = '';
  callAllowDomesticShipment = '';
  clickFlowShippingType = '';
  walkFlowShippingType = '';
  shipmentCreationOverrideCFBFromMe = '';
  directCFBPhoneNo = '';
  shipmentCreationPickupCSNumber = '';
  shipmentCreationEmergencyText = '';
  shipmentCreationShowExportImportInfo = '';
  scLabelFreeConfig = '';
  shipmentCreationSupportLabelfree = '';
  guestShipmentVerifyMethod = '';
  guestPickupVerifyMethod = '';
  /** The number that a guest confirmed for this shipment. */
  shipmentCreationTokenMobileNo = '';
  shipmentCreationTokenMobileNoCtryCd = '';
  expressAccRequestAccShow = '';
  countryRatesShipmentCategory = '';
  samePickupDropoffRate = '';
  promoCodeEnabled = '';

  // Shipment creation: limits and number formats
  shipmentCreationMaxPieces?: string;
  shipmentCreationShipItemMax?: string;
  shipmentCreationAddChargesMax?: string;
  shipmentCreationInvoiceUploadMax?: string;
  shipmentCreationAddInvoiceUploadMax?: string;
  shipmentCreationMRNItemMax?: string;
  shipmentCreationMaxShipmentTotalWeightKG = '';
  shipmentCreationMaxShipmentTotalWeightLBS = '';
  shipmentCreationMXXKTTotalShipmentWeight = '';
  /** "Y": who pays without a customer account can't declare more than the country's maximum. */
  maxDeclaredValue = '';
  minimumDeclaredValue?: string;
  shipmentCreationImportMaxDeclaredValue = '';
  shipmentCreationImportMaxInsuredValue = '';
  /** "Y": that maximum is converted into the currency of the value. */
  currencyConverterValidationStatus = '';
  hideDeclaredValueSettings = '';
  shipmentCreationShipCalendarDays?: string;
  shipmentCreationPickupCalendarDays?: string;
  /** Days in which a created shipment can be dropped off. */
  shipmentCreationRefNumValidity?: string;
  lineItemWeightNumDec = '';
  spLargestPackageNumDec = '';

  // Shipment creation: customs documents and taxes
  shipmentCreationInvoiceType?: string;
  shipmentCreationInvoiceMaxSize?: string;
  shipmentCreationIsDigitalCustomsInvoiceSupported = '';
  shipmentCreationInvoiceNumberMandatory?: string;
  shipmentCreationDigitalSignatureMaxSize?: string;
  shipmentCreationDigitalSignatureType?: string;
  shipmentCreationDigitalSignatureDimensions?: string;
  shipmentCreationCompanyLogoMaxSize?: string;
  shipmentCreationCompanyLogoType?: string;
  shipmentCreationCompanyLogoDimensions?: string;
  nonAccountOwnInvoiceFlow = '';
  accountOwnInvoiceFlow = '';
  walkFlowAllowSkipInvoice = '';
  shipmentCreationDocDescSetting = '';
  shipmentCreationDisableVAT22 = '';
  checkboxVATEnabled = '';
  splitAccountVATEnabled = '';
  scEnableMRN = '';
  shipmentCreationMRNNoRegex?: string;
  scEnablePrintAdditionalDoc = '';
  shipmentCreationUKIMSNoRegex?: string;
  shipmentCreationUKIMSCode?: string;
  /** A pattern for the service areas of Northern Ireland. */
  serviceArea_NI = '';

  // Rates
  ratesTariffMasking = '';
  shipmentCreationMaskingTariff = '';
  shipmentCreationMaskingPT = '';
  shipmentCreationMaskingTT = '';

  // Payment
  shipmentCreationPaymentProvider = '';
  shipmentCreationPayRedirectURL = '';
  shipmentCreationIXOPayRedirectURL = '';
  /** Milliseconds after a payment in which the label must have been created. */
  shipmentCreationPaySchedulerLimit = '';
  showPaymentURL = '';
  /** Payment methods whose page can't be closed. */
  hidePaymentBrowserCloseBtn = '';
  shipmentCreationShowSupportedPayment = '';
  scPlivexRedirectURL = '';
  shipmentCreationCarriageTermsURL?: string;
  shipmentCreationProhibitedTermsURL?: string;

  // Labels and pickup booking
  shipmentCreationBarcodeType?: string;
  schedulePickupRetryLimit?: number;
  schedulePickupMaxWeight?: number;
  schedulePickupCreateAcc?: string;
  schedulepickupOption = '';
}

/** What goes with the user who signs out. All else is of this device, or of the country that the guest is still in. */
export const USER_SETTINGS: readonly (keyof GeneralSettings)[] = [
  'isFingerprintRegistration',
  'isNewUserRegistered',
  'isNewAccountForAddAddress',
  'userDefaultAddress',
  'isFromMeShipmentEnable',
  'isToMeShipmentEnable',
  'shipmentCreationTokenMobileNo',
  'shipmentCreationTokenMobileNoCtryCd',
];

/** What describes the present run: a change of these alone writes nothing. */
export const MEMORY_ONLY_SETTINGS: readonly (keyof GeneralSettings)[] = [
  'pushToken',
  'remoteNotificationStatus',
  'appStoreType',
  'ipAddress',
  'networkAvailable',
  'textDirection',
  'isRTLDirection',
  'isFromMeShipmentEnable',
  'isToMeShipmentEnable',
];
