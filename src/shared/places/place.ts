import { LocObj } from '@app/core/records/rates';
import { PostalPlace } from '@app/services/backend/reference-operations.service';
import { PostalLocation } from '@app/services/places/ulvo.service';

/** The fields of a place within its country, in the order of the screen. */
export const PLACE_FIELDS = ['postCode', 'city', 'suburb', 'state', 'province'] as const;
export type PlaceField = (typeof PLACE_FIELDS)[number];

/** The codes are known only for a state or province that wasn't typed by hand. */
export type Place = Record<PlaceField | 'stateCd' | 'provinceCd', string>;

export const CODES = { state: 'stateCd', province: 'provinceCd' } as const;

export const emptyPlace = (): Place => ({ postCode: '', city: '', suburb: '', state: '', stateCd: '', province: '', provinceCd: '' });

/** For each field: its name in the reference data, the shortest text worth asking about, and the label for an unknown one. */
export const REFERENCE = {
  postCode: { part: 'postalCode', shortest: 3, unknown: 'ulvo_errorMsgZip' },
  city: { part: 'city', shortest: 2, unknown: 'ulvo_errorMsgCity' },
  suburb: { part: 'cityDistrict', shortest: 2, unknown: 'ulvo_errorMsgInvalidSuburb' },
  state: { part: 'stateOrProvinceName', shortest: 3, unknown: 'ulvo_errorMsgState' },
  province: { part: 'stateOrProvinceName', shortest: 3, unknown: 'ulvo_errorMsgProvince' },
} as const satisfies Record<PlaceField, { part: keyof PostalPlace; shortest: number; unknown: string }>;

/** The backend wants every part of a place, and an empty text for those that aren't asked about. */
export function postalPlace(countryCode: string, parts: PostalPlace): Required<PostalPlace> {
  return { countryCode, city: '', cityDistrict: '', postalCode: '', stateOrProvinceCode: '', stateOrProvinceName: '', ...parts };
}

export function toLocObj(found: Partial<PostalLocation>): LocObj {
  return {
    ctryCd: found.countryCode ?? '',
    ctryNm: found.countryName ?? '',
    ctyNm: found.city ?? '',
    dist: found.cityDistrict ?? '',
    zip: found.postalCode ?? '',
    cDivCd: found.stateOrProvinceCode ?? '',
    cDivNm: found.stateOrProvinceName ?? '',
  };
}

export function postalPlaceOf({ ctryCd, ctyNm, dist, zip, cDivCd, cDivNm }: LocObj): PostalPlace {
  return {
    countryCode: ctryCd,
    city: ctyNm,
    cityDistrict: dist,
    postalCode: zip,
    stateOrProvinceCode: cDivCd,
    stateOrProvinceName: cDivNm,
  };
}

/** State and province are filled alike; the country decides which of them shows. */
export function placeOf({ zip, ctyNm, dist, cDivNm, cDivCd }: LocObj): Place {
  return { postCode: zip, city: ctyNm, suburb: dist, state: cDivNm, stateCd: cDivCd, province: cDivNm, provinceCd: cDivCd };
}
