/**
 * Holds the keys under which a hit of the usage analytics carries its context data and, for keys
 * with a fixed choice, an object of the values that go with them. A key and its options belong
 * together by name only: CTX_EDIT_STATUS with CTX_EDIT_STATUS_OPTION.SUCCESS gives
 * 'vomo.edit.status' the value 'SUCCESS', and no type stops a mix-up. Keys without such an object
 * leave the value to the caller. `as const` gives the options literal, read-only types, but
 * freezes nothing at run time. OUTCOME is one object shared by the plain success-or-fail keys, so
 * a change to it reaches them all.
 */
const OUTCOME = { SUCCESS: 'SUCCESS', FAIL: 'FAIL' } as const;

// Every hit
export const CTX_DATA_USER_COUNTRY = 'vomo.user.country';
export const CTX_DATA_USER_LANGUAGE = 'vomo.user.language';
export const CTX_DATA_USER_MODE = 'vomo.user.mode';
export const CTX_DATA_USER_MODE_OPTIONS = { LOGIN: 'LOGIN', GUEST: 'GUEST' } as const;
export const CTX_DATA_APP_VERSION = 'vomo.appVersion';
export const CTX_DATA_APP_STORE = 'vomo.storeName';
export const CTX_DATA_NATIVE_MODE = 'vomo.nativeMode';
/**
 * Send the value, not the property name: NONNATIVE stands for 'NON NATIVE', with a space. Several
 * options further down differ from their names in the same way.
 */
export const CTX_DATA_NATIVE_MODE_OPTION = { NATIVE: 'NATIVE', NONNATIVE: 'NON NATIVE' } as const;
export const CTX_DATA_REMOTE_NOTIFICATION_MODE = 'vomo.remoteNotificationMode';
export const CTX_DATA_REMOTE_NOTIFICATION_MODE_OPTION = { ENABLED: 'ENABLED', DISABLED: 'DISABLED' } as const;

// Screen and navigation
export const CTX_DATA_MODULE = 'vomo.module';
export const CTX_DATA_SUB_MODULE = 'vomo.submodule';
export const CTX_DATA_NAVIGATE_FROM = 'vomo.navigate.from';
export const CTX_DATA_NAVIGATE_FROM_OPTIONS = {
  SIDEMENU: 'SIDEMENU',
  HOMEPAGE: 'HOMEPAGE',
  NAVIGATIONTABS: 'NAVIGATIONTABS',
  HISTORY: 'HISTORY',
} as const;
export const CTX_DATA_ERROR_MSG = 'vomo.error.msg';
export const CTX_TIME_SPENT = 'vomo.time.spent';

// Search and tracking
export const CTX_DATA_INPUT_METHOD = 'vomo.search.input.method';
export const CTX_DATA_INPUT_METHOD_OPTIONS = { MANUAL: 'MANUAL', SCAN: 'SCAN', HISTORY: 'HISTORY', SELECT: 'SELECT' } as const;
export const CTX_DATA_AWB_LENGTH = 'vomo.search.awb.length';
export const CTX_DATA_AWB_STATUS = 'vomo.search.awb.status';
export const CTX_DATA_SEARCH_RESULT = 'vomo.search.result';
/**
 * Has three values where OUTCOME has two, so that a search without a match, NOTFOUND, can be told
 * from one that failed.
 */
export const CTX_DATA_SEARCH_RESULT_OPTIONS = { FOUND: 'FOUND', NOTFOUND: 'NOTFOUND', FAIL: 'FAIL' } as const;
export const CTX_DOWNLOAD_DELIVERY_PROOF_STATUS = 'vomo.download.delivery.proof.status';
/**
 * A reference to OUTCOME, not a copy. A value that only one feature needs calls for an object of
 * its own here, or the other features would be offered it too.
 */
export const CTX_DOWNLOAD_DELIVERY_PROOF_STATUS_OPTION = OUTCOME;

// Start-up, sign-up and other features
export const CTX_SPLASH_STATUS = 'vomo.splash.status';
export const CTX_SPLASH_STATUS_OPTIONS = OUTCOME;
export const CTX_SIGN_UP_STATUS = 'vomo.signup.status';
/**
 * These go with CTX_SIGN_UP_STATUS, though the name leaves out STATUS; CTX_GENERATE_ETAC_OPTIONS
 * is shortened likewise.
 */
export const CTX_SIGN_UP_OPTIONS = OUTCOME;
export const CTX_GENERATE_ETAC_STATUS = 'vomo.generate.etac.status';
export const CTX_GENERATE_ETAC_OPTIONS = OUTCOME;
export const CTX_IN_APP_RATING_TRIGGER_POINT = 'vomo.inapp.rating.trigger.point';
export const CTX_IN_APP_RATING_NUM_DAYS_LAST_TRIGGERED = 'vomo.inapp.rating.num.days.last.triggered';
export const CTX_CHAT_RESULT = 'vomo.chat.result';
export const CTX_CHAT_RESULT_OPTIONS = { ONLINE: 'ONLINE', OFFLINE: 'OFFLINE' } as const;
export const CTX_CHAT_CATEGORY = 'vomo.chat.category';
export const CTX_INVORA_LOGIN_STATUS = 'vomo.invora.login.status';
export const CTX_INVORA_LOGIN_STATUS_OPTION = OUTCOME;
export const CTX_NOTIFICATION_SEGMENT_TYPE = 'vomo.notification.segment.type';
export const CTX_SUPPORT_TYPE = 'vomo.support.type';
export const CTX_SUPPORT_TYPE_OPTION = { EMAIL: 'EMAIL', PHONE: 'PHONE' } as const;

// Account settings
export const CTX_EDIT_STATUS = 'vomo.edit.status';
export const CTX_EDIT_STATUS_OPTION = OUTCOME;
export const CTX_SETTINGS_COMM_TYPE = 'vomo.settings.comm.type';
export const CTX_SETTINGS_COMM_TYPE_STATUS = 'vomo.settings.comm.type.status';
export const CTX_SETTINGS_EDITED_LANGUAGE = 'vomo.settings.edited.language';
export const CTX_EXPRESS_ACCOUNT_NUMBER = 'vomo.express.account.number';

// Addresses
export const CTX_SHIPPING_ADDRESS_MODE = 'vomo.shipping.address.mode';
/**
 * In lower case, unlike the values of the other option objects here, so code that changes letter
 * case would alter them. SHIPMENT_ORIGIN has the same text 'origin', but nothing ties the two
 * constants together.
 */
export const CTX_SHIPPING_ADDRESS_MODE_OPTION = { ORIGIN: 'origin', DESTINATION: 'destination' } as const;
export const CTX_SHIPPING_ADDRESS_INPUT_METHOD = 'vomo.shipping.address.input.method';
export const CTX_SHIPPING_ADDRESS_INPUT_METHOD_OPTION = { MANUAL: 'MANUAL', GOOGLEMAP: 'GOOGLEMAP' } as const;
export const CTX_SHIPPING_ADDRESS_INPUT_FIELD = 'vomo.shipping.address.input.field';
export const CTX_IS_RESIDENTIAL_ADDRESS = 'vomo.is.residential.address';
export const CTX_ADD_TO_ADDRESS_BOOK = 'vomo.add.to.address.book';
export const CTX_ADDRESS_TYPE = 'vomo.address.type';
export const CTX_ADDRESS_TYPE_OPTIONS = { MYADDRESS: 'MY ADDRESS', OTHERADDRESS: 'OTHER ADDRESS' } as const;
export const CTX_FINAL_ADD_ADDRESS_METHOD = 'vomo.final.add.address.method';
export const CTX_IS_VALIDATED_ADDRESS = 'vomo.is.validated.address';

// Quote
export const CTX_PACKAGE_TYPE = 'vomo.package.type';
export const CTX_GET_QUOTE_STATUS = 'vomo.get.quote.status';
export const CTX_GET_QUOTE_STATUS_OPTION = OUTCOME;
export const CTX_DUTIABLE_SHIPMENT_STATUS = 'vomo.dutiable.shipment.status';
/**
 * NONDUTIABLE is written as one word, while 'NON NATIVE' and 'NON BUSINESS PARTY' have spaces: the
 * negative value can't be built by putting 'NON ' before the positive one.
 */
export const CTX_DUTIABLE_SHIPMENT_STATUS_OPTION = { DUTIABLE: 'DUTIABLE', NONDUTIABLE: 'NONDUTIABLE' } as const;

// Schedule pickup
export const CTX_SCHEDULE_PICK_UP_ADD_ADDRESS_STATUS = 'vomo.schedule.pickup.add.address.status';
export const CTX_SCHEDULE_PICK_UP_ADD_ADDRESS_STATUS_OPTION = OUTCOME;
export const CTX_PICKUP_ADDRESS_ADD_METHOD = 'vomo.pickup.address.add.method';
/**
 * Adds the address book to the two ways in CTX_SHIPPING_ADDRESS_INPUT_METHOD_OPTION. The objects
 * are separate, so a new way of entering an address has to be added to each that should report it.
 */
export const CTX_PICKUP_ADDRESS_ADD_METHOD_OPTION = { ADDRESSBOOK: 'ADDRESSBOOK', GOOGLEMAP: 'GOOGLEMAP', MANUAL: 'MANUAL' } as const;
export const CTX_DATE_DAY = 'vomo.date.day';
/**
 * The time and instruction keys spell it 'pick.up', the address and status keys 'pickup'. Use the
 * constants, as no common prefix finds all of them.
 */
export const CTX_PICK_UP_TIME = 'vomo.pick.up.time';
export const CTX_PICK_UP_INSTRUCTION = 'vomo.pick.up.instruction';
export const CTX_SCHEDULE_PICK_UP_STATUS = 'vomo.schedule.pickup.status';
export const CTX_SCHEDULE_PICK_UP_STATUS_OPTION = OUTCOME;

// Shipment creation
export const CTX_CREATE_SHIPMENT_MODE = 'vomo.create.shipment.mode';
export const CTX_BUSINESS_PARTY = 'vomo.business.party';
/**
 * The value of NONBUSINESS ends in PARTY although its name doesn't: 'NON BUSINESS PARTY'.
 */
export const CTX_BUSINESS_PARTY_MODE_OPTION = { BUSINESSPARTY: 'BUSINESS PARTY', NONBUSINESS: 'NON BUSINESS PARTY' } as const;
export const CTX_VAT_ID = 'vomo.vat.id';
export const CTX_EORI_NUMBER = 'vomo.eori.number';
export const CTX_SHIPPER_EXPORTER = 'vomo.shipper.exporter';
export const CTX_SHIPPER_EXPORTER_MODE_OPTION = {
  SHIPPEREXPORTER: 'SHIPPER EXPORTER',
  NONSHIPPEREXPORTER: 'NON SHIPPER EXPORTER',
} as const;
export const CTX_RECEIVER_IMPORTER = 'vomo.receiver.importer';
export const CTX_RECEIVER_IMPORTER_MODE_OPTION = {
  RECEIVERIMPORTER: 'RECEIVER IMPORTER',
  NONRECEIVERIMPORTER: 'NON RECEIVER IMPORTER',
} as const;
export const CTX_SHIPMENT_TYPE = 'vomo.shipment.type';
export const CTX_IS_CUSTOM_PACKAGE = 'vomo.is.custom.package';
export const CTX_NUM_PACKAGE = 'vomo.num.package';
export const CTX_SHIPMENT_REFERENCE = 'vomo.shipment.reference';
export const CTX_ITEM_DESCRIPTION = 'vomo.item.description';
export const CTX_SHIPMENT_PURPOSE = 'vomo.shipment.purpose';
export const CTX_DUTY_TAX_PAID_BY = 'vomo.duty.tax.paid.by';
export const CTX_CUSTOMS_TERMS_OF_TRADE = 'vomo.customs.terms.of.trade';
/**
 * This text is also the beginning of the next key, 'vomo.insured.value.changed', so a search by
 * prefix finds both.
 */
export const CTX_INSURED_VALUE = 'vomo.insured.value';
export const CTX_INSURED_VALUE_CHANGED = 'vomo.insured.value.changed';
export const CTX_SHIPPING_OPTION = 'vomo.shipping.option';
export const CTX_SHIPPING_METHOD = 'vomo.shipping.method';
/**
 * FEATURE_CODE_SHIPDROPOFF is 'Drop Off' and this is 'DROP OFF'; a strict comparison of the two
 * fails, so the delivery kind of a quote can't be sent unchanged as one of these values.
 */
export const CTX_SHIPPING_METHOD_OPTIONS = { PICKUP: 'PICK UP', DROPOFF: 'DROP OFF' } as const;
export const CTX_SHIPPING_LABEL_TYPE = 'vomo.shipping.label.type';
/**
 * Written with a hyphen, 'LABEL-LESS', where the property name has an underscore.
 */
export const CTX_SHIPPING_LABEL_TYPE_OPTIONS = { LABEL: 'LABEL', LABEL_LESS: 'LABEL-LESS' } as const;
export const CTX_ADD_ON_ITEM = 'vomo.add.on.item';

// Customs invoice and documents
export const CTX_CUSTOM_INVOICE_TYPE = 'vomo.custom.invoice.type';
/**
 * The same choice as the invoice types 'M' (made by the app) and 'O' (attached by the user) in the
 * customs constants, but in words; such a code has to be mapped to one of these texts first.
 */
export const CTX_CUSTOM_INVOICE_TYPE_OPTIONS = { CREATEINVOICE: 'CREATE INVOICE', OWNINVOICE: 'OWN INVOICE' } as const;
export const CTX_SHIPMENT_CONTENT = 'vomo.shipment.content';
export const CTX_INVOICE_NUMBER = 'vomo.invoice.number';
export const CTX_TOTAL_INVOICE_VALUE = 'vomo.total.invoice.value';
export const CTX_DIGITAL_SIGNATURE = 'vomo.digital.signature';
export const CTX_COMPANY_LOGO = 'vomo.company.logo';
export const CTX_UPLOADED_INVOICES = 'vomo.uploaded.invoices';
export const CTX_UPLOADED_ADD_INVOICES = 'vomo.uploaded.add.invoices';
export const CTX_DOCUMENT_UPLOAD_METHOD = 'vomo.document.upload.method';
export const CTX_DOCUMENT_UPLOAD_METHOD_OPTIONS = { UPLOADINVOICE: 'UPLOAD INVOICE', COMPANYINFO: 'COMPANY INFO' } as const;
export const CTX_DOCUMENT_TYPE = 'vomo.document.type';
