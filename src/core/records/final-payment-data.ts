import { UserAddress } from './user-address';

/** How the shipment being created is paid. */
export interface FinalPaymentData {
  billingAddressData: Partial<UserAddress>;
  /** The sender's address is the billing address. */
  useBillAddress: boolean;
  /** A payment of this shipment failed or took too long. */
  isPaymentError: boolean;
  /** The payment information has been shown once. */
  isPaymentInfoDisplayed: boolean;
  paymentCategorySelected: string;
  /** Description and code of the chosen method. */
  paymentTypeSelected: string;
  code?: string;
}
