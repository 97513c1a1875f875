import { inject, Injectable } from '@angular/core';
import { SchemaPath } from '@angular/forms/signals';
import { SCHEDULEPICKUP_ERROR_10002 } from '@app/core/constants/account-numbers';
import { ADOBE_MODULE_SCHEDULE_PICKUP, ADOBE_SUBMODULE_SCHEDULE_PICKUP_ACCOUNT_DRAWER } from '@app/core/constants/analytics';
import { ACTION_SCHEDULE_PICKUP_ADD_ACCOUNT } from '@app/core/constants/analytics-actions';
import {
  CTX_DATA_ERROR_MSG,
  CTX_SCHEDULE_PICK_UP_ADD_ADDRESS_STATUS,
  CTX_SCHEDULE_PICK_UP_ADD_ADDRESS_STATUS_OPTION,
} from '@app/core/constants/analytics-context';
import { ACCOUNT_TYPE_PICKUP } from '@app/core/constants/payment';
import { PICKUP_TYPE_ACCOUNT, PICKUP_TYPE_WAYBILL } from '@app/core/constants/pickup';
import { failureCode } from '@app/core/failure';
import { FAILED, LookedUp, lookUp, patiently } from '@app/core/look-up';
import { ExpressAccount } from '@app/core/records/express-account';
import { ShipmentCreation } from '@app/core/records/shipment-creation';
import { AccountReply, ExpressAccountService } from '@app/services/account/express-account.service';
import * as Statuses from '@app/services/backend/api-statuses';
import { PickupValidation, SchedulePickupService } from '@app/services/pickups/schedule-pickup.service';
import { ACCOUNT_NUMBER_LENGTH, AccountCheck, INVALID_ACCOUNT } from '@app/shared/accounts/account-check';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { mandatory, noEmoji, rule } from '@app/ui/forms/rules';

const SERVER_ERROR = 'common_serverError';

export const INVALID_WAYBILL = 'schedulepickup_invalidWaybillNo';

/** A reply counts only with both its status and its code. */
const WAYBILL_REFUSALS = [
  [Statuses.PICKUP_ALREADYSCHEDULED_DESC, Statuses.PICKUP_ALREADYSCHEDULED_CODE, 'schedulepickup_waybillNoAlreadyPickup'],
  [Statuses.PICKUP_INVALIDWAYBILL_DESC, Statuses.PICKUP_INVALIDWAYBILL_CODE, INVALID_WAYBILL],
  [Statuses.PICKUP_WAYBILLNOTALLOWEDFORPICKUP_DESC, Statuses.PICKUP_NOTALLOWED_CODE, 'schedulepickup_waybillNotAllowedForPickup'],
  [Statuses.PICKUP_WAYBILLIMPORTNOTALLOWED_DESC, Statuses.PICKUP_WAYBILLIMPORTNOTALLOWED_CODE, 'schedulepickup_importNotAllowedForPickup'],
] as const;

const says = (reply: PickupValidation, status: string, code: string) => reply.status === status && reply.statusCode === code;

/** Asks the backend whether a courier may come for a number. The checks of accounts answer with the label key of why not, or with ''. */
@Injectable({ providedIn: 'root' })
export class PickupNumbers {
  private readonly accountCheck = inject(AccountCheck);
  private readonly accounts = inject(ExpressAccountService);
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_SCHEDULE_PICKUP, ADOBE_SUBMODULE_SCHEDULE_PICKUP_ACCOUNT_DRAWER);
  private readonly pickups = inject(SchedulePickupService);

  async validateWaybillNo(wayBillNo: string): Promise<{ shipmentData: Partial<ShipmentCreation> } | { problem: string }> {
    const reply = await this.validate(wayBillNo, PICKUP_TYPE_WAYBILL);
    if (reply === FAILED) return { problem: SERVER_ERROR };
    const shipmentData = reply.shipmentDetails?.[0];
    if (shipmentData && says(reply, 'valid', Statuses.PICKUP_SUCCESS_CODE)) return { shipmentData };
    return { problem: WAYBILL_REFUSALS.find(([status, code]) => says(reply, status, code))?.[2] ?? SERVER_ERROR };
  }

  /** A number that a signed-in user has typed. */
  validateAccNo(accountNo: string, { addToProfile }: { addToProfile: boolean }): Promise<string> {
    return this.judge(this.accounts.validateAndAddCustomerAccNoForClickFlow({ accountNo }, ACCOUNT_TYPE_PICKUP, !addToProfile));
  }

  async validateAccNoGuest(accountNo: string): Promise<string> {
    const reply = await this.validate(accountNo, PICKUP_TYPE_ACCOUNT);
    if (reply === FAILED) return SERVER_ERROR;
    if (reply.error) return this.refused(reply.error);
    if (says(reply, Statuses.PICKUP_SUCCESS_DESC, Statuses.PICKUP_SUCCESS_CODE)) return this.report('');
    return this.report(says(reply, Statuses.PICKUP_INVALIDACC_DESC, Statuses.PICKUP_INVALIDACC_CODE) ? INVALID_ACCOUNT : SERVER_ERROR);
  }

  /** One of the user's own accounts. */
  validateAccNoList(accountNo: string): Promise<string> {
    return this.judge(this.accounts.validateAndAddCustomerAccNoForPickup({ accountNo }, false));
  }

  /** Adds a number to the user's accounts, unless it is among those that are `known`. */
  async addAccountNo(accountNo: string, known: readonly ExpressAccount[]): Promise<string> {
    if (known.some((account) => account.accountNo === accountNo)) return this.report('expressAccount_alreadyRegistered');
    return this.judge(this.accounts.validateAndAddCustomerAccNoForPickup({ accountNo }, true));
  }

  private validate(number: string, type: string): Promise<LookedUp<PickupValidation>> {
    return lookUp(patiently(() => this.pickups.validateAccNoGuestWayBillSchedulePickup(number, type)));
  }

  private async judge(call: Promise<AccountReply>): Promise<string> {
    try {
      const { error } = await call;
      return error ? this.refused(error) : this.report('');
    } catch (error) {
      return this.report(SERVER_ERROR, failureCode(error));
    }
  }

  private refused(code: string): string {
    if (code === SCHEDULEPICKUP_ERROR_10002) return this.report(SERVER_ERROR);
    const problem = this.accountCheck.labelOf(code);
    return this.report(problem, problem === INVALID_ACCOUNT ? problem : code);
  }

  private report(problem: string, errorText = problem): string {
    const { SUCCESS, FAIL } = CTX_SCHEDULE_PICK_UP_ADD_ADDRESS_STATUS_OPTION;
    this.analytics.trackAction(ACTION_SCHEDULE_PICKUP_ADD_ACCOUNT, {
      ...(problem && { [CTX_DATA_ERROR_MSG]: errorText }),
      [CTX_SCHEDULE_PICK_UP_ADD_ADDRESS_STATUS]: problem ? FAIL : SUCCESS,
    });
    return problem;
  }
}

export function accountNumberSchema(path: SchemaPath<string>): void {
  mandatory(path);
  rule(path, noEmoji);
  rule(path, (text) => text.length !== ACCOUNT_NUMBER_LENGTH && INVALID_ACCOUNT);
}
