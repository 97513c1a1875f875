import { PluginListenerHandle } from '@capacitor/core';
import { Subscription } from '@app/core/events';

/** Listens to a plugin, which hands out its own handle late: what comes after `unsubscribe` is dropped all the same. */
export function listen<T>(add: (handler: (value: T) => void) => Promise<PluginListenerHandle>, handler: (value: T) => void): Subscription {
  let ended = false;
  const added = add((value) => {
    if (!ended) handler(value);
  });
  return {
    unsubscribe: () => {
      ended = true;
      void added.then((handle) => handle.remove());
    },
  };
}
