/** What is known of the shipment that a service point is wanted for. Without any of it, all service points near the user are meant. */
export interface ServicePointLocatorParams {
  page?: string;
  /** Where the locator was opened from within the page. */
  pageType?: string;
  countryCd?: string;
  countryNm?: string;
  cityNm?: string;
  zip?: string;
  divNm?: string;
  addressLine1?: string;
  addressLine2?: string;
  addressLine3?: string;
  /** The shipment can be dropped off without a label. */
  labelfree?: boolean;
  /** The shipper pays with an account of their own. */
  accountUser?: boolean;
  shipmentType?: 'ClickFlow' | 'WalkFlow' | '';
  /** The service point itself, where tracking knows it. */
  servicePointUrl?: string;
  /** Runs when the locator's own window has closed. */
  exitCallback?: () => void;
  /** The locator's page shows a header of its own. */
  header?: boolean;
  isFromSideMenu?: boolean;
  phoneNumberFromMenuDisplay?: string;
}
