import { ShipmentPaymentCategory } from '@app/core/records/payment-card';

/** What opens above the cost summary. */
export interface PaymentScreens {
  /** Another kind of payment, after one has failed. */
  'shipment-creation-payment-category-drawer': {
    inputs: { paymentOthersCategoryList: readonly ShipmentPaymentCategory[]; paymentCategorySelected: string };
    result: { paymentCategorySelected: string };
  };
  'shipment-creation-payment-info-drawer': { inputs: { otherPaymentInfoText: string } };
  /** Waits for a network before the provider's page opens; true when there is one. */
  'shipment-creation-payment-gateway': { result: true };
  'shipment-creation-payment-timeout': { result: undefined };
}
