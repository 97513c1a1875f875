import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { browserShelf } from './key-value-store';
import { Shelf, ValueStore } from './value-store';

/**
 * What stands in open forms. A phone has it in a database, since with attached files it is too much for the preferences. A browser may be
 * somebody else's next, so there it goes with the tab.
 */
@Injectable({ providedIn: 'root' })
export class FormStore extends ValueStore {
  constructor() {
    super(Capacitor.isNativePlatform() ? opened(() => browserShelf('open-forms')) : tab);
  }
}

const tab: Shelf = {
  read: async (key) => sessionStorage.getItem(keyOf(key)) ?? undefined,
  write: async (key, text) => sessionStorage.setItem(keyOf(key), text),
  remove: async (key) => sessionStorage.removeItem(keyOf(key)),
  clear: async () => Object.keys(sessionStorage).forEach((key) => key.startsWith(keyOf('')) && sessionStorage.removeItem(key)),
};

const keyOf = (key: string): string => `open-form ${key}`;

/** With the first use, since few starts have one. */
function opened(open: () => Shelf): Shelf {
  let shelf: Shelf | undefined;
  const get = () => (shelf ??= open());
  return {
    read: (key) => get().read(key),
    write: (key, text) => get().write(key, text),
    remove: (key) => get().remove(key),
    clear: () => get().clear(),
  };
}
