import { Indicator } from '@app/core/records/indicator';
import { LocObj } from '@app/core/records/rates';
import { placeInCountry } from '@app/core/utils/address-lines';
import { ShippingCountryDrawerResult } from '@app/ui/navigation/screens/places.screens';

/** The origin or the destination of a quote. */
export interface QuotePlace {
  locObj: LocObj;
  /** "Y" when its division is a state, not a province. */
  isState: Indicator;
  /** The line below the country's name. */
  location: string;
  srvACd: string;
}

export function quotePlace(picked: ShippingCountryDrawerResult, srvACd: string): QuotePlace {
  const { fromCountry, fromCountryCd, frompostCode, fromCity, fromSuburb, fromState, fromStateCd, fromProvince, fromProvinceCd } = picked;
  const hasState = picked.isState === 'Y';
  const [cDivCd, cDivNm] = hasState ? [fromStateCd, fromState] : [fromProvinceCd, fromProvince];
  const locObj = { ctryCd: fromCountryCd, ctryNm: fromCountry, ctyNm: fromCity, dist: fromSuburb, zip: frompostCode, cDivCd, cDivNm };
  return { locObj, isState: picked.isState, location: placeInCountry(locObj), srvACd };
}
