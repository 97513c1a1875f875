import { PAGE_FROMME, PAGE_SCHEDULEPICKUPACCOUNT } from '@app/core/constants/page-markers';
import { ExpressAccount } from '@app/core/records/express-account';
import { PickupOrder, PickupOutcome } from '@app/core/records/pickup-order';
import { AccountNumberOption, CutOffInfo, SchedulePickup } from '@app/core/records/schedule-pickup';
import { ShipmentCreation } from '@app/core/records/shipment-creation';
import { PickupLocation } from '@app/core/records/shipment-settings';
import { FromSideMenu } from './shell.screens';

/** The hours between which a pickup's two times are chosen, each as YYYY-MM-DDTHH:mm. */
export interface PickupHours {
  ready_startTimePicker: string;
  ready_endTimePicker: string;
  closing_endTimePicker: string;
  /** Its last window tells the shortest time between the two. */
  cutOffInfo: CutOffInfo;
}

export interface PickupScreens {
  /** Asks for the waybill or the account that a pickup is booked for. */
  'schedule-pickup-account': { inputs: FromSideMenu | undefined };

  /** Adds a customer account to the profile. */
  'schedule-pickup-account-drawer': { inputs: { userExpressAccountsList: readonly ExpressAccount[] }; result: undefined };

  /** Where and when the courier comes. */
  'schedule-pickup-dtm': {
    inputs:
      | { pageType: typeof PAGE_SCHEDULEPICKUPACCOUNT; hasAccount: true; accNo: string }
      | {
          pageType: typeof PAGE_SCHEDULEPICKUPACCOUNT | typeof PAGE_FROMME;
          hasAccount?: false;
          wayBillNo: string;
          shipmentData: Partial<ShipmentCreation>;
        };
  };

  'schedule-pickup-summary': { inputs: PickupOrder };
  /** How the booking has ended. One that has failed can be sent again from here. */
  'schedule-pickup-completed': { inputs: { order: PickupOrder; outcome: PickupOutcome } };

  'schedule-pickup-history-list': { inputs: undefined };
  /** One pickup of the history. */
  'schedule-pickup-details': { inputs: SchedulePickup };
  /** Closes with the account whose pickups are wanted, or with an empty text for all. */
  'shipments-pickup-filter': { inputs: { pickupFilter: readonly AccountNumberOption[] }; result: string };

  /** Picks where the courier meets the sender. Closes with that place's `desc`, or with "schedule_other". */
  'schedule-pickup-from-drawer': {
    inputs: { pickupFromList: readonly PickupLocation[]; selectedMeetingPoint?: string; showOthers?: boolean };
    result: string;
  };

  /** Picks from when the shipment is ready, then until when the courier can come; both as YYYY-MM-DDTHH:mm. */
  'schedule-pickup-time-picker-drawer': { inputs: { data: PickupHours }; result: { readyTime: string; closingTime: string } };

  /** Explains the ways in which a shipment can be handed over. */
  'shipment-creation-pickup-info-drawer': { inputs: undefined; result: undefined };

  /** The aviation security notice, as markup from the backend. */
  'shipment-creation-pickup-tsa-drawer': { inputs: { data: { TSADetails: string } }; result: undefined };
}
