import * as Channels from '../constants/channels';
import { QuoteChoice } from '../records/quotes-details-nav-data';
import { CreateShipmentMode } from '../records/shipment-types';

/** Creating a shipment: what a step has changed that the steps below it show. */
export interface ShipmentChannels {
  [Channels.EVENT_SETADOBEISCREATESHIPMENT]: [mode: CreateShipmentMode];
  /** An account number was added to the user's. */
  [Channels.EVENT_GETVALIDUSERPROFILEACCNO]: [];
  [Channels.EVENT_RATESBACKTOSTEP1]: [{ _clear: boolean; choice?: QuoteChoice }];
  /** The quote goes on in a shipment, which asks before either is lost; or it doesn't any more. */
  [Channels.EVENT_QUOTE_SHIPPED]: [isShipped: boolean];
}
