/** The shipments that have prices in the user's country: online ones, those handed in at a service point, those booked by phone. */
export interface PricedFlows {
  enabledClickFlow: boolean;
  enabledWalkFlow: boolean;
  enabledCFB: boolean;
}

export interface QuoteScreens {
  /** The form that asks for a price. */
  getaquote: { inputs: PricedFlows | undefined };
}
