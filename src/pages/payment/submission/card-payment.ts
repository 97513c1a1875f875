import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom, interval, mergeMap, takeUntil, timer } from 'rxjs';
import { Failure, failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import * as Status from '@app/services/backend/api-statuses';
import { isTokenRefused } from '@app/services/backend/request-failures';
import { isRefused } from '@app/services/backend/sent';
import { SubmittedShipment } from '@app/services/shipping/requests/accepted-record';
import { isUnderWay, isUnpaid, payLimit, POLL_PERIOD } from '@app/services/shipping/payment-status';
import { Checkout } from '@app/services/shipping/sent-shipment';
import { ShipmentCreationService } from '@app/services/shipping/shipment-creation.service';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { UnclearShipment } from '@app/shared/shipment/unclear-shipment';

/** The shipment with its labels, or why there are none. */
type Answer = SubmittedShipment | Failure;

const isPending = (answer: Answer): answer is Failure => answer instanceof Failure && isUnderWay(answer.code);
/** The money is on its way, or the labels are. */
const isMoving = (answer: Answer) => isPending(answer) && answer.code !== Status.SHP_PYMNT_IN_PENDING;
/** No answer that tells anything. */
const isLost = (answer: Answer) => answer instanceof Failure && !isRefused(answer);
/** The backend has answered, and says neither that it was paid nor that it wasn't. */
const isStillOpen = (answer: Answer) =>
  answer instanceof Failure && !isLost(answer) && !isTokenRefused(answer) && !isUnpaid(answer.code) && !isMoving(answer);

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
    if (isMoving(answer)) return this.waitForLabels(earlier);
    if (!(answer instanceof Failure)) return answer;
    // What was neither refused nor called off may be paid, or may yet go through.
    if (this.draft.unsettledPayment()) throw answer;
    return undefined;
  }

  /** What is paid exists, but its documents may come a little later: they are asked for until they are there or the time is up. */
  async withDocuments(paid: SubmittedShipment): Promise<SubmittedShipment> {
    let latest = paid;
    const limit = payLimit(this.globals.generalSettings());
    for (let waited = 0; !latest.reply.shipmentAttachments?.length && waited < limit; waited += POLL_PERIOD) {
      await firstValueFrom(interval(POLL_PERIOD).pipe(takeUntilDestroyed(this.destroyRef)));
      const answer = await this.ask(latest);
      if (!(answer instanceof Failure)) latest = answer;
    }
    return latest;
  }

  /** The first answer that settles the payment; nothing when the time is up or the page is gone. Answers that come later are dropped. */
  private poll(payment: SubmittedShipment): Promise<Answer | undefined> {
    const answers = interval(POLL_PERIOD).pipe(
      mergeMap(() => this.ask(payment)),
      filter((answer) => !isPending(answer) && !isLost(answer)),
      takeUntil(timer(payLimit(this.globals.generalSettings()))),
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
    const { shipment, sent, reply } = payment;
    try {
      return { shipment, sent, reply: await this.creation.getShipmentLabelCreation(reply.shipmentId ?? '', shipment) };
    } catch (error) {
      const code = failureCode(error);
      if (isUnpaid(code)) this.settle(payment);
      return error instanceof Failure ? error : new Failure(code);
    }
  }

  /** A late answer about an earlier payment settles no other. */
  private settle(payment: SubmittedShipment): void {
    if (this.draft.unsettledPayment() === payment) this.draft.unsettledPayment.set(undefined);
    void this.unclear.forget(payment.sent);
  }
}
