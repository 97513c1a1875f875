import * as AppConstants from '@app/core/constants/app-constants';
import { CreateShipmentMode } from '@app/core/records/shipment-types';

export interface CustomsScreens {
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
