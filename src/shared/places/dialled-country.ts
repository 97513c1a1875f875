import { Country } from '@app/core/records/country';

/** The country whose dialling code a number begins with. Where several share the code, it's `ctryCd` if that is one of them. */
export function dialledCountry(phoneNo: string, ctryCd: string, countries: readonly Country[]): Country | undefined {
  const fitting = countries.filter(({ IntlDlInTelNo }) => IntlDlInTelNo && phoneNo.startsWith(`+${IntlDlInTelNo}`));
  return fitting.find(({ CtryCd }) => CtryCd === ctryCd.toUpperCase()) ?? fitting.at(0);
}
