import { inject, Injectable, Injector } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { Globals } from '@app/core/globals/globals';
import { NetworkState } from '@app/platform/network-state';
import { KeptList } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import type { Checkout } from '@app/services/shipping/shipment-creation.service';

/** Holds no names or addresses. Without a checkout, the shipment was to be paid by account or at the counter. */
export interface UnclearNote {
  checkout?: Checkout;
  /** The user has heard that it is unclear. */
  isTold?: boolean;
}

const isSame = (one: UnclearNote, other: UnclearNote) => one.checkout?.shipmentId === other.checkout?.shipmentId;

/**
 * Notes on the phone for as long as it is unclear whether a shipment was created or paid. They outlive the draft: a phone may end the app
 * while its user is in the bank's.
 */
@Injectable({ providedIn: 'root' })
export class UnclearShipment {
  private readonly globals = inject(Globals);
  private readonly injector = inject(Injector);
  private readonly network = inject(NetworkState);
  private readonly kept = new KeptList<UnclearNote>(inject(KeyValueStore), 'UNCLEAR_SHIPMENT', this.globals.currentUser);
  private readonly looking = new Attempt();

  notes(): Promise<readonly UnclearNote[]> {
    return this.kept.read();
  }

  note(note: UnclearNote): Promise<void> {
    return this.kept.change((notes) => [...notes.filter((other) => !isSame(other, note)), note]);
  }

  forget(...known: readonly UnclearNote[]): Promise<void> {
    return this.kept.change((notes) => notes.filter((note) => !known.some((other) => isSame(note, other))));
  }

  /** Tells the user what became of shipments whose draft is gone, as soon as that is known. Offline that waits, as nothing can be sent either. */
  clearUp(): Promise<void> {
    return this.looking.run(async () => {
      const notes = await this.notes();
      if (!notes.length || !this.network.online()) return;
      const [{ ShipmentDraft }, { InterruptedShipment }] = await Promise.all([
        import('./shipment-draft'),
        import('./interrupted-shipment'),
      ]);
      if (this.injector.get(ShipmentDraft).isUnclear()) return;
      const { userId } = this.globals.currentUser();
      for (const note of notes) {
        const isKnown = await this.injector.get(InterruptedShipment).tellOutcome(note);
        if (this.globals.currentUser().userId !== userId) return; // the backend has ended the sign-in
        await (isKnown ? this.forget(note) : this.note({ ...note, isTold: true }));
      }
    });
  }
}
