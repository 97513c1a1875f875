// Parameters that surveys can be tied to.
export const MEDALLIA_ENV_PROD = 'Trevik-vomo-Prod';
export const MEDALLIA_USER_REGISTERED = 'Trevik-vomo-RegisteredUser';
export const MEDALLIA_USER_COUNTRY_NAME = 'Trevik-vomo-CountryName';
export const MEDALLIA_SCREEN_NAME = 'Trevik-vomo-ScreenName';
export const MEDALLIA_SCREEN_STATUS = 'Trevik-vomo-ScreenStatus';
