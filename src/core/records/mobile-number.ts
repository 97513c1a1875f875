export interface MobileNumber {
  number: string;
  countryCd: string;
  /** The country of the address that the number belongs to, where there is one. */
  addressCountryCd?: string;
}
