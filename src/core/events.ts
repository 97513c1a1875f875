import { Injectable } from '@angular/core';
import { ChannelValues } from './channel-values';

export type EventHandler = (...values: never[]) => unknown;

/** What a channel carries; on one that isn't listed that's up to those who share it. */
type Values<Channel, Unlisted extends unknown[]> = Channel extends keyof ChannelValues ? ChannelValues[Channel] : Unlisted;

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

  subscribe<Channel extends string>(channel: Channel, handler: (...values: Values<Channel, never[]>) => unknown): Subscription {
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

  publish<Channel extends string>(channel: Channel, ...values: Values<Channel, unknown[]>): void {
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
