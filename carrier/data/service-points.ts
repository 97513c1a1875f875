/*
 * Makes up service points from the known places of a country, one for each place that findPlaces
 * returns. Town and postcode come from the place, while numbers and opening details follow from
 * its position, so a new order of places changes them.
 */
import { findCountry } from './countries.ts';
import { findPlaces } from './places.ts';

/** A service point in each known place of a country. */
export function servicePointsOf(countryCd: string) {
  const dialling = findCountry(countryCd)?.IntlDlInTelNo;
  // At index 3 the code ends in 004, collection is 'N' and there is a lunch break.
  return findPlaces({ countryCode: countryCd }).map(({ postcode, city, suburb, state, serviceArea }, index) => ({
    countryCd,
    svpName: `Trevik Point ${suburb || city}`,
    svpRegion: city,
    svpFacCd: `${serviceArea}${String(index + 1).padStart(3, '0')}`,
    addLn1: `${index + 1} Station Square`,
    addLn2: '',
    addLn3: '',
    suburb,
    ctyNm: city,
    state: state || city,
    postCd: postcode,
    telephone: `+${dialling} 000 000 ${String(index + 1).padStart(3, '0')}`,
    dropOff: 'Y',
    collection: index % 4 === 3 ? 'N' : 'Y',
    open_Hour_Monday_to_Friday: '08:00',
    close_Hour_Monday_to_Friday: '19:00',
    start_Food_Hour: index % 3 ? '' : '12:30',
    end_Food_Hour: index % 3 ? '' : '13:30',
    open_Hour_Saturday: '09:00',
    close_Hour_Saturday: '13:00',
    open_Hour_Sunday: '',
    close_Hour_Sunday: '',
    open_Hour_Holiday: '',
    close_Hour_Holiday: '',
  }));
}
