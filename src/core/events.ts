import { Injectable } from '@angular/core';
import { Channel, ChannelValues } from './channel-values/channel-values';

export type EventHandler = (...values: never[]) => unknown;

/** Ends one handler, and only that one. */
export interface Subscription {
  unsubscribe(): void;
}

/**
 * The app-wide bus: named channels without memory. A message reaches every handler that listens at that moment,
 * in the order in which they subscribed, before `publish` returns.
 */
@Injectable({ providedIn: 'root' })
export class Events {
  private readonly channels = new Map<string, readonly { handler: EventHandler }[]>();

  subscribe<C extends Channel>(channel: C, handler: (...values: ChannelValues[C]) => unknown): Subscription {
    const entry = { handler: handler as EventHandler };
    this.channels.set(channel, [...this.handlersOf(channel), entry]);
    return {
      unsubscribe: () =>
        this.channels.set(
          channel,
          this.handlersOf(channel).filter((other) => other !== entry),
        ),
    };
  }

  publish<C extends Channel>(channel: C, ...values: ChannelValues[C]): void {
    const log = (error: unknown) => console.error(`Events: a handler of "${channel}" failed`, error);
    for (const entry of this.handlersOf(channel)) {
      if (!this.handlersOf(channel).includes(entry)) continue;
      try {
        const outcome = entry.handler(...(values as never[]));
        if (outcome instanceof Promise) outcome.catch(log);
      } catch (error) {
        log(error);
      }
    }
  }

  private handlersOf(channel: string): readonly { handler: EventHandler }[] {
    return this.channels.get(channel) ?? [];
  }
}
