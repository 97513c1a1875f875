/** A way to pay that the card payment provider offers in a country. */
export interface PaymentCard {
  code: string;
  countryCd?: string;
  description: string;
  /** The picture in Base64, of type `mimeType`. */
  logo: string;
  mimeType: string;
  merchantId?: string;
  productId?: string;
  paymentCategory?: string;
  paymentMethod?: string;
  type?: string;
  delayedSettlement?: string;
  recurringAllowed?: string;
  saveCreditCardData?: string;
  showResultPage?: string;
  tokenization?: string;
  isSelected?: boolean;
}

/** A way to pay that the IXOPAY provider offers. */
export interface PaymentCardIXO {
  paymentMethod: string;
  logo: string;
  mimeType: string;
}

export interface ShipmentPaymentCategory {
  paymentCategory: string;
  status: boolean;
}
