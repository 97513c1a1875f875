/** A setting that the backend sends for a country. */
export interface CountrySetting {
  _id: string;
  module: string;
  name: string;
  value: string;
}
