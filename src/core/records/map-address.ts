/** Where a map starts: the address that the form holds so far. */
export interface MapData {
  /** Latitude and longitude; 0 when there is no point. */
  lat: number;
  lgtd: number;
  /** The text of a place that was picked on a map before. With it, the map opens at the point. */
  location: string;
  /** The address as one text, which is looked up when there is no point. */
  decodeAddress: string;
  /** A suggestion was chosen since the point was set, so the point is out of date. */
  lastTappedFromPelmo?: boolean;
  ctryNm?: string;
  postCd?: string;
  city?: string;
  suburb?: string;
}

/** The address that was picked on a map; what the map doesn't know is empty. */
export interface AddressComponent {
  addressLine1: string;
  addressLine2: string;
  addressLine3: string;
  postalCode: string;
  cityName: string;
  suburbanName: string;
  countryDivisionName: string;
  /** May be the map's own code of the country: see `getCountryCodeForTvexFromMap`. */
  countryCode: string;
  countryName: string;
  /** City, postcode and state as one text. */
  countryInfo: string;
  formattedFullAddress: string;
  /** A copy of what the map was opened with, with the picked point. */
  mapData: MapData;
}
