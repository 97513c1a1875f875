import { inject, Injectable } from '@angular/core';
import { applyEach, hidden, readonly, SchemaPathTree } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { Package } from '@app/core/records/package';
import { mandatory, rule } from '@app/ui/forms/rules';
import { injectColon } from '@app/ui/pipes/colon.pipe';
import { PackageFormat } from './package-format';
import { DIMENSIONS, isOwnSize, Measure, measuresOf, PackageLine, totalPieces, totalWeight } from './package-line';

/** What differs between the forms in which packages are entered. */
export interface PackageTerms {
  /** Kilograms and centimetres; else pounds and inches. */
  weight_KG: boolean;
  /** Quantities can be changed and packages added. */
  allowsSeveral: boolean;
  /** Each card has a button that changes its type. */
  allowsChangeOfType?: boolean;
  /** A drop-off import into Mexico, which has weight limits of its own. */
  isImport?: boolean;
  /** The most that all packages may weigh for somebody without an account. */
  maxTotalPackageWeight?: string;
}

/** The limits that all packages together break, each in the user's words. */
export type TotalProblems = Partial<Record<'maxPiecesLimit' | 'maxTotalShipmentWeight' | 'maxTotalPackageWeightReached', string>>;

const MIN_DIMENSION = 0.1;
const DEFAULT_MAX_PIECES = 10;

const LIMITS = {
  length: { max: 'maxLength', tooSmall: 'clickflow_Min_Length', tooLarge: 'rates_maxLength' },
  width: { max: 'maxWidth', tooSmall: 'clickflow_Min_Width', tooLarge: 'rates_maxWidth' },
  height: { max: 'maxHeight', tooSmall: 'clickflow_Min_Height', tooLarge: 'rates_maxHeight' },
  weight: { max: 'maxWeight', tooSmall: 'clickflow_Min_Weight', tooLarge: 'rates_maxWeight' },
} as const;

/** The limits of each package and of all together, as rules of a form. */
@Injectable({ providedIn: 'root' })
export class PackageLimits {
  private readonly format = inject(PackageFormat);
  private readonly settings = inject(Globals).generalSettings;
  private readonly translate = inject(TranslateService);
  private readonly withColon = injectColon();

  /** For the schema of a form: `limits.applyTo(path.packages, this.terms)`. */
  applyTo(packages: SchemaPathTree<PackageLine[]>, terms: () => PackageTerms): void {
    mandatory(packages);
    rule(packages, (lines) => Object.values(this.totalProblems(lines, terms())).at(0));
    applyEach(packages, (line) => {
      readonly(line.pieces, { when: () => !terms().allowsSeveral });
      rule(line.pieces, (pieces) => !(Number(pieces) >= 1) && 'clickflow_Min_Quantity');
      for (const side of DIMENSIONS) hidden(line[side], { when: ({ valueOf }) => !isOwnSize(valueOf(line.type)) });
      for (const measure of [...DIMENSIONS, 'weight'] as const) {
        mandatory(line[measure]);
        rule(line[measure], (text, { valueOf }) => text && this.problemWith(measure, text, valueOf(line.type), terms()));
      }
    });
  }

  totalProblems(lines: readonly PackageLine[], { isImport, maxTotalPackageWeight, weight_KG }: PackageTerms): TotalProblems {
    const settings = this.settings();
    const maxPieces = Number(settings.shipmentCreationMaxPieces) || DEFAULT_MAX_PIECES;
    const maxImport = weight_KG ? settings.shipmentCreationMaxShipmentTotalWeightKG : settings.shipmentCreationMaxShipmentTotalWeightLBS;
    const weight = Number(totalWeight(lines, this.format.packageMaxDecimal()));

    const problems: TotalProblems = {};
    if (totalPieces(lines) > maxPieces) problems.maxPiecesLimit = `${this.translate.instant('clickflow_maxPiecesLimit')} ${maxPieces}`;
    if (isImport && maxImport && weight > Number(maxImport)) {
      const label = this.translate.instant('clickflow_maxShipmentWeightLimit');
      problems.maxTotalShipmentWeight = `${label} ${this.format.withUnit(maxImport, 'weight', weight_KG)}`;
    }
    if (maxTotalPackageWeight && weight > Number(maxTotalPackageWeight)) {
      const label = this.translate.instant('mandatory_clickflow_maxPackageWeight', { UOM: this.format.unit('weight', weight_KG) });
      problems.maxTotalPackageWeightReached = `${label} ${this.format.number(maxTotalPackageWeight)}`;
    }
    return problems;
  }

  /** Own packaging that is heavier than an import should be. The user is told, and can go on. */
  importWarning({ type, weight }: PackageLine, { isImport, weight_KG }: PackageTerms): string | undefined {
    if (!isImport || !isOwnSize(type)) return undefined;
    return this.aboveMaximum('weight', weight, measuresOf(type, weight_KG).maxImportWeight, weight_KG);
  }

  private problemWith(measure: Measure, text: string, type: Package, { isImport, weight_KG }: PackageTerms): string | undefined {
    const { max, tooSmall } = LIMITS[measure];
    if ((Number(text) || 0) < MIN_DIMENSION) {
      // The labels hold the minimum as "0.1", and no unit.
      const label = this.translate.instant(tooSmall).replace('0.1', this.format.number(MIN_DIMENSION));
      return `${label}\u00a0${this.format.unit(measure, weight_KG)}`;
    }
    if (measure === 'weight' && isImport && isOwnSize(type)) return undefined;
    return this.aboveMaximum(measure, text, measuresOf(type, weight_KG)[max], weight_KG);
  }

  /** A maximum that is missing or zero is none. */
  private aboveMaximum(measure: Measure, text: string, maximum: string | undefined, weight_KG: boolean): string | undefined {
    const limit = Number(maximum) || Infinity;
    if ((Number(text) || 0) <= limit) return undefined;
    return this.withColon(this.translate.instant(LIMITS[measure].tooLarge), this.format.withUnit(limit, measure, weight_KG));
  }
}
