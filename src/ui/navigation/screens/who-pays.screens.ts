import { Payer, PaymentOffer, PaymentSelections, ShipmentCustomTerms } from '@app/core/records/payment-selections';

/** What a payer is chosen for. */
export type PayerRole = 'transportationChargesAcc' | 'dutiesAndTaxesAcc';

export interface PayerQuestion extends Pick<PaymentOffer, 'paymentOthersCategoryList' | 'otherAccountPayment' | 'isDomestic'> {
  type: PayerRole;
  /** Who pays so far. */
  payer: Payer | null;
}

export interface WhoPaysScreens {
  /**
   * Who pays transport and duties, and on which terms. It begins with what was `chosen` earlier, and a payer of the `transport` that was
   * picked just now. Left without a choice, it answers `isReset`: true when the user has added an account meanwhile, so that the earlier
   * choice is void.
   */
  'describe-payment': {
    inputs: { offer: PaymentOffer; chosen?: PaymentSelections; transport?: Payer };
    result: PaymentSelections | { isReset: boolean };
  };

  /** Chooses one payer, and can add an account to the user's. */
  'account-selection-drawer': { inputs: { data: PayerQuestion }; result: { payer?: Payer; accountAdded: boolean } };

  /** Chooses the terms of trade. */
  'duties-and-taxes-list': {
    inputs: { data: { code: string; customTermList: readonly ShipmentCustomTerms[] } };
    result: ShipmentCustomTerms;
  };
  /** Explains the terms of trade. */
  'duties-and-taxes-info-drawer': { result: undefined };
}
