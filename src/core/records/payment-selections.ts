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
