import { inject, Injectable } from '@angular/core';
import { firstValueFrom, interval } from 'rxjs';
import { VERIFY_SHIPMENT_FLOW } from '@app/core/constants/verification';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { SHP_PYMNT_IN_PENDING } from '@app/services/backend/api-statuses';
import { isTokenRefused } from '@app/services/backend/request-failures';
import { findSent, isRefused, mayComeYet } from '@app/services/backend/sent';
import { OutboundRefresh } from '@app/services/shipping/outbound-refresh';
import { isUnderWay, isUnpaid, payLimit, POLL_PERIOD } from '@app/services/shipping/payment-status';
import { Checkout, SentShipment, ShipmentOutcome } from '@app/services/shipping/sent-shipment';
import { ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { JWTService } from '@app/shared/verification/jwt.service';
import { AlertUtil, Label } from '@app/ui/alert/alert.service';

/** What is paid may take so long to get its labels. */
const LONGEST_LABELLING = 120_000;
/** A guest who doesn't want to prove the number again is left alone for so long. */
const HOUR = 3_600_000;

/** Finds out what became of a shipment that was left, or whose app was ended, before its outcome was known. */
@Injectable({ providedIn: 'root' })
export class InterruptedShipment {
  private readonly alerts = inject(AlertUtil);
  private readonly creation = inject(ShipmentCreationService);
  private readonly globals = inject(Globals);
  private readonly jwt = inject(JWTService);
  private readonly outbound = inject(OutboundRefresh);

  async outcomeOf(sent: SentShipment): Promise<ShipmentOutcome | undefined> {
    const { askedAt = 0, checkout, mark, provenNumber, told } = sent;
    if (provenNumber && this.jwt.isAnothers(provenNumber)) return undefined;
    if (!checkout && mark === '' && !sent.outcome) return undefined; // its payment has never begun, or it existed before
    const outcome = sent.outcome ?? (await (checkout ? this.paymentOf(checkout, sent) : this.creationOf(sent)));
    // It just can't be looked for now, or the user was to enter it again by now
    if (told && (outcome.status === 'unclear' || outcome.status === 'failed')) return undefined;
    if (outcome.status !== 'unproved') return outcome.status === told ? undefined : outcome;
    const canProve = !!checkout && this.globals.isGuest(); // a sign-out explains itself
    return canProve && Date.now() - askedAt > HOUR ? outcome : undefined;
  }

  /** It is kept for a while: what is missing is the same order when it is sent again unchanged, and what exists may be entered again. */
  async tell(sent: SentShipment, outcome: ShipmentOutcome): Promise<SentShipment | undefined> {
    const { checkout } = sent;
    const { status, number = checkout?.shipmentId } = outcome;
    if (status === 'unproved' && checkout) return this.tellUnproved(sent, checkout);

    if (status !== 'missing' && status !== 'unpaid') this.outbound.refresh();
    const values = { shipmentId: number };
    const hasCourier = sent.wantsCourier && !outcome.lacksCourier;
    const isGuest = this.globals.isGuest();
    const unclear = isGuest ? 'shipment_interruptedGuestDesc' : 'shipment_interruptedDesc';
    const texts: Record<ShipmentOutcome['status'], [header: string, message: Label]> = {
      created: [
        'shipment_foundTitle',
        [hasCourier ? 'shipment_foundCourierDesc' : isGuest ? 'shipment_foundGuestDesc' : 'shipment_foundDesc', values],
      ],
      failed: ['shipment_missingTitle', 'shipment_refusedDesc'],
      missing: ['shipment_interruptedTitle', 'shipment_missingDesc'],
      paid: ['shipment_paidEarlierTitle', [hasCourier ? 'shipment_paidCourierDesc' : 'shipment_paidEarlierDesc', values]],
      unpaid: ['shipment_missingTitle', 'shipment_unpaidDesc'],
      unclear: checkout ? ['payment_unclearTitle', ['payment_stillUnclearDesc', values]] : ['shipment_interruptedTitle', unclear],
      unproved: ['payment_unclearTitle', ['payment_stillUnclearDesc', values]],
    };
    const [header, message] = texts[status];
    await this.alerts.showAlert(header, outcome.lacksCourier ? ['shipment_foundNoCourierDesc', values] : message);
    if (status === 'missing' || status === 'unclear') return { ...sent, told: status };
    const isThere = status === 'created' || status === 'paid';
    return isThere && sent.receiver
      ? { ...sent, checkout: undefined, provenNumber: undefined, told: status, outcome: { status, number } }
      : undefined;
  }

  /**
   * Without a new proof, what a guest has paid would never be shipped. Who gives none hears once what to do: after a sign-in with another
   * number, it isn't asked for.
   */
  private async tellUnproved(sent: SentShipment, checkout: Checkout): Promise<SentShipment | undefined> {
    const isWilling = await this.alerts.confirm('payment_unclearTitle', 'payment_proveToLookDesc');
    if (isWilling && (await this.jwt.proveNumber(VERIFY_SHIPMENT_FLOW, sent.provenNumber)))
      return this.tell(sent, await this.alerts.while(() => this.paymentOf(checkout, sent), 'clickflow_payment_verifying'));
    if (!sent.askedAt)
      await this.alerts.showAlert('payment_unclearTitle', ['payment_stillUnclearDesc', { shipmentId: checkout.shipmentId }]);
    return { ...sent, askedAt: Date.now() };
  }

  /** The backend keeps no list for a guest. */
  private async creationOf(sent: SentShipment): Promise<ShipmentOutcome> {
    if (this.globals.isGuest() || !sent.mark) return { status: 'unclear' };
    try {
      const found = await findSent(sent, () => this.creation.findListed(sent));
      if (!found) return { status: mayComeYet(sent) ? 'missing' : 'failed' };
      return { status: 'created', number: found.shipmentId || found.referenceNo, lacksCourier: sent.wantsCourier && !found.bookingNo };
    } catch (error) {
      return { status: isTokenRefused(error) ? 'unproved' : 'unclear' };
    }
  }

  /**
   * Asking for the labels completes a paid shipment. A payment that still waits for its user is called off after as long as on the cost
   * summary. It may go through at that very moment, so the labels are asked for once more.
   */
  private async paymentOf(checkout: Checkout, { wantsCourier }: SentShipment): Promise<ShipmentOutcome> {
    const limit = payLimit(this.globals.generalSettings());
    let isCalledOff = false;
    for (let waited = 0; waited < Math.max(LONGEST_LABELLING, 2 * limit); waited += POLL_PERIOD) {
      try {
        const { bookingNo } = await this.creation.getLabels(checkout.shipmentId);
        return { status: 'paid', lacksCourier: wantsCourier && !bookingNo };
      } catch (error) {
        const code = failureCode(error);
        if (isTokenRefused(error)) return { status: 'unproved' };
        if (isUnpaid(code) || (isCalledOff && code === SHP_PYMNT_IN_PENDING)) return { status: 'unpaid' };
        if (!isUnderWay(code) && (isRefused(error) || waited >= limit)) return { status: 'unclear' };
        if (code === SHP_PYMNT_IN_PENDING && waited >= limit) isCalledOff = await this.creation.cancelShipmentPayment(checkout);
      }
      await firstValueFrom(interval(POLL_PERIOD));
    }
    return { status: 'unclear' };
  }
}
