import { initLocalDefaultValue, Package } from '@app/core/records/package';
import { LocObj, RatesRequest } from '@app/core/records/rates';
import { getCurrentDateOnly } from '@app/core/utils/date-now';

const place = (ctryCd: string, ctryNm: string, zip: string, ctyNm: string): LocObj => ({
  ...{ ctryCd, ctryNm, zip, ctyNm },
  ...{ dist: '', cDivCd: '', cDivNm: '' },
});

export const BRUSSELS = place('BE', 'Belgium', '1000', 'Brussels');
export const BERLIN = place('DE', 'Germany', '10115', 'Berlin');
export const NEW_YORK = place('US', 'United States', '10001', 'New York');

/** One box of 2 kg. */
export function aPackage(differences: Partial<Package> = {}): Package {
  const measures = { pieces: '1', weight: '2', length: '30', width: '20', height: '10' };
  const units = { dimensionWeight: 'KG', dimensionOthers: 'CM' } as const;
  return { ...initLocalDefaultValue('BE'), box_title_locale: 'My own packaging', isDocument: 'N', ...measures, ...units, ...differences };
}

/** That box from Brussels to Berlin, today, paid online without an account. */
export function aRatesRequest(differences: Partial<RatesRequest> = {}): RatesRequest {
  return {
    shippingDate: getCurrentDateOnly(),
    fromLocObj: BRUSSELS,
    toLocObj: BERLIN,
    packages: [aPackage()],
    isPackage: true,
    dutiable: 'N',
    declaredValue: '',
    declaredCurrency: 'EUR',
    currencyCode: 'EUR',
    customerAccNo: '',
    dimensionWeight: 'KG',
    weightDecimalPlace: 2,
    timezoneOffset: '+01:00',
    shipmentAccountType: 'CREDIT ACCOUNT',
    shipmentCategory: 'clickFlow',
    ...differences,
  };
}
