/** Heading and text of the alerts for an address that a map doesn't hand over. */
export const NOT_AVAILABLE = ['location_addressNotAvailable', 'location_addressNotAvailableDetails'] as const;
export const OTHER_COUNTRY = ['location_invalidAddress', 'location_invalidAddressDetails'] as const;

export type Refusal = typeof NOT_AVAILABLE | typeof OTHER_COUNTRY;
