import { ProhibitedItem } from '@app/core/records/shipment-invoice';

/** The drawers and popovers of a shipment's first step. */
export interface ShipmentDetailsScreens {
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
