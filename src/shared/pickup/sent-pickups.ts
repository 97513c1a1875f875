import { inject, Injectable, Injector } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { Globals } from '@app/core/globals/globals';
import { SentPickup } from '@app/core/records/pickup-order';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { NetworkState } from '@app/platform/network-state';
import { KeptList } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';

type Subject = Pick<SchedulePickup, 'shipmentId' | 'accNumber'>;

/** Two bookings for the same shipment or account may be one visit of a courier, even on another day or at another address. */
const subjectOf = ({ shipmentId, accNumber }: Subject) => shipmentId || accNumber;
const isSame = (one: SentPickup, other: SentPickup) =>
  subjectOf(one) === subjectOf(other) && one.puDate === other.puDate && one.readyTime === other.readyTime;

/** Bookings of couriers that got no answer, or whose answer the user hasn't seen. They outlive the app. */
@Injectable({ providedIn: 'root' })
export class SentPickups {
  private readonly globals = inject(Globals);
  private readonly injector = inject(Injector);
  private readonly network = inject(NetworkState);
  private readonly kept = new KeptList<SentPickup>(inject(KeyValueStore), 'SENT_PICKUPS', this.globals.currentUser);
  private readonly looking = new Attempt();

  /** Those for the same shipment or account. */
  async of(pickup: Subject): Promise<SentPickup[]> {
    return (await this.kept.read()).filter((sent) => subjectOf(sent) === subjectOf(pickup));
  }

  keep(pickup: SentPickup): Promise<void> {
    return this.kept.change((all) => [...all.filter((sent) => !isSame(sent, pickup)), pickup]);
  }

  forget(...known: readonly SentPickup[]): Promise<void> {
    return this.kept.change((all) => all.filter((sent) => !known.some((pickup) => isSame(sent, pickup))));
  }

  /** Tells the user, once, what became of them. Offline that waits, as nothing can be booked either. */
  clearUp(): Promise<void> {
    return this.looking.run(async () => {
      const all = await this.kept.read();
      if (!all.length || !this.network.online()) return;
      const { LostPickups } = await import('./lost-pickups');
      for (const pickup of all) {
        const left = await this.injector.get(LostPickups).tellOutcome(pickup);
        await (left ? this.keep(left) : this.forget(pickup));
      }
    });
  }
}
