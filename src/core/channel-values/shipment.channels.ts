import * as Channels from '../constants/channels';
import { ProductChoice } from '../records/rates';
import { CreateShipmentMode } from '../records/shipment-types';

/** Creating a shipment: what a step has changed that the steps below it show. */
export interface ShipmentChannels {
  [Channels.EVENT_SETADOBEISCREATESHIPMENT]: [mode: CreateShipmentMode];
  /** The insurance of goods, or the extended liability for documents, was dropped or taken again. */
  [Channels.EVENT_RESETSHIPMENTINSURANCE]: [{ insuranceTerms: boolean; insuredValue: string | number | null }];
  [Channels.EVENT_RESETEXTENDEDLIABILITY]: [{ insuranceTerms: boolean }];
  /** The values were brought in line with the invoice. */
  [Channels.EVENT_SHIPMENTCREATION_SETDECLAREDINSURED]: [{ declaredValue: number; insuredValue: number }];
  /** The add-ons that are ticked when the user leaves them, and the product they are for. */
  [Channels.EVENT_SETPRESETADDONS]: [ProductChoice];
  /** An account number was added to the user's. */
  [Channels.EVENT_GETVALIDUSERPROFILEACCNO]: [];
  [Channels.EVENT_RATESBACKTOSTEP1]: [{ _clear: boolean }];
}
