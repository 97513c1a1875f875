import { Injectable } from '@angular/core';
import { Preferences } from '@capacitor/preferences';
import { ValueStore } from './value-store';

/** What the app remembers between two runs. Secrets belong in `SecureStore`. */
@Injectable({ providedIn: 'root' })
export class KeyValueStore extends ValueStore {
  constructor() {
    super({
      read: async (key) => (await Preferences.get({ key })).value ?? undefined,
      write: (key, value) => Preferences.set({ key, value }),
      remove: (key) => Preferences.remove({ key }),
      clear: () => Preferences.clear(),
    });
  }
}
