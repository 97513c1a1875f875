import { createCipheriv, createDecipheriv } from 'node:crypto';
import { settings } from '@app/core/settings';
import { decryptDataAES, encryptAWBMobileDataAES, encryptDataAES, getIVBase64Encoded, getIVDetails } from './crypto-util';

/** What the backend does with the value and the IV that it was sent. */
function readByBackend(enciphered: string, iv: string, key: string): string {
  const cipher = createDecipheriv('aes-256-cbc', key, Buffer.from(iv, 'base64'));
  return cipher.update(enciphered, 'base64', 'utf8') + cipher.final('utf8');
}

describe('field cipher', () => {
  it.each([
    ['an empty value', '', 24],
    ['a value that fills its block', '7012345678901', 44],
    ['text of any alphabet', 'Łódź 東京 🚚', 44],
  ])('sends %s so that the backend can read it', async (_, value, length) => {
    const iv = getIVDetails();
    for (const [encipher, key] of [
      [encryptDataAES, settings.cryptoSecretKey],
      [encryptAWBMobileDataAES, settings.cryptoTrackingSecretKey],
    ] as const) {
      const enciphered = await encipher(value, iv);

      expect(enciphered).toHaveLength(length);
      expect(readByBackend(enciphered, getIVBase64Encoded(iv), key)).toMatch(new RegExp(`^[A-Za-z0-9]{3}${value}$`, 'u'));
    }
  });

  it('reads what was enciphered elsewhere', async () => {
    const cipher = createCipheriv('aes-256-cbc', settings.cryptoSecretKey, settings.cryptoViApi);
    const enciphered = cipher.update('abcclé', 'utf8', 'base64') + cipher.final('base64');

    expect(await decryptDataAES(enciphered, settings.cryptoViApi)).toBe('abcclé');
  });

  it('never sends the same value twice in the same form', async () => {
    const iv = getIVDetails();

    expect(await encryptDataAES('secret', iv)).not.toBe(await encryptDataAES('secret', iv));
    expect(getIVDetails()).not.toBe(iv);
  });
});
