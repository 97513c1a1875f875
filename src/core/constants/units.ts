/** Units in requests, records and tables. */
export const DIMENSION_WEIGHT = 'KG';
export const DIMENSION_WEIGHT_LB = 'LB';
export const DIMENSION_OTHERS = 'CM';
export const DIMENSION_OTHERS_IN = 'IN';

/** Label keys of the units; package forms hold them as the chosen unit. */
export const RATES_PACKAGES_KG = 'package_kg';
export const RATES_PACKAGES_LB = 'package_lbs';
export const RATES_PACKAGES_CM = 'package_cm';
export const RATES_PACKAGES_IN = 'package_inch';

/** The distance unit of a country that counts in miles; any other means kilometres. */
export const PELMO_DISTANCE_UNIT_MILES = 'FT';

/** Distance units of the service point locator. */
export const LOKRA_DISTANCE_UNIT_MILES = 'mi';
export const LOKRA_DISTANCE_UNIT_KILOMETERS = 'km';

/** Form of a time text that is to be parsed. */
export const SHIPMENT_TIME_SF2 = 'sf2'; // date and time with a "T" between them
export const SHIPMENT_TIME_24H = '24h';
export const SHIPMENT_TIME_12H = '12h';
