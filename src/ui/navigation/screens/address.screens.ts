import { AddressPageInputs, AddressPageResult } from '@app/core/records/address-page';
import { RegistrationType } from '@app/core/records/address-tax-details';
import { UserAddress } from '@app/core/records/user-address';

export type PhoneType = 'MOB' | 'TEL';

/** All contacts, the favourites to ship from, or those to ship to. */
export type Favourites = 'all' | 'from' | 'to';

/** The address book as a drawer above the address form. */
export interface AddressChoiceInputs {
  drawerHeader: true;
  addressPage: AddressPageInputs['addressPage'];
  isMXWalkFlow: boolean;
  analyticsDataAddress: { fromModule?: string; createShipmentMode?: string; locationType?: string };
}

export interface AddressScreens {
  /** The form of one address, for the address book, a pickup, the two ends of a shipment and its bill. */
  'add-address-new': { inputs: AddressPageInputs; result: AddressPageResult };

  /** Help with the form: the address lines, favourites, and the box for a business. */
  'address-info-drawer': { result: undefined };
  'address-settings-drawer': { result: undefined };
  'business-contact': { inputs: { type: string }; result: undefined };

  'phone-type-drawer': { result: { code: PhoneType } };
  'shipment-taxdocumentype-drawer': { inputs: { taxIdDocTypeList: readonly RegistrationType[] }; result: RegistrationType };

  /** The address book: a page to look after it, or a drawer that closes with the entry that is tapped. */
  'my-address': { inputs: AddressChoiceInputs | undefined; result: UserAddress };
  /** What can be done with one entry. */
  'selected-address-popover': { inputs: { addressItem: UserAddress }; result: undefined };
  /** Picks one of the lists of contacts, given how long each is. */
  'favourite-address-filter': { inputs: { data: Record<Favourites, number> & { selectedList: Favourites } }; result: Favourites };
}
