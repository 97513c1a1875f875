import { Capacitor } from '@capacitor/core';
import local from '../../settings/local.json';

/**
 * What a build is made with: addresses, identifiers and the keys it shares with its backend. The values here belong to the
 * local carrier; a release replaces the file.
 */
export interface Settings {
  /** Identifier of this very build; it decides which backend is called. */
  packageId: string;
  publicPackageId: string;
  appleAppId: string;
  provider: string;
  /** How the app names itself to the backend. */
  uiClient: string;
  /** The store that this build is offered in: android, huawei or tencent. */
  appStore: string;
  /** On a phone no server has served the app: there, this origin stands for the one that did. */
  phoneHome: string;
  /** Origins; an empty one is the origin that served the app. */
  backends: { development: string; test: string; beta: string; production: string };
  /** Hosts whose framed pages may ask the app for something; an empty one is the origin that served the app. */
  frameHosts: string[];
  /** Web sites; a path lies on the origin that served the app. */
  addresses: {
    logistics: string;
    androidStore: string;
    appleStore: string;
    tencentStore: string;
    googleMaps: string;
    servicePoints: string;
    mapSites: string[];
  };
  /** Hosts of the delivery site; an empty one is the host that served the app. */
  deliveryHosts: { production: string; test: string; vyra: string; delivery: string; del: string };
  /** Hosts of the billing portal, the only ones to which a notice about a bill may lead; an empty one is the origin that served the app. */
  billingHosts: string[];
  apiKey: string;
  apiKeyAppVersionOnly: string;
  cryptoSecretKey: string;
  cryptoTrackingSecretKey: string;
  cryptoViApi: string;
  /** With it the places service hands out the key of the map. */
  mapKeyToken: string;
  surveyTokens: { android: string; ios: string };
}

export const settings: Settings = local;

/** The origin that served the app, or what stands for it on a phone. `location.origin` is there only the web view's own. */
export const homeOrigin = Capacitor.isNativePlatform() ? settings.phoneHome : location.origin;

/** An address of the settings in full: a path lies on the origin that served the app. */
export function webAddress(address: string): string {
  return URL.canParse(address) ? address : homeOrigin + address;
}

/** A host of the settings by its name: an empty one is the host that served the app. */
export function webHost(host: string): string {
  return host || new URL(homeOrigin).host;
}
