/*
 * Answers yes-or-no questions about a reviewed shipment from its data and the country's settings
 * alone, without keeping state.
 */
import {
  SHIPMENTCREATION_LABELFREECONFIG_ACCOUNT,
  SHIPMENTCREATION_LABELFREECONFIG_BOTH,
  SHIPMENTCREATION_LABELFREECONFIG_NON_ACCOUNT,
} from '@app/core/constants/shipment-settings';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { FinalData, ReviewData } from '@app/core/records/final-data';
import { getLabelFreeStatus, needsInvoice } from '@app/shared/shipment/label-free';

/**
 * Either origin makes it a summary of an existing shipment; the flags may be missing, hence the
 * conversion to a real boolean.
 */
export const isSummary = ({ fromDropOff, fromFromMe }: ReviewData): boolean => !!(fromDropOff || fromFromMe);

/**
 * A skipped invoice wins, even where the goods would need one.
 */
export const hasInvoice = ({ isSkip, ratesDTOData }: FinalData): boolean => !isSkip && needsInvoice(ratesDTOData);

/**
 * The record alone proves nothing, as it can be present without a pickup being scheduled.
 */
export const hasPickup = ({ schedulePickup, ratesDTOData }: FinalData): boolean => !!(schedulePickup && ratesDTOData.isSchedulepickup);

/** Whether the user may have a QR code instead of printing the labels. Documents may with any product. */
export function checkIfshipmentisLabelFree(data: ReviewData, settings: GeneralSettings): boolean {
  const { shipmentOnline, otherAccountPayment, selectedPackageType } = data.ratesDTOData;
  // An account holder's shipment matches the settings for both groups or for accounts, but not
  // 'NON_ACCOUNT_HOLDERS'.
  const payers = otherAccountPayment ? SHIPMENTCREATION_LABELFREECONFIG_NON_ACCOUNT : SHIPMENTCREATION_LABELFREECONFIG_ACCOUNT;
  const isOffered =
    shipmentOnline &&
    settings.shipmentCreationSupportLabelfree === 'Y' &&
    [SHIPMENTCREATION_LABELFREECONFIG_BOTH, payers].includes(settings.scLabelFreeConfig) &&
    !!data.validateLabelfreeOfferFlag;
  // For goods, the product must agree as well.
  return isOffered && (selectedPackageType !== 'package' || getLabelFreeStatus(data));
}
