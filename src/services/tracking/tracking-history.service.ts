import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { TrackingEntry, TrackingHistoryDao } from '@app/storage/dao/shipments/tracking-history.dao';

const GUEST = '0';

/** The shipments that the user, or whoever used the app as a guest, has searched for. */
@Injectable({ providedIn: 'root' })
export class TrackingHistoryService {
  private readonly globals = inject(Globals);
  private readonly history = inject(TrackingHistoryDao);

  saveTrackingDetails(airWayBill: string): Promise<'success'> {
    return this.history.saveTracking({ user_id: this.userId(), airWayBill });
  }

  /** The latest first, 50 from the offset on. */
  getTrackingDetails(offset: number): Promise<TrackingEntry[]> {
    return this.history.getTrackingDetails({ user_id: this.userId(), offset });
  }

  deleteRecentTrackingShipment({ airWayBill }: Pick<TrackingEntry, 'airWayBill'>): Promise<'success'> {
    return this.history.deleteTracking({ user_id: this.userId(), airWayBill });
  }

  /** For a user who won't be back. A sign-out keeps the history for the next sign-in. */
  async forgetUser(): Promise<void> {
    await this.history.deleteTrackingsOf(this.userId());
  }

  private userId(): string {
    return (!this.globals.isGuest() && this.globals.currentUser().userId) || GUEST;
  }
}
