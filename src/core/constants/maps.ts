/** How an address is shown. */
export const MAP_DISPLAY_HIDE = 'hide';
export const MAP_DISPLAY_AW = 'addressWidget';

/** Whose maps a country uses; only Google's can be shown. */
export const MAP_TYPE_GOOGLE = 'google';

/** Components of an address in Google's geocoding results. */
export const MAPS_STREET_NUMBER = 'street_number';
export const MAPS_ROUTE = 'route';
export const MAPS_PREMISE = 'premise';
export const MAPS_ROOM = 'room';
export const MAPS_NEIGHBOURHOOD = 'neighborhood';
export const MAPS_SUBLOCALITY_LVL1 = 'sublocality_level_1';
export const MAPS_SUBLOCALITY_LVL2 = 'sublocality_level_2';
export const MAPS_SUBLOCALITY_LVL3 = 'sublocality_level_3';
export const MAPS_LOCALITY = 'locality';
export const MAPS_POSTAL_TOWN = 'postal_town';
export const MAPS_ADMIN_AREA_LVL1 = 'administrative_area_level_1';
export const MAPS_ADMIN_AREA_LVL2 = 'administrative_area_level_2';
export const MAPS_ADMIN_AREA_LVL3 = 'administrative_area_level_3';
export const MAPS_ADMIN_AREA_LVL4 = 'administrative_area_level_4';
export const MAPS_ADMIN_AREA_LVL5 = 'administrative_area_level_5';
export const MAPS_POSTAL_CODE = 'postal_code';
export const MAPS_COUNTRY = 'country';
export const MAPS_POLITICAL = 'political';
