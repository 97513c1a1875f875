import * as AppConstants from '@app/core/constants/app-constants';
import { isSecureAddress } from '@app/platform/browser/secure-address';
import { Inputs } from '@app/ui/navigation/screens';

type Link = Inputs<'change-delivery-address'>['shipmentTemp'];

/** Shows a shipment's delivery to who is signed in; without a shipment, where to begin. */
export const SHIPMENT_PAGE = '/jsp/redirect_page.xhtml?';

const HOSTS = [
  AppConstants.CHANGEDELIVERY_LINKHOSTURL_VYDTEST,
  AppConstants.CHANGEDELIVERY_LINKHOSTURL_VYD,
  AppConstants.CHANGEDELIVERY_LINKHOSTURL_VYRA,
  AppConstants.CHANGEDELIVERY_LINKHOSTURL_DELIVERY,
  AppConstants.CHANGEDELIVERY_LINKHOSTURL_DEL,
];

/** The link as it is opened: links come with or without a scheme, and lead to encrypted pages only. */
export function checkURLType(link = ''): string {
  const url = URL.parse(link);
  return url && isSecureAddress(url) ? link : link && `https://${link.replace(/^http:\/\//i, '')}`;
}

/** The page of the site that somebody who is signed in there sees, as the site names it; nothing when the link tells none. */
export function pageOf({ vydLink, type }: Link): string {
  const link = checkURLType(vydLink);
  if (type === AppConstants.CHANGEDELIVERY_TYPE_DEEPLINK) return verifyDeeplinkURL(link);
  const query = link.split('?')[1] ?? '';
  return type === AppConstants.CHANGEDELIVERY_TYPE_TRACKDETAILS && query.includes('AWB') ? SHIPMENT_PAGE + query : '';
}

function verifyDeeplinkURL(link: string): string {
  const host = HOSTS.find((candidate) => candidate === URL.parse(link)?.host);
  if (!host) return '';
  const folder = host === AppConstants.CHANGEDELIVERY_LINKHOSTURL_VYDTEST ? '/vyd-online' : '';
  const [, page] = link.split(`${host}${folder}${link.includes('/prg/') ? '/prg/' : '/'}`);
  return page ? `/${page}` : '';
}

/** Tells the site that the app shows it, in which language, and that it may ask the app to open other pages. */
export function prepareFinalURL(address: string, locale: string, build: string): string {
  const parameters = `${AppConstants.URL_PARAMS_VYD}${locale}&appVersion=${build}`;
  const events = `${AppConstants.EVENT_PARAM_EVENTIDENTIFIER}=${AppConstants.EVENT_LAUNCHEXTBROWSER}`;
  return `${address}${address.includes('?') ? '&' : '?'}${parameters}&${events}`;
}
