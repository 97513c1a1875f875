import { inject, Injectable, Injector } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { Globals } from '@app/core/globals/globals';
import { NetworkState } from '@app/platform/network-state';
import { KeptList } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { SentPickup } from '@app/core/records/pickup-order';
import type { Checkout } from '@app/services/shipping/shipment-creation.service';

/** Holds no names or addresses. Without a checkout or a pickup, a shipment was to be paid by account or at the counter. */
export interface UnclearNote {
  checkout?: Checkout;
  pickup?: SentPickup;
  /** Nothing for a guest. */
  userId?: string;
  /** The user has heard that it is unclear. */
  isTold?: boolean;
}

/** What a note is about. */
const subjectOf = ({ checkout, pickup }: UnclearNote): string =>
  pickup ? [pickup.shipmentId || pickup.accNumber, pickup.puDate, pickup.readyTime].join() : (checkout?.shipmentId ?? '');

/**
 * Notes on the phone of what was sent, for as long as it is unclear how it has ended. They outlive the draft: a phone may end the app while
 * its user is in the bank's.
 */
@Injectable({ providedIn: 'root' })
export class UnclearShipment {
  private readonly globals = inject(Globals);
  private readonly injector = inject(Injector);
  private readonly network = inject(NetworkState);
  private readonly looking = new Attempt();
  private readonly kept = new KeptList<UnclearNote>(inject(KeyValueStore), 'UNCLEAR_SHIPMENT');

  /** Those of who uses the phone now. */
  async notes(): Promise<UnclearNote[]> {
    const { userId } = this.globals.currentUser();
    return (await this.kept.read()).filter((note) => note.userId === userId);
  }

  note(note: UnclearNote): Promise<void> {
    const { userId } = this.globals.currentUser();
    return this.kept.change((notes) => [...notes.filter((other) => subjectOf(other) !== subjectOf(note)), { userId, ...note }]);
  }

  forget(...known: readonly UnclearNote[]): Promise<void> {
    const subjects = known.map(subjectOf);
    return this.kept.change((notes) => notes.filter((note) => !subjects.includes(subjectOf(note))));
  }

  /** For a good ending, of which the next page tells: whose app is ended before that page is there hears of it at the next start. */
  forgetOnceShown(...known: readonly UnclearNote[]): void {
    document.addEventListener('ionViewDidEnter', () => void this.forget(...known), { capture: true, once: true });
  }

  /** When the user signs out. Payments are asked for once the same user has signed in again. */
  forgetAllButPayments(): Promise<void> {
    return this.kept.change((notes) => notes.filter(({ checkout }) => checkout));
  }

  /** Tells the user what became of it, as soon as that is known. Offline that waits, as nothing can be sent either. */
  clearUp(): Promise<void> {
    return this.looking.run(async () => {
      const notes = await this.notes();
      if (!notes.length || !this.network.online()) return;
      const [{ ShipmentDraft }, { InterruptedShipment }, { LostPickups }] = await Promise.all([
        import('./shipment-draft'),
        import('./interrupted-shipment'),
        import('../pickup/lost-pickups'),
      ]);
      const isDrafted = this.injector.get(ShipmentDraft).isUnclear();
      for (const note of notes) {
        if (isDrafted && !note.pickup) continue; // the cost summary asks for it
        const isKnown = await (note.pickup
          ? this.injector.get(LostPickups).tellOutcome(note.pickup, note.isTold)
          : this.injector.get(InterruptedShipment).tellOutcome(note));
        await (isKnown ? this.forget(note) : this.note({ ...note, isTold: true }));
      }
    });
  }
}
