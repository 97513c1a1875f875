import { inject, Injectable } from '@angular/core';
import { VERIFY_SCHEDULEPICKUP_FLOW } from '@app/core/constants/verification';
import { PickupOrder, PickupOutcome } from '@app/core/records/pickup-order';
import { JWTService } from '@app/shared/verification/jwt.service';
import { PickupBooker } from './pickup-booker';

/** Books a courier. A guest whose proof of the mobile number the backend refuses gives a new one, and it is booked then. */
@Injectable({ providedIn: 'root' })
export class ProvenBooking {
  private readonly booker = inject(PickupBooker);
  private readonly jwt = inject(JWTService);

  /** Nothing when it wasn't sent: the user has been told why, or has decided so. */
  async book(order: PickupOrder): Promise<PickupOutcome | undefined> {
    const book = () => this.booker.book(order);
    const outcome = await book();
    if (outcome?.status !== 'failed' || !this.jwt.lacksProof()) return outcome;
    const { phoneNo: number = '', phoneNoCtryCd: countryCd = '' } = order.schedulePickup;
    return this.jwt.afterProof(book, VERIFY_SCHEDULEPICKUP_FLOW, { number, countryCd });
  }
}
