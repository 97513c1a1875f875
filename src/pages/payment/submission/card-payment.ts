import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom, interval, mergeMap, takeUntil, timer } from 'rxjs';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as Status from '@app/services/backend/api-statuses';
import { isTokenRefused } from '@app/services/backend/request-failures';
import { isRefused } from '@app/services/backend/sent';
import { SubmittedShipment } from '@app/services/shipping/requests/accepted-record';
import { isUnderWay, isUnpaid } from '@app/services/shipping/payment-status';
import { Checkout, ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { UnclearShipment } from '@app/shared/shipment/unclear-shipment';

const POLL_PERIOD = 5000;
const USUAL_LIMIT = 30_000;

/** The shipment with its labels, or why there are none. */
type Answer = SubmittedShipment | Failure;

const isPending = (answer: Answer) => answer instanceof Failure && isUnderWay(answer.code);
const lacksOnlyLabels = (answer: Answer) => answer instanceof Failure && answer.code === Status.SHP_LABEL_IN_PROGRESS;
/** No answer that tells anything. */
const isLost = (answer: Answer) => answer instanceof Failure && !isRefused(answer);
/** The backend has answered, and says neither that it was paid nor that it wasn't. */
const isStillOpen = (answer: Answer) =>
  answer instanceof Failure && !isLost(answer) && !isTokenRefused(answer) && !isUnpaid(answer.code) && !lacksOnlyLabels(answer);

export function checkoutOf({ shipment, reply: { shipmentId = '', hostedCheckoutId = '' } }: SubmittedShipment): Checkout {
  return { shipmentId, hostedCheckoutId, countryCd: shipment.rates.fromLocObj.ctryCd };
}

/** Finds out how a card payment has ended, so that nobody pays twice for one shipment. */
@Injectable()
export class CardPayment {
  private readonly creation = inject(ShipmentCreationService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly draft = inject(ShipmentDraft);
  private readonly globals = inject(Globals);
  private readonly unclear = inject(UnclearShipment);

  /** The shipment with its labels. Fails with the backend's refusal, or with "409" when the payment took too long. */
  async waitForLabels(payment: SubmittedShipment): Promise<SubmittedShipment> {
    let answer = await this.ask(payment);
    if (isLost(answer)) answer = await this.ask(payment);
    if (isPending(answer)) answer = (await this.poll(payment)) ?? (await this.giveUp(payment));
    if (answer instanceof Failure) throw answer;
    return answer;
  }

  /** Before another payment: the shipment of an earlier one whose end was unclear, if that went through after all. */
  async settleEarlier(): Promise<SubmittedShipment | undefined> {
    const earlier = this.draft.unsettledPayment();
    if (!earlier) return undefined;
    let answer = await this.ask(earlier);
    if (isStillOpen(answer)) answer = await this.callOff(earlier);
    if (lacksOnlyLabels(answer)) return this.waitForLabels(earlier);
    if (!(answer instanceof Failure)) return answer;
    // What was neither refused nor called off may be paid, or may yet go through.
    if (this.draft.unsettledPayment()) throw answer;
    return undefined;
  }

  /** The first answer that settles the payment; nothing when the time is up or the page is gone. Answers that come later are dropped. */
  private poll(payment: SubmittedShipment): Promise<Answer | undefined> {
    const limit = parseInt(this.globals.generalSettings().shipmentCreationPaySchedulerLimit, 10) || USUAL_LIMIT;
    const answers = interval(POLL_PERIOD).pipe(
      mergeMap(() => this.ask(payment)),
      filter((answer) => !isPending(answer) && !isLost(answer)),
      takeUntil(timer(limit)),
      takeUntilDestroyed(this.destroyRef),
    );
    return firstValueFrom(answers, { defaultValue: undefined });
  }

  /** When the cost summary was left, the payment isn't called off: it may still go through. */
  private async giveUp(payment: SubmittedShipment): Promise<Answer> {
    const timedOut = new Failure(Status.SHIP_PAYMENTTIMEOUT_ERR);
    const answer = this.destroyRef.destroyed ? timedOut : await this.callOff(payment);
    return answer instanceof Failure ? timedOut : answer;
  }

  /** A payment may go through just as it is called off, so the labels are asked for once more. */
  private async callOff(payment: SubmittedShipment): Promise<Answer> {
    const isCalledOff = await this.creation.cancelShipmentPayment(checkoutOf(payment));
    const answer = await this.ask(payment);
    if (isCalledOff && isStillOpen(answer)) this.settle(payment);
    return answer;
  }

  private async ask(payment: SubmittedShipment): Promise<Answer> {
    const { shipment, reply } = payment;
    try {
      return { shipment, reply: await this.creation.getShipmentLabelCreation(reply.shipmentId ?? '', shipment) };
    } catch (error) {
      const code = failureCode(error);
      if (isUnpaid(code)) this.settle(payment);
      return error instanceof Failure ? error : new Failure(code);
    }
  }

  /** A late answer about an earlier payment settles no other. */
  private settle(payment: SubmittedShipment): void {
    if (this.draft.unsettledPayment() === payment) this.draft.unsettledPayment.set(undefined);
    void this.unclear.forget({ checkout: checkoutOf(payment) });
  }
}
