import * as Channels from '../constants/channels';

/** Creating a shipment. */
export interface ShipmentChannels {
  [Channels.EVENT_SETISCREATESHIPMENT]: [];
  [Channels.EVENT_SETADOBEISCREATESHIPMENT]: [mode: string];
  [Channels.EVENT_SHIPMENTCREATION_EXITSTEP1]: [];
  [Channels.EVENT_RELOAD_RATESPACKAGES]: [];
  [Channels.EVENT_RATESBACKTOSTEP1]: [{ _clear: boolean }];
  [Channels.EVENT_RESETSHIPMENTINSURANCE]: [{ insuranceTerms: boolean; insuredValue: number | null }];
  [Channels.EVENT_RESETEXTENDEDLIABILITY]: [{ insuranceTerms: boolean }];
  [Channels.EVENT_SETPRESETADDONS]: [];
  [Channels.EVENT_RELOAD_SHIPMENT_PRODUCT_RATES]: [];
  [Channels.EVENT_RATESRELOADBACK]: [];
  [Channels.EVENT_SHIPMENTCREATION_SETDECLAREDINSURED]: [{ declaredValue: number; insuredValue: number }];
  [Channels.EVENT_SHIPMENTCREATION_RESET_SHIPITEMS]: [];
  [Channels.EVENT_SHIPMENTCREATION_RESET_MRN]: [];
  [Channels.EVENT_SHIPMENTCREATION_SETSHIPMENT]: [];
  [Channels.EVENT_SHIPMENTCREATION_SETMRN]: [];
  [Channels.EVENT_SHIPMENTCREATION_SETPICKUPDROPOFF]: [];
  [Channels.EVENT_SHIPMENTCREATION_REVIEWPICKUPPOSTAL]: [];
  [Channels.EVENT_SHIPMENTCREATION_PICKUPDROPOFFEDIT]: [];
  [Channels.EVENT_SHIPMENTCREATION_NONSUPPORTLABELFREESHOW]: [];
  [Channels.EVENT_LOADQRPOPOVER]: [];
  [Channels.EVENT_CLOSEPRINTLOKRADRAWER]: [];
  [Channels.EVENT_CLOSEPRINTINFODRAWER]: [];
  [Channels.EVENT_GETVALIDUSERPROFILEACCNO]: [];
  [Channels.EVENT_VERIFYPAYMENT]: [];
  [Channels.SHIPMENTCREATION_UPDATE_DROPOFF_DATA]: [];
}
