import { LocObj } from '../records/rates';

/** What is written of an address, under the names of the address book. Pickups and service points say `suburb` for `sbNm`. */
export type WrittenAddress = Partial<
  Record<'addLn1' | 'addLn2' | 'addLn3' | 'sbNm' | 'suburb' | 'postCd' | 'ctyNm' | 'ctryDivNm' | 'ctryCd' | 'ctryNm', string>
>;

/** These countries write the postcode after the city and its region; the others before the city. */
const POSTCODE_LAST = new Set('AU BR CA CN GB ID IE IN JP KR NZ PR SG TH TW US ZA'.split(' '));

/** "1000 Brussels, Belgium" and "Austin, Texas 73301, United States". */
export function placeLine({ sbNm, suburb, postCd, ctyNm, ctryDivNm, ctryCd = '', ctryNm }: WrittenAddress): string {
  const place = POSTCODE_LAST.has(ctryCd.toUpperCase()) ? [spaced(listed(ctyNm, ctryDivNm), postCd)] : [spaced(postCd, ctyNm), ctryDivNm];
  return listed(sbNm || suburb, ...place, ctryNm);
}

/** The street and the place, as far as they are known. */
export function addressLines(address: WrittenAddress): string[] {
  return [listed(address.addLn1, address.addLn2, address.addLn3), placeLine(address)].filter(Boolean);
}

export const addressInOneLine = (address: WrittenAddress): string => listed(...addressLines(address));

/** The place of a quote, for where its country's name stands already. */
export function placeInCountry({ dist, zip, ctyNm, cDivNm, ctryCd }: LocObj): string {
  return placeLine({ suburb: dist, postCd: zip, ctyNm, ctryDivNm: cDivNm, ctryCd });
}

const spaced = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' ');

/** Some people end a line with a comma of their own. */
function listed(...parts: (string | undefined)[]): string {
  return parts
    .map((part) => part?.replace(/[\s,]+$/, ''))
    .filter(Boolean)
    .join(', ');
}
