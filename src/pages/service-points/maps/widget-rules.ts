import { Country } from '@app/core/records/country';
import { AddressComponent, MapData } from '@app/core/records/map-address';
import { MapPoint } from '@app/platform/maps/map-library';
import { AddressParts, AddressResult } from '@app/services/places/map-places.service';
import { PlaceRules } from '@app/shared/places/place-rules.service';
import { joined } from './map-start';

/** How many metres an address may lie from the pin. */
const NEAR = 20.01;
const EARTH_RADIUS = 6_378_137;

/** The parts that a complete address has, with their labels. */
const EXPECTED = {
  streetNumber: 'newAddress_streetNumber',
  streetName: 'common_streetName',
  city: 'newAddress_city',
  state: 'newAddress_state',
  postCode: 'newAddress_postal',
  country: 'register_country',
} satisfies AddressParts;

/** Only a complete address right at the pin can be confirmed. */
export function isValidated({ locationType, addressComponents, latlng }: AddressResult, pin: MapPoint): boolean {
  const { streetName, streetNumber, premise } = addressComponents;
  const isComplete = locationType === 'ROOFTOP' || !!(streetName && (streetNumber || premise));
  return isComplete && metresBetween(latlng, pin) <= NEAR;
}

/** The label keys of the parts that an address lacks. Not every country has states and postcodes. */
export function missingParts(parts: AddressParts, needs?: PlaceRules['needs']): string[] {
  const isUnknownThere = (name: string) => (name === 'state' || name === 'postCode') && (needs?.[name] ?? 'hidden') === 'hidden';
  return Object.entries(EXPECTED).flatMap(([name, label]) => (parts[name as keyof AddressParts] || isUnknownThere(name) ? [] : label));
}

/** Reads "50.85, 4.35" as latitude and longitude. */
export function typedPoint(text: string): MapPoint | undefined {
  const numbers = /^\s*(-?\d+(?:\.\d+)?)(?:\s*,\s*|\s+)(-?\d+(?:\.\d+)?)\s*$/.exec(text);
  return numbers ? { lat: Number(numbers[1]), lng: Number(numbers[2]) } : undefined;
}

/** The country with exactly this name, else the first whose name holds it; empty when there is none. */
export function filterCountryCode(countries: readonly Country[], name = ''): string {
  const wanted = name.trim().toLowerCase();
  if (!wanted) return '';
  const exact = countries.find(({ CtryNm, cmsName }) => [CtryNm, cmsName].some((known) => known?.toLowerCase() === wanted));
  return (exact ?? countries.find(({ CtryNm }) => CtryNm.toLowerCase().includes(wanted)))?.CtryCd ?? '';
}

/** An address as one text, for a geocoder. */
export function decodeSelectedAddress(parts: AddressParts): string {
  const { neighborhood, city, state, county, postCode, country } = parts;
  return joined(firstLine(parts), neighborhood, city, state, county, postCode, country);
}

export function parseAddress(parts: AddressParts, mapData: MapData, countries: readonly Country[]): AddressComponent {
  const countryName = parts.country || mapData.ctryNm || '';
  return {
    addressLine1: firstLine(parts),
    addressLine2: parts.neighborhood ?? '',
    addressLine3: '',
    postalCode: parts.postCode ?? '',
    cityName: parts.city ?? '',
    suburbanName: parts.county ?? '',
    countryDivisionName: parts.state ?? '',
    countryCode: filterCountryCode(countries, countryName),
    countryName,
    countryInfo: '',
    formattedFullAddress: '',
    mapData,
  };
}

function firstLine({ unitLevelNumber, premise, streetNumber, streetName }: AddressParts): string {
  return joined(unitLevelNumber, premise, streetNumber, streetName);
}

/** By the haversine formula. */
function metresBetween(a: MapPoint, b: MapPoint): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const haversine = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2;
  const angle = haversine(a.lat - b.lat) + Math.cos(radians(a.lat)) * Math.cos(radians(b.lat)) * haversine(a.lng - b.lng);
  return 2 * EARTH_RADIUS * Math.asin(Math.sqrt(angle));
}
