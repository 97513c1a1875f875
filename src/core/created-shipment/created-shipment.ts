import { DeclarationData, newDeclarationData } from '../records/declaration';
import { RateOption, RatesData } from '../records/rates';
import { SchedulePickup } from '../records/schedule-pickup';
import { ShipmentCreation } from '../records/shipment-creation';
import { ShipmentInvoice } from '../records/shipment-invoice';
import { setShipmentCreationPrintAdditional } from './declarations';
import { setShipmentCreation } from './invoice';
import { setShipmentPickupData } from './pickup';
import { setShipmentCreationXKT } from './rate-option';
import { setShipmentCreationRates } from './rates-data';

/** A shipment in the records that the steps of its creation hand each other. */
export interface RebuiltShipment {
  ratesDTOData: RatesData;
  /** The chosen one alone. */
  deliveryOptionsData: RateOption[];
  shipmentCreationData: ShipmentInvoice;
  schedulePickup: SchedulePickup;
  printAdditionalMRNData: DeclarationData;
  /** It has declarations or export movement reference numbers. */
  isPrintAddMRN: boolean;
  /** The weight unit. */
  UOMValue: string;
  currencyCode: string;
}

/** Makes those records again from what is stored of a created shipment, so that it can be shown like a new one. */
export function rebuildShipment(stored: ShipmentCreation, intraEUCountries: string[]): RebuiltShipment {
  const declarations = setShipmentCreationPrintAdditional(stored);
  return {
    ratesDTOData: setShipmentCreationRates(stored, intraEUCountries),
    deliveryOptionsData: [setShipmentCreationXKT(stored)],
    shipmentCreationData: setShipmentCreation(stored),
    schedulePickup: setShipmentPickupData(stored.schedulePickupData),
    printAdditionalMRNData: declarations ?? newDeclarationData(),
    isPrintAddMRN: !!declarations,
    UOMValue: stored.weightUOM || '',
    currencyCode: stored.senderCurrency || '',
  };
}
