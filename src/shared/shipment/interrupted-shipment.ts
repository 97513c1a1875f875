import { inject, Injectable } from '@angular/core';
import { firstValueFrom, interval } from 'rxjs';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { SHP_PYMNT_IN_PENDING } from '@app/services/backend/api-statuses';
import { OutboundRefresh } from '@app/services/shipping/outbound-refresh';
import { isUnderWay, isUnpaid } from '@app/services/shipping/payment-status';
import { Checkout, ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { AlertUtil, plain } from '@app/ui/alert/alert.service';
import type { UnclearNote } from './unclear-shipment';

const MOST_QUESTIONS = 4;
const PAUSE = 2000;

/** Finds out what became of a shipment that was left, or whose app was ended, before its outcome was known. */
@Injectable({ providedIn: 'root' })
export class InterruptedShipment {
  private readonly alerts = inject(AlertUtil);
  private readonly creation = inject(ShipmentCreationService);
  private readonly globals = inject(Globals);
  private readonly outbound = inject(OutboundRefresh);

  /** Says nothing about a payment that was never made. */
  async tellOutcome({ checkout }: UnclearNote): Promise<void> {
    const outcome = checkout && (await this.alerts.while(() => this.outcomeOf(checkout), 'clickflow_payment_verifying'));
    if (outcome === 'unpaid') return;
    this.outbound.refresh();
    const values = { shipmentId: plain(checkout?.shipmentId ?? '') };
    if (outcome === 'paid') return this.alerts.showAlert('shipment_paidEarlierTitle', ['shipment_paidEarlierDesc', values]);
    if (outcome === 'unclear') return this.alerts.showAlert('payment_unclearTitle', ['payment_stillUnclearDesc', values]);
    const advice = this.globals.isGuest() ? 'shipment_interruptedGuestDesc' : 'shipment_interruptedDesc';
    return this.alerts.showAlert('shipment_interruptedTitle', advice);
  }

  /**
   * Asking for the labels completes a paid shipment. A payment that still waits for the user is called off. It may go through at that
   * very moment, so the labels are asked for once more.
   */
  private async outcomeOf(checkout: Checkout): Promise<'paid' | 'unpaid' | 'unclear'> {
    let isCalledOff = false;
    for (let asked = 0; asked < MOST_QUESTIONS; asked++) {
      const code = await this.creation.getLabels(checkout.shipmentId).then(() => undefined, failureCode);
      if (!code) return 'paid';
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
