import { DeclarationData } from '@app/core/records/declaration';
import { RatesData } from '@app/core/records/rates';

/** Export numbers and declarations, with the countries that they were entered for. */
export interface EnteredDeclarations {
  data: DeclarationData;
  from: string;
  to: string;
}

const laneOf = ({ fromLocObj, toLocObj }: RatesData) => ({ from: fromLocObj.ctryCd.toUpperCase(), to: toLocObj.ctryCd.toUpperCase() });

export const declaredOn = (rates?: RatesData, data?: DeclarationData): EnteredDeclarations | undefined =>
  rates && data && { data, ...laneOf(rates) };

/** What still applies: all of it belongs to the origin's country, and the free-trade declaration to both. Without customs there is none. */
export function stillDeclared(entered: EnteredDeclarations | undefined, rates: RatesData | undefined): DeclarationData | undefined {
  if (!entered || rates?.dutiable !== 'Y') return undefined;
  const { from, to } = laneOf(rates);
  if (from !== entered.from)
    return { ...entered.data, checkEUR1: false, checkCITIES: false, checkNAFTA: false, checkCertOrigin: false, MRNData: [] };
  return to === entered.to ? entered.data : { ...entered.data, checkNAFTA: false };
}
