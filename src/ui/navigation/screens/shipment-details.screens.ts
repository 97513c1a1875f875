import { CommodityCode, ProhibitedItem, ShipmentPurpose } from '@app/core/records/shipment-invoice';

/** The drawers and popovers of a shipment's first step. */
export interface ShipmentDetailsScreens {
  /** Asks which way to ship, where both are offered. */
  'walk-click-flow-popover': { inputs: { isPickupMandatory: boolean }; result: 'ShipmentOnline' | 'ShipmentDropOff' };
  /** Each introduces one way to ship. Starting answers whether "Don't show this again" was ticked; closing answers nothing. */
  'click-flow-popover': { inputs: { isPickupMandatory: boolean }; result: boolean };
  'walk-flow-popover': { result: boolean };

  /** Chooses what a document is. `item` is the current description. It fetches the list when it is given an empty one. */
  'item-description-drawer': {
    inputs: { data: { item: string; itemDescList: readonly CommodityCode[]; shipFromCountryCd: string; shipToCountryCd: string } };
    result: string;
  };
  /** Chooses why goods are exported. `purpose` is the current one's label. It fetches the list when it is given an empty one. */
  'shipment-purpose': {
    inputs: { purpose: string; countryCode: string; purposeList: readonly ShipmentPurpose[] };
    result: ShipmentPurpose;
  };

  /** Explains the insurance of packages, or the extended liability for documents. */
  'insurance-liability-drawer': { inputs: { isItPackage: boolean }; result: undefined };
  /** True when the key facts were accepted, false when they were declined. It fetches the text when it is given an empty one. */
  'shipment-creation-insurance-key-facts-drawer': { inputs: { keyFactsText: string }; result: boolean };

  /** Explains documents and goods. */
  'shipment-type-info-drawer': { result: undefined };
  /** Explains export and import. */
  'shipment-export-import-info-drawer': { result: undefined };

  /** What must not be sent on a lane. It fetches the list unless it is given one. */
  'shipment-prohibited-drawer': {
    inputs: {
      data: {
        originCountryCd: string;
        destinationCountryCd: string;
        destinationCountryName: string;
        otherAccountPayment: boolean;
        prohibitedItemsList?: readonly ProhibitedItem[];
      };
    };
    result: undefined;
  };
}
