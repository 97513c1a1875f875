/*
 * Holds the rules for who pays the transport and the duties of a shipment, as pure functions on a
 * `WhoPays`. `whoPaysOf` builds one from an earlier choice and the offer, the `with…` functions
 * return changed copies that keep payer, number and terms in step, and `selectionsOf` flattens the
 * result into the record that is passed on. `whoPaysOf` can read that record again, so the flags
 * written by the one must match those read by the other.
 */
import { SHIPMENTCREATE_CUSTOMTERMS_DEFAULTCODE, SHIPMENTCREATE_CUSTOMTERMS_DEFAULTCODE_DDP } from '@app/core/constants/customs';
import { Payer, PaymentOffer, PaymentSelections, ShipmentCustomTerms } from '@app/core/records/payment-selections';

/** What the user has said so far. Each number belongs to a payer of the kind "thirdParty". */
export interface WhoPays {
  transport: Payer | null;
  thirdPartyTransportAccNo: string;
  duties: Payer | null;
  thirdPartyAccNo: string;
  /**
   * Null when the terms that go with the duties payer aren't in the offer's list.
   */
  terms: { code: string; text: string } | null;
}

export type Translate = (key: string) => string;

export const NO_DUTIES_PAYER = { duties: null, thirdPartyAccNo: '' };
export const NO_PAYERS = { transport: null, thirdPartyTransportAccNo: '', ...NO_DUTIES_PAYER };

export const asksForDuties = (offer: PaymentOffer) => offer.isPackage && !offer.packageForShipperAccOnly;

/** Nothing is left to ask, and nothing speaks against the choice. */
export function isAnswered({ transport }: WhoPays, offer: PaymentOffer): boolean {
  // Duties needn't be asked for here, since `withTransportPayer` has already given them to the
  // receiver.
  if (transport?.kind === 'category') return !offer.isPaymentBlockCountry;
  // A third party is never a full answer, because its account number is still to be entered.
  return transport?.kind === 'account' && !asksForDuties(offer);
}

export const termsOf = ({ code, value }: ShipmentCustomTerms): WhoPays['terms'] => ({ code, text: `${code}-${value}` });

/**
 * An empty result counts as "no payer" when `whoPaysOf` reads the record again, so a payer that is
 * to be restored needs a name.
 */
export function nameOf(payer: Payer | null, translate: Translate): string {
  if (payer?.kind === 'receiver') return translate('clickflow_receiver');
  return payer?.kind === 'thirdParty' ? translate('clickflow_thirdParty') : (payer?.name ?? '');
}

/** Without an account, duties are always the receiver's. */
export function withTransportPayer(who: WhoPays, transport: Payer, translate: Translate): WhoPays {
  // The number survives only while the payer stays a third party; otherwise an old one would be
  // sent along with another payer.
  const changed = { ...who, transport, thirdPartyTransportAccNo: transport.kind === 'thirdParty' ? who.thirdPartyTransportAccNo : '' };
  if (transport.kind !== 'category') return changed;
  const terms = { code: SHIPMENTCREATE_CUSTOMTERMS_DEFAULTCODE, text: translate('clickflow_dap') };
  return { ...changed, duties: { kind: 'receiver' }, thirdPartyAccNo: '', terms };
}

/** The terms follow the payer. Where the country doesn't offer those, the user has to choose some. */
export function withDutiesPayer(who: WhoPays, duties: Payer, offer: PaymentOffer): WhoPays {
  const changed = { ...who, duties, thirdPartyAccNo: duties.kind === 'thirdParty' ? who.thirdPartyAccNo : '' };
  // Without a list there is nothing to match, so the terms stay as they were.
  if (!offer.customTermsList.length) return changed;
  const code = duties.kind === 'receiver' ? offer.customTermsListDefaultCode : SHIPMENTCREATE_CUSTOMTERMS_DEFAULTCODE_DDP;
  // Codes are compared regardless of case: "dap" in the list matches "DAP".
  const offered = offer.customTermsList.find((terms) => terms.code.toUpperCase() === code.toUpperCase());
  return { ...changed, terms: offered ? termsOf(offered) : null };
}

/** Starts from an earlier choice, as far as it still applies. */
export function whoPaysOf(chosen: PaymentSelections | undefined, offer: PaymentOffer, translate: Translate): WhoPays {
  let who: WhoPays = { ...NO_PAYERS, terms: { code: offer.customTermsListDefaultCode, text: offer.customTermsListDefault } };
  // Earlier duties are dropped when this offer doesn't ask for them, for instance after a change
  // from a package to documents.
  if (chosen?.dutiesAcc && asksForDuties(offer)) {
    // Code and text are taken together, so that a saved text never stands beside the default code.
    const terms = chosen.termsOfTradeCd ? { code: chosen.termsOfTradeCd, text: chosen.optionSelected } : who.terms;
    who = { ...who, duties: dutiesPayerOf(chosen), thirdPartyAccNo: chosen.thirdPartyAccNo, terms };
  }
  if (!chosen?.transportAcc) return who;
  // Transport comes last, since a payer of the kind "category" must overrule the duties restored
  // above. The number is put in beforehand because `withTransportPayer` keeps or clears it by the
  // payer's kind.
  return withTransportPayer({ ...who, thirdPartyTransportAccNo: chosen.thirdPartyTransportAccNo }, transportPayerOf(chosen), translate);
}

/**
 * A payer that is null gives false flags and empty texts. The kind survives only in the flags,
 * from which `transportPayerOf` and `dutiesPayerOf` work it out again.
 */
export function selectionsOf(who: WhoPays, shipperAcc: string, translate: Translate): PaymentSelections {
  const { transport, duties, terms } = who;
  return {
    transportAcc: nameOf(transport, translate),
    isTransportationSrv: !!transport,
    otherAccountPayment: transport?.kind === 'category',
    isThirdPartyTransportSrv: transport?.kind === 'thirdParty',
    thirdPartyTransportAccNo: who.thirdPartyTransportAccNo,
    pyAccountType: transport?.accountType ?? '',
    pyAccntCtryCd: transport?.countryCd ?? '',

    dutiesAcc: nameOf(duties, translate),
    isDutyTaxesSrv: duties?.kind === 'account',
    isReceiverPaySrv: duties?.kind === 'receiver',
    isThirdPartySrv: duties?.kind === 'thirdParty',
    thirdPartyAccNo: who.thirdPartyAccNo,
    dtAccountType: duties?.accountType ?? '',
    dtAccntCtryCd: duties?.countryCd ?? '',

    optionSelected: terms?.text ?? '',
    termsOfTradeCd: terms?.code ?? '',

    shipperAcc,
    spAccountType: transport?.accountType ?? '',
    spAccntCtryCd: transport?.countryCd ?? '',
  };
}

/**
 * Whatever has neither flag counts as an account. A third party's name isn't taken over, as
 * `nameOf` translates it afresh.
 */
function transportPayerOf(chosen: PaymentSelections): Payer {
  if (chosen.otherAccountPayment) return { kind: 'category', name: chosen.transportAcc };
  if (chosen.isThirdPartyTransportSrv) return { kind: 'thirdParty' };
  return { kind: 'account', name: chosen.transportAcc, accountType: chosen.pyAccountType, countryCd: chosen.pyAccntCtryCd };
}

/**
 * Only called when `dutiesAcc` is filled, so the last case has a name.
 */
function dutiesPayerOf(chosen: PaymentSelections): Payer {
  if (chosen.isReceiverPaySrv) return { kind: 'receiver' };
  if (chosen.isThirdPartySrv) return { kind: 'thirdParty' };
  return { kind: 'account', name: chosen.dutiesAcc, accountType: chosen.dtAccountType, countryCd: chosen.dtAccntCtryCd };
}
