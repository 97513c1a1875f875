export interface AddressScreens {
  /** The form of one address. */
  'add-address-new': {
    inputs: { addressPage: string; addressType: string; isAddressMandate?: boolean; isNewUserRegistered?: boolean };
    result: { saved: true };
  };
}
