import { Package, PackageMeasures, PackageOffer } from '@app/core/records/package';
import { Decimal, decimalText, decimalValue } from '@app/core/utils/decimal-text';

export const DIMENSIONS = ['length', 'width', 'height'] as const;
export type Measure = (typeof DIMENSIONS)[number] | 'weight';

/** One card of the package editor: some pieces of one type, size and weight. Numbers are texts with a point, or empty. */
export interface PackageLine extends Record<Measure | 'pieces', string> {
  type: Package;
}

export const isOwnSize = (type: Package): boolean => type.customizable === 'Y';

export const measuresOf = (type: Package, weight_KG: boolean): PackageMeasures => (weight_KG ? type.metric : type.imperial);

/** One piece of a type. A box brings its size and its usual weight; in Mexico's quotes and counter shipments the weight stays empty. */
export function newLine(type: Package, offer: PackageOffer, decimals: number): PackageLine {
  const line = { type: structuredClone(type), pieces: '1', weight: '', length: '', width: '', height: '' };
  if (isOwnSize(type)) return line;
  const { length, width, height, defaultWeight } = measuresOf(type, offer.weight_KG);
  const mustBeWeighed = offer.isMXWalkFlow ?? offer.originCd === 'MX';
  return { ...line, length, width, height, weight: defaultWeight && !mustBeWeighed ? decimalText(defaultWeight, decimals) : '' };
}

/** The same packages, to be weighed and measured in other units. */
export function unmeasured(lines: readonly PackageLine[], offer: PackageOffer, decimals: number): PackageLine[] {
  return lines.map(({ type, pieces }) => ({ ...newLine(type, offer, decimals), pieces }));
}

/** The line of a package that was entered before, in a quote or a shipment. */
export function lineOf(entered: Package): PackageLine {
  const { pieces = '1', weight = '', length = '', width = '', height = '' } = entered;
  return { type: structuredClone(entered), pieces, weight, length, width, height };
}

/** The package as requests and later steps take it. */
export function packageOf({ type, pieces, weight, length, width, height }: PackageLine, weight_KG: boolean): Package {
  const { dimensionWeight, dimensionOthers } = measuresOf(type, weight_KG);
  return { ...structuredClone(type), dimensionWeight, dimensionOthers, pieces, weight, length, width, height };
}

/** A line of packages, being entered or in a record. */
interface Load {
  pieces?: Decimal;
  /** That of one piece. */
  weight?: Decimal;
}

export const totalPieces = (lines: readonly Load[]): number => lines.reduce((sum, { pieces }) => sum + decimalValue(pieces), 0);

/** Rounded to the decimals, so that a total that equals a limit isn't above it by a trace. */
export function totalWeight(lines: readonly Load[], decimals: number): string {
  const total = lines.reduce((sum, { weight, pieces }) => sum + decimalValue(weight) * decimalValue(pieces), 0);
  return decimalText(total, decimals);
}
