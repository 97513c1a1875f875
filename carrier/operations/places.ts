/*
 * Answers questions about places: which ones match a request, whether a postal location exists,
 * what offset a service area has and which addresses to suggest. Places come from findPlaces, and
 * location puts a found one into the field names of the replies. An address lookup takes two
 * calls: suggestAddresses numbers its suggestions, and addressDetails takes such a number back to
 * pick the same place.
 */
import { countryName, isHomeCountry } from '../data/countries.ts';
import { findPlaces, isNamedInFull, utcOffset, type AskedPlace, type Place } from '../data/places.ts';
import { servicePointsOf } from '../data/service-points.ts';
import { decline } from '../refusals.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

const MOST_SUGGESTIONS = 20;

const location = (place: Place) => ({
  countryCode: place.countryCd,
  countryName: countryName(place.countryCd),
  city: place.city,
  cityDistrict: place.suburb,
  postalCode: place.postcode,
  stateOrProvinceCode: place.stateCd,
  stateOrProvinceName: place.state,
});

const postalLocations = ({ data }: OperationRequest<AskedPlace>) => ({
  postalLocationList: findPlaces(data).slice(0, MOST_SUGGESTIONS).map(location),
});

/** A name that is only begun is ambiguous. A postcode with the name of another city is taken for the postcode's city. */
const validatePostalLocation = ({ data }: OperationRequest<AskedPlace>) => {
  const found = findPlaces(data);
  // A place named in full wins even when others stand before it in the list; without one, the
  // first of the list is offered as a guess.
  const place = found.find((each) => isNamedInFull(each, data));
  if (place) return { validPL: 'true', srvACd: place.serviceArea, ...location(place) };
  if (found.length) return { validPL: 'ambiguous', srvACd: found[0].serviceArea, ...location(found[0]) };
  // Reached only when the whole request matches nothing. The search is repeated without the city,
  // and overwrittenIndicator tells that the answer's city replaces the typed one.
  const [other] = data.postalCode ? findPlaces({ countryCode: data.countryCode, postalCode: data.postalCode }) : [];
  if (other) return { validPL: 'true', overwrittenIndicator: 'Y', srvACd: other.serviceArea, ...location(other) };
  return { validPL: 'false' };
};

const serviceAreaTimezone = ({ data }: OperationRequest<{ serviceAreaCd: string }>, state: State) => ({
  serviceAreaOffSet: utcOffset(data.serviceAreaCd, state.now()),
});

interface SuggestionRequest {
  countryCode: string;
  suggestion_lookup_query: string;
}

/** Takes the typed line for a street, which it finds in the country's first places. */
const suggestAddresses = ({ data }: OperationRequest<SuggestionRequest>) => {
  const street = data.suggestion_lookup_query.trim();
  if (!isHomeCountry(data.countryCode)) decline('RAT10001', { statusDesc: 'Country is not supported' });
  // Matches a whole word: "Quota Street 5" is declined, "Quotas Street 5" is not.
  if (/\bquota\b/i.test(street)) decline('RAT10001', { statusDesc: 'Provider quota has exceeded' });
  const addresses = findPlaces({ countryCode: data.countryCode }).slice(0, 5);
  return [
    { Id: street, TID: 'ULVO' },
    ...addresses.map(({ postcode, city, suburb }, index) => ({
      AddrDsc: [street, suburb, `${postcode} ${city}`.trim()].filter(Boolean).join(', '),
      PrvdrID: 'ULVO',
      PrvdrAddrID: String(index),
    })),
  ];
};

/**
 * The id is an index into the same search, so "2" gives the third place; this holds only while
 * findPlaces keeps its order between the two calls. An index past the end, or one that is no
 * number, finds nothing and is declined.
 */
const addressDetails = ({ data }: OperationRequest<{ countryCode: string; prvdrAddrID: string; Id: string }>) => {
  const place = findPlaces({ countryCode: data.countryCode })[Number(data.prvdrAddrID)];
  if (!place) return decline('RAT10002', { statusDesc: 'Address is unknown' });
  return [{ Zip: place.postcode, CtyNm: place.city, S: place.state, 1: data.Id, 2: '', 3: '' }];
};

export const placeOperations: Operations = {
  'rates/postalLocationVersion2': postalLocations,
  'rates/validatePostalLocation': validatePostalLocation,
  'rates/ulvoSuggestionPostalLookUp': suggestAddresses,
  'rates/ulvoDetailsPostalLookUp': addressDetails,
  'shipments/serviceAreaTimezone': serviceAreaTimezone,
  'shipments/shipmentServicepointDetails': ({ data }: OperationRequest<{ countryCd: string }>) => servicePointsOf(data.countryCd),
};
