import { BrowserDatabase } from './browser-database';
import { Shelf } from './value-store';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  content: ArrayBuffer;
}

/**
 * A browser has no credential storage for apps. The texts stand enciphered in its database, beside a key that the browser
 * uses but never gives out.
 */
export class BrowserVault implements Shelf {
  private readonly database = new BrowserDatabase('secure-store', ['keys', 'values']);

  async read(name: string): Promise<string | undefined> {
    const sealed = await this.database.read<Sealed>('values', name);
    if (!sealed) return undefined;
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await this.key(), sealed.content));
  }

  async write(name: string, text: string): Promise<void> {
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const content = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, await this.key(), new TextEncoder().encode(text));
    await this.database.change('values', (values) => values.put({ iv, content } satisfies Sealed, name));
  }

  remove(name: string): Promise<void> {
    return this.database.change('values', (values) => values.delete(name));
  }

  clear(): Promise<void> {
    return this.database.change('values', (values) => values.clear());
  }

  private async key(): Promise<CryptoKey> {
    return (await this.database.read<CryptoKey>('keys', 'key')) ?? this.newKey();
  }

  private async newKey(): Promise<CryptoKey> {
    const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
    // Another tab may have been first: whichever key was added stays.
    await this.database.change('keys', (keys) => {
      keys.get('key').onsuccess = ({ target }) => {
        if (!(target as IDBRequest).result) keys.add(fresh, 'key');
      };
    });
    return (await this.database.read<CryptoKey>('keys', 'key')) ?? fresh;
  }
}
