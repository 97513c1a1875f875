import * as AppConstants from '@app/core/constants/app-constants';
import { CustomProcess, MRNItem } from '@app/core/records/declaration';
import { Indicator } from '@app/core/records/indicator';
import { ItemUnit, ShipmentItem } from '@app/core/records/shipment-invoice';
import { CreateShipmentMode } from '@app/core/records/shipment-types';

export interface CustomsScreens {
  /** The lines of an invoice that the app makes. The list is empty when the user has removed the last one. */
  'shipment-creation-ship-item-drawer': {
    inputs: {
      shipmentItemArr: ShipmentItem[];
      isUnitKG: boolean;
      currency: string;
      originCountryCd: string;
      createShipmentMode: CreateShipmentMode;
      isMXWalkFlow: boolean;
    };
    result: { shipmentItems: ShipmentItem[] };
  };
  'shipment-creation-commodity-code-drawer': { inputs: { countryCd: string; commodityCode: string }; result: string };
  'shipment-creation-ship-item-unit-drawer': { inputs: { unitsArr: ItemUnit[]; unitValue: string }; result: ItemUnit };
  'shipment-creation-ship-item-info-drawer': { result: undefined };

  /** The export numbers of a shipment. The list is empty when the user has removed the last one. */
  'shipment-creation-mrn-item-drawer': {
    inputs: { MRNItemArr: MRNItem[]; MRNNoErrorMsg: string; customProcessArray: CustomProcess[] };
    result: { MRNItems: MRNItem[] };
  };
  'shipment-creation-mrn-cp-drawer': {
    inputs: { customProcessListing: CustomProcess[]; customProcessCode: string };
    result: CustomProcess;
  };
  'shipment-creation-mrn-info-drawer': { inputs: { mrnInfoText: string } };

  /** Says that the invoice's total becomes the declared value, and lets the user adjust the insured value. */
  'shipment-creation-declared-value-popover': {
    inputs: {
      declaredValue: string;
      insuredValue: string | number;
      currencyCode: string;
      currencyDecimal: number;
      isInsured: boolean;
      createShipmentMode: CreateShipmentMode;
      isMXWalkflow: boolean;
      isShipmentImport: Indicator;
    };
    /** 0 for a shipment without insurance. */
    result: { insuredValue: number };
  };

  // What the invoice step explains. Both texts may hold markup.
  'tax-payment-info-drawer': { inputs: { taxInfoDesc: string } };
  'UKIMS-number-info-drawer': { inputs: { UKIMSInfoDesc: string } };
  'shipment-creation-digitalsignature-info-drawer': object;
  'shipment-creation-info-addcustominv': object;

  /** Asks where a file comes from, and says which ones will do. */
  'shipment-creation-invoice-popover': {
    inputs: {
      type:
        | typeof AppConstants.SHIPMENTCREATE_TYPE_UPLOADINVOICE
        | typeof AppConstants.SHIPMENTCREATE_TYPE_COMPANYINFO
        | typeof AppConstants.SHIPMENTCREATE_TYPE_DIGITALSIGNATURE;
      /** In megabytes, and the kinds of file, both as the user reads them. */
      fileMaxSize: string;
      fileSupportedType: string;
      /** None in the account's settings. */
      createShipmentMode?: CreateShipmentMode;
    };
    result: { type: 'photo' | 'library' | 'cancel' };
  };
}
