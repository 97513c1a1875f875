import { SchedulePickup } from '@app/core/records/schedule-pickup';

type Written = Partial<
  Pick<SchedulePickup, 'addLn1' | 'addLn2' | 'addLn3' | 'ctyNm' | 'ctryDivNm' | 'postCd' | 'suburb' | 'ctryNm' | 'email'>
>;

/** Street, place and e-mail address, each a line of what there is. `showState`: the country writes the state before the postcode. */
export function addressLines(
  { addLn1, addLn2, addLn3, ctyNm, ctryDivNm, postCd, suburb, ctryNm, email }: Written,
  showState: boolean,
): string[] {
  const region = showState ? [ctryDivNm, postCd] : [postCd, ctryDivNm];
  const lines = [[addLn1, addLn2, addLn3], [ctyNm, ...region, suburb, ctryNm], [email]];
  return lines.map((parts) => parts.filter(Boolean).join(', ')).filter(Boolean);
}
