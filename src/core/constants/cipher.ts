import { settings } from '../settings';

export const CRYPTO_SECRETKEY = settings.cryptoSecretKey;
/** Waybill and mobile numbers have a key of their own. */
export const CRYPTO_TRACKING_SECRETKEY = settings.cryptoTrackingSecretKey;
/** With it the API keys were enciphered; everything else gets a fresh one. */
export const CRYPTO_VIAPI = settings.cryptoViApi;
/** What prefixes, initialisation vectors and other random texts are drawn from. */
export const CRYPTO_CHAR_LIST = 'ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789';
