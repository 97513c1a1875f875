/** Who pays a shipment. The flags tell the kind of each payer: nobody compares the texts. */
export interface PaymentSelections {
  /** Who pays the transport: an account number, a way to pay, or the name for an alternative account. */
  transportAcc: string;
  isTransportationSrv: boolean;
  /** It is paid without an account. */
  otherAccountPayment: boolean;
  isThirdPartyTransportSrv: boolean;
  thirdPartyTransportAccNo: string;
  pyAccountType: string;
  pyAccntCtryCd: string;

  /** Who pays duties and taxes; empty without customs. */
  dutiesAcc: string;
  /** One of the user's accounts does. */
  isDutyTaxesSrv: boolean;
  isReceiverPaySrv: boolean;
  isThirdPartySrv: boolean;
  thirdPartyAccNo: string;
  dtAccountType: string;
  dtAccntCtryCd: string;

  /** The terms of trade, like "DAP-Delivered at Place", and their code. */
  optionSelected: string;
  termsOfTradeCd: string;

  shipperAcc: string;
  spAccountType: string;
  spAccntCtryCd: string;
}

/** Terms of trade that can be chosen, like "DAP" and "Delivered at Place". */
export interface ShipmentCustomTerms {
  code: string;
  value: string;
}

/** What there is to choose from when the user is asked who pays. */
export interface PaymentOffer {
  /** Duties and terms of trade are asked for a package, unless `packageForShipperAccOnly` says that its lane has no customs. */
  isPackage: boolean;
  packageForShipperAccOnly: boolean;
  customTermsList: readonly ShipmentCustomTerms[];
  /** The country's usual terms as they read, and their code. */
  customTermsListDefault: string;
  customTermsListDefaultCode: string;
  /** The ways to pay without an account. */
  paymentOthersCategoryList: readonly { paymentCategory: string }[];
  /** The user pays without an account. */
  otherAccountPayment: boolean;
  /** A shipment to this destination can't be paid without an account. */
  isPaymentBlockCountry: boolean;
  isDomestic: boolean;
}

/** One of the user's accounts, somebody else's, the receiver, or a way to pay without an account. */
export interface Payer {
  kind: 'account' | 'thirdParty' | 'receiver' | 'category';
  /** The number of the user's account, or the name of the way to pay. */
  name?: string;
  /** What the backend knows of the user's account. */
  accountType?: string;
  countryCd?: string;
}
