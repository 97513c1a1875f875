import { FinalData } from '@app/core/records/final-data';
import { RatesData } from '@app/core/records/rates';

/** Also within a country: goods into Northern Ireland go through customs. */
export const needsInvoice = ({ selectedPackageType, dutiable }: RatesData): boolean =>
  selectedPackageType === 'package' && dutiable === 'Y';

/** Whether the user has chosen to send the customs invoice electronically. */
export function isPaperless({ ratesDTOData, shipmentCreationData: invoice }: FinalData): boolean {
  const isDigital = (invoice?.createInvoice && invoice.usingDigitalInvoice) || (invoice?.ownInvoice && invoice.digitalCustInv);
  return needsInvoice(ratesDTOData) && !!isDigital;
}

/** Whether the product and the paperwork let an online shipment go without a printed label. */
export function getLabelFreeStatus(shipment: FinalData): boolean {
  return !!shipment.deliveryOptionsData[0].isLabelless && (!needsInvoice(shipment.ratesDTOData) || isPaperless(shipment));
}
