import { PaymentSelections } from '@app/core/records/payment-selections';
import { QuotesPageData } from '@app/core/records/quotes-page-data';
import { RatesData } from '@app/core/records/rates';
import { flags, texts } from '@app/shared/shipment/fields';

export const NO_DUTIES_PAYER = {
  dutiesAcc: '',
  isDutyTaxesSrv: false,
  isReceiverPaySrv: false,
  isThirdPartySrv: false,
  thirdPartyAccNo: '',
  dtAccountType: '',
  dtAccntCtryCd: '',
  optionSelected: '',
  termsOfTradeCd: '',
} satisfies Partial<PaymentSelections>;

export const NO_PAYERS: PaymentSelections = {
  transportAcc: '',
  isTransportationSrv: false,
  otherAccountPayment: false,
  isThirdPartyTransportSrv: false,
  thirdPartyTransportAccNo: '',
  pyAccountType: '',
  pyAccntCtryCd: '',
  ...NO_DUTIES_PAYER,
  shipperAcc: '',
  spAccountType: '',
  spAccntCtryCd: '',
};

/** The number of the account that pays the transport; empty when none does. */
export function transportAccount(payers: PaymentSelections): string {
  if (payers.otherAccountPayment) return '';
  return payers.isThirdPartyTransportSrv ? payers.thirdPartyTransportAccNo : payers.transportAcc;
}

/** The number of the account that pays the duties, or the word for the receiver. */
export const dutiesPayer = (payers: PaymentSelections): string => (payers.isThirdPartySrv ? payers.thirdPartyAccNo : payers.dutiesAcc);

/** The account that a quote was priced for pays the transport. */
export function payersOfQuote({ customerAccNo, pyAccountType, pyAccntCtryCd }: QuotesPageData): PaymentSelections | null {
  return customerAccNo ? { ...NO_PAYERS, transportAcc: customerAccNo, isTransportationSrv: true, pyAccountType, pyAccntCtryCd } : null;
}

export function payersOfShipment(shipment: RatesData): PaymentSelections | null {
  const transportAcc = shipment.otherAccountPayment ? shipment.otherPaymentAccountType : shipment.customerAccNo;
  if (!transportAcc) return null;
  return {
    ...NO_PAYERS,
    transportAcc,
    isTransportationSrv: true,
    dutiesAcc: shipment.dutyTaxesAcc ?? '',
    isDutyTaxesSrv: !!shipment.isTREVIKSrv,
    // A stored shipment keeps an alternative account only as its payer of the duties.
    thirdPartyAccNo: (shipment.isThirdPartySrv && (shipment.thirdPartyAccNo || shipment.dutyTaxesAcc)) || '',
    optionSelected: shipment.termsOfTrade ?? '',
    ...flags(shipment, 'otherAccountPayment', 'isThirdPartyTransportSrv', 'isThirdPartySrv', 'isReceiverPaySrv'),
    ...texts(shipment, 'thirdPartyTransportAccNo', 'pyAccountType', 'pyAccntCtryCd', 'dtAccountType', 'dtAccntCtryCd', 'termsOfTradeCd'),
  };
}
