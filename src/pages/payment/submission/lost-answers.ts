import { DestroyRef, inject, Injectable } from '@angular/core';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { Globals } from '@app/core/globals/globals';
import { findSent, isRefused, mayComeYet } from '@app/services/backend/sent';
import { SubmittedShipment } from '@app/services/shipping/requests/accepted-record';
import { ConfirmedShipment } from '@app/services/shipping/requests/confirmed-shipment';
import { contentOf, receiverOf, SentShipment, Unanswered } from '@app/services/shipping/sent-shipment';
import { ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { UnclearShipment } from '@app/shared/shipment/unclear-shipment';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** Sends a shipment, and sees to it that a lost answer doesn't lead to a second one with a second courier. */
@Injectable({ providedIn: 'root' })
export class LostAnswers {
  private readonly alerts = inject(AlertUtil);
  private readonly consent = inject(ConsentUtils);
  private readonly creation = inject(ShipmentCreationService);
  private readonly draft = inject(ShipmentDraft);
  private readonly globals = inject(Globals);
  private readonly unclear = inject(UnclearShipment);

  /** The cost summary tells what became of its own shipment for as long as it is open. */
  holdFor(screen: DestroyRef): void {
    for (const open of [...this.draft.unanswered(), this.draft.unsettledPayment()]) if (open) this.unclear.hold(open.sent, screen);
  }

  async send(shipment: ConfirmedShipment, screen: DestroyRef): Promise<SubmittedShipment> {
    const sent = await this.noteOf(shipment);
    this.unclear.hold(sent, screen);
    const endRefused = await this.unclear.send(sent);
    try {
      const reply = await this.creation.shipmentCreationSubmit(shipment, this.consent.getPendingConsentAgreementData(), sent);
      return { shipment, sent, reply };
    } catch (error) {
      if (error instanceof Unanswered) {
        this.draft.unanswered.update((all) => [...all.filter((other) => other.sent.transactionID !== sent.transactionID), error]);
        await this.unclear.keep(error.sent);
      } else if (isRefused(error)) await endRefused({ ...sent, outcome: { status: 'failed' } });
      throw error;
    }
  }

  /** The shipment that an earlier confirmation has created. Fails with that confirmation when it can't be looked for. */
  async findEarlier(): Promise<SubmittedShipment | undefined> {
    if (this.globals.isGuest()) return undefined;
    for (const attempt of this.draft.unanswered()) {
      const created = await findSent(attempt.sent, () => this.creation.findCreated(attempt)).catch(() => Promise.reject(attempt));
      if (created) return created;
    }
    return undefined;
  }

  /** What exists may be entered again unknowingly, and what wasn't found may still exist: the user decides, once. */
  async maySendAgain(shipment: ConfirmedShipment): Promise<boolean> {
    const { content, receiver } = await this.noteOf(shipment);
    const earlier = await this.unclear.related();
    const existing = earlier.filter((sent) => sent.receiver === receiver && sent.outcome?.number);
    if (existing.length) return this.isAnother(existing);
    const unanswered = this.draft.unanswered().map(({ sent }) => sent);
    const doubtful = unanswered.length ? unanswered : earlier.filter((sent) => sent.content !== content && mayBeTheSame(sent));
    return !doubtful.length || this.isWantedBeside(doubtful);
  }

  private async isAnother(existing: readonly SentShipment[]): Promise<boolean> {
    const values = { shipmentId: existing.at(-1)?.outcome?.number };
    const isAnother = await this.alerts.confirm('shipment_anotherTitle', ['shipment_anotherDesc', values]);
    if (isAnother) await this.unclear.forget(...existing); // the next one is another order, also when it is the same
    return isAnother;
  }

  /** The backend keeps no list for a guest, so there is nothing to find. */
  private async isWantedBeside(doubtful: readonly SentShipment[]): Promise<boolean> {
    const isGuest = this.globals.isGuest();
    const text = isGuest ? 'shipment_sendAgainDesc' : 'shipment_sendMissingDesc';
    const hasAnother = await this.alerts.confirm('shipment_sendAgainTitle', text);
    // Told once more after another one was sent in its place, it would be entered again.
    for (const sent of doubtful) await this.unclear.keep({ ...sent, told: isGuest ? 'unclear' : 'missing', hasAnother });
    return hasAnother;
  }

  private async noteOf(shipment: ConfirmedShipment): Promise<SentShipment> {
    const order = await this.unclear.order(contentOf(shipment));
    const mark = await this.creation.markOf(shipment, order);
    return { ...order, mark, receiver: await receiverOf(shipment), wantsCourier: shipment.rates.isSchedulepickup };
  }
}

/**
 * Whoever has left the app or signed in since may enter it again, perhaps with a correction, while it may still turn up. Unchanged, the backend
 * takes it for the same.
 */
const mayBeTheSame = (sent: SentShipment) => !!sent.mark && !sent.outcome && !sent.hasAnother && mayComeYet(sent);
