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
  /** Origins; an empty one is the origin that served the app. */
  backends: { development: string; test: string; beta: string; production: string };
  apiKey: string;
  apiKeyAppVersionOnly: string;
  cryptoSecretKey: string;
  cryptoTrackingSecretKey: string;
  cryptoViApi: string;
  surveyTokens: { android: string; ios: string };
}

export const settings: Settings = local;
