import {
  SHIPMENTCREATION_LABELFREECONFIG_ACCOUNT,
  SHIPMENTCREATION_LABELFREECONFIG_BOTH,
  SHIPMENTCREATION_LABELFREECONFIG_NON_ACCOUNT,
} from '@app/core/constants/shipment-settings';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { FinalData, ReviewData } from '@app/core/records/final-data';
import { emptyInvoice } from '@app/core/records/shipment-invoice';
import { getLabelFreeStatus } from '@app/shared/shipment/label-free';

export const isSummary = ({ fromDropOff, fromFromMe }: ReviewData): boolean => !!(fromDropOff || fromFromMe);

export const hasInvoice = ({ isSkip, ratesDTOData }: FinalData): boolean =>
  !isSkip && ratesDTOData.selectedPackageType === 'package' && ratesDTOData.dutiable === 'Y';

export const hasPickup = ({ schedulePickup, ratesDTOData }: FinalData): boolean => !!(schedulePickup && ratesDTOData.isSchedulepickup);

/** The shipment alone, for the other steps. With the marks of a summary it would come back as a summary, and couldn't be sent. */
export function shipmentOf(data: ReviewData, countryCd: string): FinalData {
  const { ratesDTOData, deliveryOptionsData, UOMValue, currencyCode, isEdit, schedulePickup, cutOffInfo } = data;
  const { shipmentCreationData: invoice, isSkip, SDTTaxSettings, SDTTaxInfo, printAdditionalMRNData, isPrintAddMRN } = data;
  return {
    ...{ ratesDTOData, deliveryOptionsData, UOMValue, currencyCode, isEdit, schedulePickup, cutOffInfo },
    ...{ isSkip, SDTTaxSettings, SDTTaxInfo, printAdditionalMRNData, isPrintAddMRN },
    shipmentCreationData: hasInvoice(data) ? invoice : { ...emptyInvoice(invoice?.referenceNumber), totalLineItem: '1' },
    isMXWalkFlow: !ratesDTOData.shipmentOnline && countryCd.toUpperCase() === 'MX',
  };
}

/** Whether the user may have a QR code instead of printing the labels. Documents may with any product. */
export function checkIfshipmentisLabelFree(data: ReviewData, settings: GeneralSettings): boolean {
  const { shipmentOnline, otherAccountPayment, selectedPackageType } = data.ratesDTOData;
  const payers = otherAccountPayment ? SHIPMENTCREATION_LABELFREECONFIG_NON_ACCOUNT : SHIPMENTCREATION_LABELFREECONFIG_ACCOUNT;
  const isOffered =
    shipmentOnline &&
    settings.shipmentCreationSupportLabelfree === 'Y' &&
    [SHIPMENTCREATION_LABELFREECONFIG_BOTH, payers].includes(settings.scLabelFreeConfig) &&
    !!data.validateLabelfreeOfferFlag;
  return isOffered && (selectedPackageType !== 'package' || getLabelFreeStatus(data));
}
