import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Preferences } from '@capacitor/preferences';
import { BrowserDatabase } from './browser-database';
import { Shelf, ValueStore } from './value-store';

/** What the app remembers between two runs. Secrets belong in `SecureStore`. */
@Injectable({ providedIn: 'root' })
export class KeyValueStore extends ValueStore {
  constructor() {
    super(!Capacitor.isNativePlatform() && 'indexedDB' in globalThis ? browserShelf('key-value-store') : preferences);
  }
}

const preferences: Shelf = {
  read: async (key) => (await Preferences.get({ key })).value ?? undefined,
  write: (key, value) => Preferences.set({ key, value }),
  remove: (key) => Preferences.remove({ key }),
  clear: () => Preferences.clear(),
};

/** The preferences would go to `localStorage`, which a browser writes up to a minute late: a killed one would forget a sign-out. */
export function browserShelf(name: string): Shelf {
  const database = new BrowserDatabase(name, ['values']);
  return {
    read: (key) => database.read('values', key),
    write: (key, text) => database.change('values', (values) => values.put(text, key)),
    remove: (key) => database.change('values', (values) => values.delete(key)),
    clear: () => database.change('values', (values) => values.clear()),
  };
}
