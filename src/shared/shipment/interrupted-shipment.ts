import { inject, Injectable } from '@angular/core';
import { firstValueFrom, interval } from 'rxjs';
import { VERIFY_SHIPMENT_FLOW } from '@app/core/constants/verification';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { SHP_PYMNT_IN_PENDING } from '@app/services/backend/api-statuses';
import { isTokenRefused } from '@app/services/backend/request-failures';
import { OutboundRefresh } from '@app/services/shipping/outbound-refresh';
import { isUnderWay, isUnpaid } from '@app/services/shipping/payment-status';
import { Checkout, ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { JWTService } from '@app/shared/verification/jwt.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ShipmentDraft } from './shipment-draft';
import type { UnclearNote } from './unclear-shipment';

/** "unproved": the sign-in, or a guest's proof, has ended. */
type Outcome = 'paid' | 'unpaid' | 'unclear' | 'unproved';

const MOST_QUESTIONS = 4;
const PAUSE = 2000;

/** Finds out what became of a shipment that was left, or whose app was ended, before its outcome was known. */
@Injectable({ providedIn: 'root' })
export class InterruptedShipment {
  private readonly alerts = inject(AlertUtil);
  private readonly creation = inject(ShipmentCreationService);
  private readonly draft = inject(ShipmentDraft);
  private readonly globals = inject(Globals);
  private readonly jwt = inject(JWTService);
  private readonly outbound = inject(OutboundRefresh);

  /** Gives the note that is still to be kept: a payment is asked for until it is known whether it was made. */
  async tellOutcome(note: UnclearNote): Promise<UnclearNote | undefined> {
    if (this.draft.isUnclear()) return note; // the shipment is still open, and its cost summary sees to that
    if (note.checkout) return this.tellPayment(note, note.checkout);
    this.outbound.refresh();
    await this.alerts.showAlert(
      'shipment_interruptedTitle',
      this.globals.isGuest() ? 'shipment_interruptedGuestDesc' : 'shipment_interruptedDesc',
    );
    return undefined;
  }

  /** Says nothing about a payment that was never made, unless the user was left in doubt about it. */
  private async tellPayment(note: UnclearNote, checkout: Checkout): Promise<UnclearNote | undefined> {
    const isGuest = this.globals.isGuest();
    const ask = () => this.alerts.while(() => this.outcomeOf(checkout), 'clickflow_payment_verifying');
    let outcome = await ask();
    if (outcome === 'unproved' && !isGuest) return note; // the sign-out explains it
    if (outcome === 'unproved' && (await this.isProvedAgain())) outcome = await ask();

    if (outcome === 'unpaid') {
      if (note.isTold) await this.alerts.showAlert('clickflow_payment_transcancelled', 'clickflow_payment_transcancelleddesc');
      return undefined;
    }
    this.outbound.refresh();
    const values = { shipmentId: checkout.shipmentId };
    if (outcome === 'paid') {
      await this.alerts.showAlert('shipment_paidEarlierTitle', ['shipment_paidEarlierDesc', values]);
      return undefined;
    }
    if (!note.isTold) await this.alerts.showAlert('payment_unclearTitle', ['payment_stillUnclearDesc', values]);
    return { ...note, isTold: true };
  }

  /** A guest whose proof has ended is asked for a new one: without it, what is paid would never be shipped. */
  private async isProvedAgain(): Promise<boolean> {
    const isWilling = await this.alerts.confirm('payment_unclearTitle', 'payment_proveToLookDesc');
    return isWilling && this.jwt.proveNumber(VERIFY_SHIPMENT_FLOW);
  }

  /**
   * Asking for the labels completes a paid shipment. A payment that still waits for the user is called off. It may go through at that
   * very moment, so the labels are asked for once more.
   */
  private async outcomeOf(checkout: Checkout): Promise<Outcome> {
    let isCalledOff = false;
    for (let asked = 0; asked < MOST_QUESTIONS; asked++) {
      const failure = await this.creation.getLabels(checkout.shipmentId).then(
        () => undefined,
        (error: unknown) => error,
      );
      if (!failure) return 'paid';
      if (isTokenRefused(failure)) return 'unproved';
      const code = failureCode(failure);
      if (!isUnderWay(code)) return isUnpaid(code) ? 'unpaid' : 'unclear';
      if (code === SHP_PYMNT_IN_PENDING) {
        if (isCalledOff) return 'unpaid';
        isCalledOff = await this.creation.cancelShipmentPayment(checkout);
      }
      await firstValueFrom(interval(PAUSE));
    }
    return 'unclear';
  }
}
