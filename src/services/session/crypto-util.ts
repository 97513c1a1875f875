import * as AppConstants from '@app/core/constants/app-constants';

/** Characters before every enciphered value. */
export const PREFIX_LENGTH = 3;
const IV_LENGTH = 16;

/** A number from 0 up to, but not including, 1. */
export function secureRandom(): number {
  return crypto.getRandomValues(new Uint32Array(1))[0] / 2 ** 32;
}

/** The prefix that makes the same value look different each time. */
export function generateRandString(): string {
  return randomText(PREFIX_LENGTH);
}

/** A fresh initialisation vector; the backend needs it beside the enciphered value. */
export function getIVDetails(): string {
  return randomText(IV_LENGTH);
}

/** The form in which an initialisation vector is sent. */
export function getIVBase64Encoded(iv: string): string {
  return toBase64(new TextEncoder().encode(iv));
}

export function encryptDataAES(value: string, iv: string): Promise<string> {
  return encipher(value, iv, AppConstants.CRYPTO_SECRETKEY);
}

/** The text with its prefix, which the caller drops. */
export function decryptDataAES(enciphered: string, iv: string): Promise<string> {
  return decipher(enciphered, iv, AppConstants.CRYPTO_SECRETKEY);
}

/** Waybill and mobile numbers have a key of their own. */
export function encryptAWBMobileDataAES(value: string, iv: string): Promise<string> {
  return encipher(value, iv, AppConstants.CRYPTO_TRACKING_SECRETKEY);
}

async function encipher(value: string, iv: string, key: string): Promise<string> {
  const bytes = new TextEncoder().encode(generateRandString() + value);
  return toBase64(new Uint8Array(await crypto.subtle.encrypt(algorithm(iv), await imported(key), bytes)));
}

async function decipher(enciphered: string, iv: string, key: string): Promise<string> {
  const bytes = Uint8Array.from(atob(enciphered), (character) => character.charCodeAt(0));
  return new TextDecoder().decode(await crypto.subtle.decrypt(algorithm(iv), await imported(key), bytes));
}

function algorithm(iv: string): AesCbcParams {
  return { name: 'AES-CBC', iv: new TextEncoder().encode(iv) };
}

function imported(key: string): Promise<CryptoKey> {
  return crypto.subtle.importKey('raw', new TextEncoder().encode(key), 'AES-CBC', false, ['encrypt', 'decrypt']);
}

/** So many characters that nobody can guess. */
export function randomText(length: number, characters = AppConstants.CRYPTO_CHAR_LIST): string {
  return Array.from({ length }, () => characters[Math.floor(secureRandom() * characters.length)]).join('');
}

/** The same text for the same content, from which nobody can tell the content. */
export async function fingerprint(content: object): Promise<string> {
  const bytes = new TextEncoder().encode(JSON.stringify(content));
  return toBase64(new Uint8Array(await crypto.subtle.digest('SHA-256', bytes)));
}

function toBase64(bytes: Uint8Array): string {
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}
