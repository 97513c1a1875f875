/*
 * Keeps the kind of connection in one signal, from which `online` is computed. Plugin events and a
 * first reading both pass through `take`, which tells subscribers only when `online` flips.
 */
import { computed, Injectable, signal } from '@angular/core';
import { ConnectionStatus, ConnectionType, Network } from '@capacitor/network';
import { Subject } from 'rxjs';
import { Subscription } from '@app/core/events';

/** Whether the device has a network, and of which kind. */
@Injectable({ providedIn: 'root' })
export class NetworkState {
  private readonly kind = signal<ConnectionType>(navigator.onLine ? 'unknown' : 'none');
  private readonly changes = new Subject<boolean>();

  readonly connection = this.kind.asReadonly();
  readonly online = computed(() => this.kind() !== 'none');

  constructor() {
    void Network.addListener('networkStatusChange', (status) => this.take(status));
    void Network.getStatus().then((status) => this.take(status));
  }

  /** Tells when the network comes (true) or goes (false), each once. */
  onChange(handler: (online: boolean) => void): Subscription {
    return this.changes.subscribe(handler);
  }

  private take({ connected, connectionType }: ConnectionStatus): void {
    const before = this.online();
    // `online` rests on the kind alone, so a connected device of kind 'none' is stored as
    // 'unknown'.
    this.kind.set(!connected ? 'none' : connectionType === 'none' ? 'unknown' : connectionType);
    // From 'wifi' to 'cellular' the kind changes, but nothing is told.
    if (this.online() !== before) this.changes.next(this.online());
  }
}
