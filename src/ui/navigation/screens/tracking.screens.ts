import * as AppConstants from '@app/core/constants/app-constants';
import { Shipment } from '@app/core/records/shipment';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { FromSideMenu } from './shell.screens';

export interface TrackingScreens {
  /** The dashboard's first tab. */
  'home-page-new': { inputs: undefined };

  /** Takes a waybill number, and lists those that were looked up. */
  tracking: { inputs: FromSideMenu | undefined };

  /** Where a shipment is. A row of a list is handed over whole, anybody else names the number. */
  'tracking-details': {
    inputs: Partial<Shipment> & {
      /** A waybill number or the id of a piece, as typed, scanned or listed. */
      airWayBill: string;
      fromModule?: 'TO-ME' | 'FROM-ME';
    };
  };

  /** Explains what a tracking number looks like. */
  'home-tracking-drawer': { result: undefined };
  /** The ids of a shipment's pieces. */
  'popover-pieces-content': { inputs: { track: Pick<TrackingCheckpoint, 'pIds'> }; result: undefined };

  /** Leads to the delivery site, in a browser that stays when this page has closed. */
  'change-delivery-address': {
    inputs: {
      shipmentTemp: {
        vydLink?: string;
        /** Where the link comes from: a shipment of the user's, a message or link from outside, anything else. */
        type?: typeof AppConstants.CHANGEDELIVERY_TYPE_TRACKDETAILS | typeof AppConstants.CHANGEDELIVERY_TYPE_DEEPLINK | '';
      };
      /** Something is paid there. */
      requireSecureBrowser?: boolean;
    };
    result: undefined;
  };
}
