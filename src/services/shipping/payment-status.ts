import { GeneralSettings } from '@app/core/globals/general-settings';
import * as Status from '@app/services/backend/api-statuses';

// What the answer to a question for the labels says about a card payment. Any other code leaves open whether it was paid.

const UNDER_WAY: readonly string[] = [Status.SHP_PYMNT_IN_PENDING, Status.SHP_PYMNT_IN_PROGRESS, Status.SHP_LABEL_IN_PROGRESS];

const UNPAID: readonly string[] = [
  Status.SHP_LABEL_PAYMENT_CANCELLED,
  Status.SHP_PYMNT_REJECTED,
  Status.SHIP_PAYMENTREJECT_ERR,
  Status.SHIP_PAYMENTNOTAUTHORIZED_ERR,
  Status.SHIP_PAYMENTPRODUCTREJECT_ERR,
];

/** The payment or its labels aren't finished yet. */
export const isUnderWay = (code: string): boolean => UNDER_WAY.includes(code);

/** It is certain that nothing was paid. */
export const isUnpaid = (code: string): boolean => UNPAID.includes(code);

/** Between two questions for the labels, in milliseconds. */
export const POLL_PERIOD = 5000;
const USUAL_LIMIT = 30_000;

/** For so long a payment may wait for its user before it is called off. */
export const payLimit = ({ shipmentCreationPaySchedulerLimit }: Readonly<GeneralSettings>): number =>
  parseInt(shipmentCreationPaySchedulerLimit, 10) || USUAL_LIMIT;
