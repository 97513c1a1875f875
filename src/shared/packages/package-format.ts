import { computed, inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { Package } from '@app/core/records/package';
import { digitsOfSetting } from '@app/core/utils/decimal-text';
import { leftToRight } from '@app/core/utils/left-to-right';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { DIMENSIONS, Measure, measuresOf } from './package-line';

/** How the user's country writes the weights and sizes of packages. */
@Injectable({ providedIn: 'root' })
export class PackageFormat {
  private readonly settings = inject(Globals).generalSettings;
  private readonly translate = inject(TranslateService);
  private readonly format = injectNumberFormat();
  private readonly setting = computed(() => digitsOfSetting(this.settings().spLargestPackageNumDec));

  readonly packageMaxNum = computed(() => this.setting().whole);
  readonly packageMaxDecimal = computed(() => this.setting().decimals);

  /** "2,50" */
  number(value: string | number = ''): string {
    return this.format(value, this.packageMaxDecimal());
  }

  /** "kg" */
  unit(measure: Measure, weight_KG: boolean): string {
    if (measure === 'weight') return this.translate.instant(weight_KG ? 'package_kg' : 'package_lbs');
    return this.translate.instant(weight_KG ? 'packages_cm' : 'package_inch');
  }

  /** "2,50 kg", kept on one line. */
  withUnit(value: string | number, measure: Measure, weight_KG: boolean): string {
    return `${this.number(value)}\u00a0${this.unit(measure, weight_KG)}`;
  }

  /** "30,00 × 20,00 × 10,00 cm" */
  size(type: Package, weight_KG: boolean): string {
    const measures = measuresOf(type, weight_KG);
    const sides = DIMENSIONS.map((side) => measures[side]);
    return this.sides(sides, weight_KG);
  }

  /** Length, width and height in this order in every language; the unit follows where the text goes on. */
  sides(sides: readonly (string | number | undefined)[], weight_KG: boolean): string {
    return `${leftToRight(sides.map((side) => this.number(side)).join(' × '))} ${this.unit('length', weight_KG)}`;
  }
}
