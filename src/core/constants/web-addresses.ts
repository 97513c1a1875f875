import { settings, webAddress, webHost } from '../settings';

/** Identifiers of the app's builds. */
export const PRD_PUBLIC_PACKAGE = settings.publicPackageId;
export const PRD_INTERNAL_PACKAGE = `${PRD_PUBLIC_PACKAGE}.internal`;
export const BETA_INTERNAL_PACKAGE = `${PRD_PUBLIC_PACKAGE}.internal.beta`;
export const TEST_INTERNAL_PACKAGE = `${PRD_PUBLIC_PACKAGE}.internal.test`;
export const DEV_INTERNAL_PACKAGE = `${PRD_PUBLIC_PACKAGE}.internal.dev`;

/** The backend that each build calls; any other build calls that of development. */
export const PRD_PUBLIC_URL = webAddress(settings.backends.production);
export const BETA_INTERNAL_URL = webAddress(settings.backends.beta);
export const TEST_INTERNAL_URL = webAddress(settings.backends.test);
export const DEV_INTERNAL_URL = webAddress(settings.backends.development);

/** Paths on the backend; that of requests is the same for every build. */
export const API_URL_PATH = `/access/access/${PRD_PUBLIC_PACKAGE}`;
export const MAINTAINANCE_URL_PATH = '/maintain/status.json';
export const LANGUAGEJSON_URL_PATH = '/static/languages/';

export const TREVIK_LEGAL_TNC_EN_URL = `${PRD_PUBLIC_URL}/static/legal/termsAndCondition-en.html`;

/** Where payment pages lead back to, unless the country names another address. */
export const SHIPMENTCREATE_DEFAULT_REDIRECTURL = `${PRD_PUBLIC_URL}/payment-redirect`;

/** The public web site; locale and page follow. */
export const TREVIK_LOGISTICS_URL = webAddress(settings.addresses.logistics);

/** The app's page in a store; its public identifier follows. */
export const ANDROID_STORE_URL = settings.addresses.androidStore;
export const APPLE_STORE_URL = settings.addresses.appleStore;
export const TENCENT_STORE_URL = settings.addresses.tencentStore;

/** Serves the script that draws maps. */
export const GOOGLE_MAP_URL = settings.addresses.googleMaps;

/** Hosts of the delivery site: links to them change a delivery. Pages of the test host lie under "/vyd-online/". */
export const CHANGEDELIVERY_LINKHOSTURL_VYDTEST = webHost(settings.deliveryHosts.test);
export const CHANGEDELIVERY_LINKHOSTURL_VYD = webHost(settings.deliveryHosts.production);
export const CHANGEDELIVERY_LINKHOSTURL_VYRA = webHost(settings.deliveryHosts.vyra);
export const CHANGEDELIVERY_LINKHOSTURL_DELIVERY = webHost(settings.deliveryHosts.delivery);
export const CHANGEDELIVERY_LINKHOSTURL_DEL = webHost(settings.deliveryHosts.del);

/** The same hosts in the form of the country setting that may replace them. */
export const VYD_HOSTNAME_SETTINGS = [
  CHANGEDELIVERY_LINKHOSTURL_VYDTEST,
  CHANGEDELIVERY_LINKHOSTURL_VYD,
  CHANGEDELIVERY_LINKHOSTURL_VYRA,
  CHANGEDELIVERY_LINKHOSTURL_DELIVERY,
  CHANGEDELIVERY_LINKHOSTURL_DEL,
].join('^');

/** Goes with every address of the delivery site; the locale follows. */
export const URL_PARAMS_VYD = 'src=tvex&noheader=false&nodisc=true&locale=';

/** Map sites that the delivery site opens in the device's browser, unless the country names others. */
export const DEFAULT_VYD_LOCATION_URL = settings.addresses.mapSites.join('^');
