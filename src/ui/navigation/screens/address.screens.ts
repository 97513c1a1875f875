import { AddressPageInputs, AddressPageResult } from '@app/core/records/address-page';

export interface AddressScreens {
  /** The form of one address, for the address book, a pickup, the two ends of a shipment and its bill. */
  'add-address-new': { inputs: AddressPageInputs; result: AddressPageResult };

  /** The address book. */
  'my-address': { inputs: undefined };
}
