import { SHIPMENTCREATE_TYPE_WALKFLOW } from '../constants/shipment-flows';
import { DeclarationData, newDeclarationData } from '../records/declaration';
import { FinalData } from '../records/final-data';
import { SchedulePickup } from '../records/schedule-pickup';
import { ShipmentCreation } from '../records/shipment-creation';
import { ShipmentInvoice } from '../records/shipment-invoice';
import { setShipmentCreationPrintAdditional } from './declarations';
import { setShipmentCreation } from './invoice';
import { setShipmentPickupData } from './pickup';
import { setShipmentCreationXKT } from './rate-option';
import { setShipmentCreationRates } from './rates-data';

/** A shipment that exists, in the records that the steps of its creation hand each other. */
export interface RebuiltShipment extends FinalData {
  shipmentCreationData: ShipmentInvoice;
  schedulePickup: SchedulePickup;
  printAdditionalMRNData: DeclarationData;
}

/** Makes those records again from what is stored of a created shipment, so that it can be shown like a new one. */
export function rebuildShipment(stored: ShipmentCreation, text: (key: string) => string): RebuiltShipment {
  const declarations = setShipmentCreationPrintAdditional(stored);
  const invoice = setShipmentCreation(stored);
  return {
    ratesDTOData: setShipmentCreationRates(stored),
    deliveryOptionsData: [setShipmentCreationXKT(stored)],
    shipmentCreationData: invoice,
    isSkip: stored.type === SHIPMENTCREATE_TYPE_WALKFLOW && !invoice.createInvoice && !invoice.ownInvoice,
    schedulePickup: setShipmentPickupData(stored.schedulePickupData),
    printAdditionalMRNData: declarations ?? newDeclarationData(),
    isPrintAddMRN: !!declarations,
    UOMValue: text(stored.weightUOM?.toUpperCase() === 'KG' ? 'package_kg' : 'package_lbs'),
    currencyCode: stored.senderCurrency || '',
  };
}
