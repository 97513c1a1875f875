import { DestroyRef, inject } from '@angular/core';
import { Events } from './events';

/** Like `Events.subscribe`, for a component (or service): its handlers end with it. */
export function injectListen(): Events['subscribe'] {
  const events = inject(Events);
  const destroyRef = inject(DestroyRef);
  return (channel, handler) => {
    const subscription = events.subscribe(channel, handler);
    destroyRef.onDestroy(() => subscription.unsubscribe());
    return subscription;
  };
}
