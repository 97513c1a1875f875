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
  private opened?: Promise<{ database: IDBDatabase; key: CryptoKey }>;

  async read(name: string): Promise<string | undefined> {
    const { database, key } = await this.open();
    const sealed = await answer(database.transaction('values').objectStore('values').get(name) as IDBRequest<Sealed | undefined>);
    if (!sealed) return undefined;
    return new TextDecoder().decode(await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, key, sealed.content));
  }

  async write(name: string, text: string): Promise<void> {
    const { database, key } = await this.open();
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const content = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
    await change(database, 'values', (values) => values.put({ iv, content } satisfies Sealed, name));
  }

  async remove(name: string): Promise<void> {
    const { database } = await this.open();
    await change(database, 'values', (values) => values.delete(name));
  }

  async clear(): Promise<void> {
    const { database } = await this.open();
    await change(database, 'values', (values) => values.clear());
  }

  private open(): Promise<{ database: IDBDatabase; key: CryptoKey }> {
    this.opened ??= openVault().catch((error: unknown) => {
      this.opened = undefined;
      throw error;
    });
    return this.opened;
  }
}

async function openVault(): Promise<{ database: IDBDatabase; key: CryptoKey }> {
  const request = indexedDB.open('secure-store', 1);
  request.onupgradeneeded = () => {
    request.result.createObjectStore('keys');
    request.result.createObjectStore('values');
  };
  const database = await answer(request);
  return { database, key: (await keptKey(database)) ?? (await newKey(database)) };
}

function keptKey(database: IDBDatabase): Promise<CryptoKey | undefined> {
  return answer(database.transaction('keys').objectStore('keys').get('key'));
}

async function newKey(database: IDBDatabase): Promise<CryptoKey> {
  const fresh = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  // Another tab may have been first: whichever key was added stays.
  await change(database, 'keys', (keys) => {
    keys.get('key').onsuccess = ({ target }) => {
      if (!(target as IDBRequest).result) keys.add(fresh, 'key');
    };
  });
  return (await keptKey(database)) ?? fresh;
}

function answer<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The request failed'));
  });
}

/** Ends when the change is safely stored. */
function change(database: IDBDatabase, name: string, work: (store: IDBObjectStore) => void): Promise<void> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(name, 'readwrite');
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error ?? new Error('The transaction was aborted'));
    work(transaction.objectStore(name));
  });
}
