import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { SecureStoragePlugin } from 'capacitor-secure-storage-plugin';
import { BrowserVault } from './browser-vault';
import { Shelf, ValueStore } from './value-store';

/** Tokens and whatever else nobody may read from the device's files. */
@Injectable({ providedIn: 'root' })
export class SecureStore extends ValueStore {
  constructor() {
    super(Capacitor.isNativePlatform() ? phoneVault : new BrowserVault());
  }
}

// The plugin refuses a key that it doesn't hold, in the same way as one that it can't decipher.
const isHeld = async (key: string) => (await SecureStoragePlugin.keys()).value.includes(key);

const phoneVault: Shelf = {
  read: async (key) => ((await isHeld(key)) ? (await SecureStoragePlugin.get({ key })).value : undefined),
  write: async (key, value) => void (await SecureStoragePlugin.set({ key, value })),
  remove: async (key) => {
    if (await isHeld(key)) await SecureStoragePlugin.remove({ key });
  },
  clear: async () => void (await SecureStoragePlugin.clear()),
};
