import { inject, Injectable, Injector } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { NetworkState } from '@app/platform/network-state';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import type { Checkout } from '@app/services/shipping/shipment-creation.service';

const KEY = 'UNCLEAR_SHIPMENT';

/** Holds no names or addresses. Without a checkout, the shipment was to be paid by account or at the counter. */
export interface UnclearNote {
  checkout?: Checkout;
}

/**
 * A note on the phone for as long as it is unclear whether a shipment was created or paid. It outlives the draft: a phone may end the app
 * while its user is in the bank's.
 */
@Injectable({ providedIn: 'root' })
export class UnclearShipment {
  private readonly injector = inject(Injector);
  private readonly network = inject(NetworkState);
  private readonly store = inject(KeyValueStore);
  private readonly looking = new Attempt();

  read(): Promise<UnclearNote | undefined> {
    return this.store.get<UnclearNote>(KEY).catch(report);
  }

  async note(note: UnclearNote): Promise<void> {
    await this.store.set(KEY, note).catch(report);
  }

  async forget(): Promise<void> {
    await this.store.remove(KEY).catch(report);
  }

  /** Tells the user, once, what became of a shipment whose draft is gone. Offline that waits, as nothing can be sent either. */
  clearUp(): Promise<void> {
    return this.looking.run(async () => {
      const note = await this.read();
      if (!note || !this.network.online()) return;
      const [{ ShipmentDraft }, { InterruptedShipment }] = await Promise.all([
        import('./shipment-draft'),
        import('./interrupted-shipment'),
      ]);
      if (this.injector.get(ShipmentDraft).isUnclear()) return;
      await this.injector.get(InterruptedShipment).tellOutcome(note);
      await this.forget();
    });
  }
}

function report(error: unknown): undefined {
  console.error('The note of an unclear shipment is out of reach', error);
  return undefined;
}
