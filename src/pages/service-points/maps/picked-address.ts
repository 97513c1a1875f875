import * as Types from '@app/core/constants/maps';
import { CONTACTUS_SEPERATOR_MODULE, CONTACTUS_SEPERATOR_OTHERSETTINGS } from '@app/core/constants/separators';
import { AddressComponent, MapData } from '@app/core/records/map-address';
import { AddressPart } from '@app/platform/maps/map-library';
import { joined } from './map-start';

const ACCENTED = 'ÀÁÂÃÄÅàáâãäåÒÓÔÕÖØòóôõöøÈÉÊËèéêëðÇçÐÌÍÎÏìíîïÙÚÛÜùúûüÑñŠšŸÿýŽž';
const PLAIN = 'AAAAAAaaaaaaOOOOOOooooooEEEEeeeeeCcDIIIIiiiiUUUUuuuuNnSsYyyZz';

const removeAccents = (text: string): string => text.replace(/[^ -~]/g, (letter) => PLAIN[ACCENTED.indexOf(letter)] ?? letter);
const isArabic = ({ long_name }: AddressPart): boolean => /^[\u0600-\u06ff]*$/.test(long_name);

/** Turns the first of a point's addresses that has no part in Arabic letters into the app's record. */
export function pickedAddress(addresses: readonly AddressPart[][], mapData: MapData): AddressComponent | undefined {
  const parts = addresses.find((address) => address.length && !address.some(isArabic));
  if (!parts) return undefined;

  const partOf = (type: string) => parts.find(({ types }) => types.includes(type));
  const name = (type: string) => removeAccents(partOf(type)?.long_name ?? '');
  const unlessCity = (type: string) => (name(type) === name(Types.MAPS_LOCALITY) ? '' : name(type));

  const lines = [
    [Types.MAPS_PREMISE, Types.MAPS_ROOM, Types.MAPS_STREET_NUMBER, Types.MAPS_ROUTE, Types.MAPS_NEIGHBOURHOOD].map(name),
    [Types.MAPS_SUBLOCALITY_LVL3, Types.MAPS_SUBLOCALITY_LVL2, Types.MAPS_SUBLOCALITY_LVL1].map(unlessCity),
    [Types.MAPS_ADMIN_AREA_LVL5, Types.MAPS_ADMIN_AREA_LVL4, Types.MAPS_ADMIN_AREA_LVL3].map(name),
  ].map((line) => joined(...line));
  const [addressLine1, addressLine2, addressLine3] = movedUp(lines);
  const countryInfo = joined(
    ...[Types.MAPS_LOCALITY, Types.MAPS_POSTAL_CODE, Types.MAPS_ADMIN_AREA_LVL1].map(name),
    unlessCity(Types.MAPS_ADMIN_AREA_LVL2),
  );
  const cities = [
    Types.MAPS_LOCALITY,
    Types.MAPS_POSTAL_TOWN,
    Types.MAPS_ADMIN_AREA_LVL1,
    Types.MAPS_ADMIN_AREA_LVL2,
    Types.MAPS_POLITICAL,
  ];
  const formattedFullAddress = joined(addressLine1, addressLine2, addressLine3, countryInfo);

  return {
    addressLine1,
    addressLine2,
    addressLine3,
    postalCode: name(Types.MAPS_POSTAL_CODE),
    cityName: cities.map(name).find(Boolean) ?? '',
    suburbanName: name(Types.MAPS_ADMIN_AREA_LVL2),
    countryDivisionName: '',
    countryCode: partOf(Types.MAPS_COUNTRY)?.short_name ?? '',
    countryName: name(Types.MAPS_COUNTRY),
    countryInfo,
    formattedFullAddress,
    mapData: { ...mapData, location: formattedFullAddress },
  };
}

/** Each line moves up into an empty one above it, by one place at most. */
function movedUp([first, second, third]: string[]): string[] {
  if (!first) return [second, third, ''];
  return second ? [first, second, third] : [first, third, ''];
}

/** Where Android phones get the map's script, from a setting like "android^https://a|ALL^https://b"; nothing for the usual place. */
export function androidMapUrl(setting = ''): string | undefined {
  const entries = setting.split(CONTACTUS_SEPERATOR_MODULE).map((entry) => entry.split(CONTACTUS_SEPERATOR_OTHERSETTINGS).slice(-2));
  const entry = entries.find(([platform]) => platform === 'android') ?? entries.findLast(([platform]) => platform === 'ALL');
  return entry?.[1] || undefined;
}
