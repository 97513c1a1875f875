import { SHIPMENTCREATE_PAYMENTERR_LABEL } from '@app/core/constants/payment';
import { failureCode } from '@app/core/failure';
import * as Status from '@app/services/backend/api-statuses';
import { isRefused } from '@app/services/backend/sent';
import { replyOf } from '@app/services/backend/status-reply';
import { SubmittedShipment } from '@app/services/shipping/requests/accepted-record';
import { Label } from '@app/ui/alert/alert.service';

/** What the user is told: two labels, and the code to name to the customer service. */
export interface FailureAlert {
  header: string;
  subHeader: Label;
  errorCode?: string;
  /** The cost summary then offers other ways to pay. */
  isPaymentError?: boolean;
}

export const PAYMENT_CANCELLED: FailureAlert = {
  header: 'clickflow_payment_transcancelled',
  subHeader: 'clickflow_payment_transcancelleddesc',
};

/** For a guest who may have paid, and hasn't proved the mobile number again. */
export const PAYMENT_NEEDS_PROOF: FailureAlert = { header: 'payment_unclearTitle', subHeader: 'payment_needsProofDesc' };

const paymentErrorKey = (code: string) => SHIPMENTCREATE_PAYMENTERR_LABEL + code.toLowerCase();

const PAYMENT_REASONS: Partial<Record<string, string>> = {
  [Status.SHP_PYMNT_REJECTED]: paymentErrorKey(Status.SHIP_PAYMENTREJECT_ERR),
  [Status.SHIP_PAYMENTREJECT_ERR]: paymentErrorKey(Status.SHIP_PAYMENTREJECT_ERR),
  [Status.SHIP_PAYMENTNOTAUTHORIZED_ERR]: paymentErrorKey(Status.SHIP_PAYMENTNOTAUTHORIZED_ERR),
  [Status.SHIP_PAYMENTPRODUCTREJECT_ERR]: paymentErrorKey(Status.SHIP_PAYMENTPRODUCTREJECT_ERR),
  [Status.SHIP_PAYMENTOTHERS_ERR]: 'clickflow_serviceErrorDesc',
};

/** The codes that are shown when no reply came. */
const WITHOUT_REPLY: Partial<Record<string, string>> = {
  [Status.SHIP_TIMEOUR_TEXT]: Status.SHIP_TIMEOUR_ERR,
  [Status.SERVER_ERROR]: Status.SHIP_PAYMENTOTHERS_ERR,
};

/** For a shipment that is paid by account or at the counter. */
export function shipmentFailure(error: unknown): FailureAlert {
  const errorCode = shownCode(error) ?? Status.SHIP_PAYMENTOTHERS_ERR;
  if (errorCode === Status.SHIP_MAXCREATION_ERR)
    return { header: 'rates_infoUnavailableTitle', subHeader: 'clickflow_shipment_maxreached', errorCode };
  if (isRefused(error)) {
    const reason = replyOf(error).statusDesc || 'shipment_refusedDesc';
    return { header: 'clickflow_serviceError', subHeader: reason, errorCode: failureCode(error) };
  }
  // The change of a stored one may have been made
  return { header: 'shipment_unansweredTitle', subHeader: 'clickflow_serviceErrorDesc', errorCode };
}

/** For a shipment that is paid online: when it is submitted, and when its labels are asked for. */
export function paymentFailure(error: unknown): FailureAlert {
  const errorCode = shownCode(error);
  if (errorCode === Status.SHP_LABEL_PAYMENT_CANCELLED) return { ...PAYMENT_CANCELLED, errorCode };
  const reason = PAYMENT_REASONS[failureCode(error)];
  // Refused for anything else, the shipment hasn't come to its payment: another card wouldn't help
  if (!reason && isRefused(error)) return shipmentFailure(error);
  return { header: 'clickflow_payment_transfailed', subHeader: reason ?? 'clickflow_serviceErrorDesc', errorCode, isPaymentError: true };
}

/** For a confirmation that got no answer. */
export function unclearShipment(error: unknown, isGuest: boolean): FailureAlert {
  const subHeader = isGuest ? 'shipment_unansweredGuestDesc' : 'shipment_unansweredDesc';
  return { header: 'shipment_unansweredTitle', subHeader, errorCode: shownCode(error) };
}

/** For a shipment whose page can't be opened: its number is all that a guest has of it. */
export function createdUnseen({ reply: { shipmentId, referenceNo } }: SubmittedShipment): FailureAlert {
  return { header: 'shipment_createdTitle', subHeader: ['shipment_createdUnseenDesc', { number: shipmentId || referenceNo }] };
}

/** For a payment that may have been made: nobody may be told that it failed. */
export function unclearPayment(error: unknown): FailureAlert {
  return { header: 'payment_unclearTitle', subHeader: 'payment_unclearDesc', errorCode: shownCode(error) };
}

/** The status of a reply that said no. */
function shownCode(error: unknown): string | undefined {
  const code = failureCode(error);
  return replyOf(error).statusCode === code ? code : WITHOUT_REPLY[code];
}
