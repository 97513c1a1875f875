import { ValueCurrency } from '@app/core/records/currency';
import { Package, PackageOffer } from '@app/core/records/package';

/** The shipments that have prices in the user's country: online ones, those handed in at a service point, those booked by phone. */
export interface PricedFlows {
  enabledClickFlow: boolean;
  enabledWalkFlow: boolean;
  enabledCFB: boolean;
}

export interface CurrencyDrawerData {
  /** The names of the two countries; the same name twice asks for the domestic currencies. */
  origin?: string;
  destination?: string;
  /** The code that is chosen now. */
  currency?: string;
}

export interface CurrencyDrawerResult extends ValueCurrency {
  /** Its place in the list. */
  currencyIndex: number;
}

export interface QuoteScreens {
  /** The form that asks for a price. */
  getaquote: { inputs: undefined };

  /** Chooses a package type. */
  packagesdrawer: { inputs: { data: PackageOffer }; result: Package };

  /** Chooses the currency of a declared value. */
  'currencies-drawer': { inputs: { data: CurrencyDrawerData }; result: CurrencyDrawerResult };

  /** Chooses the customer account of a quote: a number, or "No account". */
  'express-acc-drawer': { inputs: { accountNumber: string; loginUserWithExpressAcc: boolean; showDomesticInfo: boolean }; result: string };

  /** Explains the emergency surcharge. */
  'shipment-creation-emergency-info-drawer': { inputs: undefined };
}
