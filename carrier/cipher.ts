import { createDecipheriv } from 'node:crypto';
import settings from '../settings/local.json' with { type: 'json' };

const PREFIX = 3;
const BLOCK = 16;

/** Reads a waybill or mobile number that the app may have sent enciphered; a plain one comes back as it is. */
export const readNumber = (value: string, iv: string): string => read(value, iv, settings.cryptoTrackingSecretKey);

/** Reads a password that the app may have sent enciphered. */
export const readPassword = (value: string, iv: string): string => read(value, iv, settings.cryptoSecretKey);

/** The keys that the app names itself with; its check for a new version has one of its own. */
export const apiKey = readKey(settings.apiKey);
export const apiKeyAppVersionOnly = readKey(settings.apiKeyAppVersionOnly);

function readKey(value: string): string {
  return decipher(Buffer.from(value, 'base64'), Buffer.from(settings.cryptoViApi), settings.cryptoSecretKey);
}

function read(value: string, iv: string, key: string): string {
  const bytes = Buffer.from(value, 'base64');
  const enciphered = iv && bytes.length > 0 && bytes.length % BLOCK === 0 && bytes.toString('base64') === value;
  return enciphered ? decipher(bytes, Buffer.from(iv, 'base64'), key) : value;
}

function decipher(bytes: Buffer, iv: Buffer, key: string): string {
  const cipher = createDecipheriv('aes-256-cbc', key, iv);
  return Buffer.concat([cipher.update(bytes), cipher.final()])
    .toString('utf8')
    .slice(PREFIX);
}
