import { FinalData } from '@app/core/records/final-data';
import { RatesData } from '@app/core/records/rates';
import { isDomestic } from '@app/shared/places/dutiable-rule';

function needsInvoice({ selectedPackageType, intraEUCountriesSelected, fromLocObj, toLocObj }: RatesData): boolean {
  return selectedPackageType === 'package' && !intraEUCountriesSelected && !isDomestic(fromLocObj, toLocObj);
}

/** Whether the user has chosen to send the customs invoice electronically. */
export function isPaperless({ ratesDTOData, shipmentCreationData: invoice }: FinalData): boolean {
  const isDigital = (invoice?.createInvoice && invoice.usingDigitalInvoice) || (invoice?.ownInvoice && invoice.digitalCustInv);
  return needsInvoice(ratesDTOData) && !!isDigital;
}

/** Whether the product and the paperwork let an online shipment go without a printed label. */
export function getLabelFreeStatus(shipment: FinalData): boolean {
  return !!shipment.deliveryOptionsData[0].isLabelless && (!needsInvoice(shipment.ratesDTOData) || isPaperless(shipment));
}
