/** What a country asks of one field of an address; whatever it doesn't say is an empty text. */
export interface AddressSetting {
  countryCd: string;
  /** The address field, such as "address1" or "state". */
  name: string;
  visible: string;
  mandatory: string;
  /** Empty or "0" for none, as for the longest length. */
  minLength: string;
  maxLength: string;
  /** The party that the lengths apply to, "shipper" or "receiver"; empty for both. */
  type: string;
  active: string;
  /** "CLICKFLOW", "WALKFLOW" or "BOTH", in any letter case. */
  shipmentCategory: string;
  regExp: string;
}
