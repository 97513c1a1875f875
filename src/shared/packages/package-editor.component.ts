import { afterNextRender, Component, computed, ElementRef, inject, Injector, input, output, viewChildren } from '@angular/core';
import { FieldTree, FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Package, PackageOffer } from '@app/core/records/package';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { SumLineComponent } from '@app/ui/parts/sum-line.component';
import { PackageCardComponent } from './package-card.component';
import { PackageFormat } from './package-format';
import { PackageLimits, PackageTerms } from './package-limits';
import { isOwnSize, newLine, PackageLine, totalPieces, totalWeight } from './package-line';

/**
 * The packages of a quote or a shipment: chooses their types, takes their measures, and adds them up.
 * The form that owns the list gives it its rules with `PackageLimits.applyTo`.
 */
@Component({
  selector: 'app-package-editor',
  imports: [
    ButtonComponent,
    ChooserComponent,
    ErrorLineComponent,
    FieldComponent,
    FormField,
    IconComponent,
    PackageCardComponent,
    SumLineComponent,
    TranslatePipe,
  ],
  templateUrl: './package-editor.component.html',
  host: { class: 'stack' },
})
export class PackageEditorComponent {
  private readonly injector = inject(Injector);
  private readonly limits = inject(PackageLimits);
  private readonly overlays = inject(Overlays);
  private readonly numberText = injectNumberFormat();
  private readonly cards = viewChildren<PackageCardComponent, ElementRef<HTMLElement>>(PackageCardComponent, { read: ElementRef });
  protected readonly format = inject(PackageFormat);

  readonly packages = input.required<FieldTree<PackageLine[]>>();
  readonly terms = input.required<PackageTerms>();
  readonly offer = input.required<PackageOffer>();
  /** The only type on offer: it is taken without the drawer, and its last card is emptied instead of removed. */
  readonly soleType = input<Package>();
  /** A type was chosen in the drawer, and is in the list by now. */
  readonly chosen = output<Package>();

  protected readonly lines = computed(() => this.packages()().value());
  protected readonly totalPieces = computed(() => this.numberText(totalPieces(this.lines()), 0));
  protected readonly totalWeight = computed(() => this.format.number(totalWeight(this.lines(), this.format.packageMaxDecimal())));
  protected readonly totals = computed(() => this.limits.totalProblems(this.lines(), this.terms()));
  protected readonly totalProblems = computed(() => Object.values(this.totals()));

  protected async goToPackages(): Promise<void> {
    const soleType = this.soleType();
    const type = soleType ?? (await this.chooseType());
    if (!type) return;
    this.setLines([...this.lines(), this.lineFor(type)]);
    afterNextRender(() => this.cards().at(-1)?.nativeElement.scrollIntoView({ block: 'center', behavior: 'smooth' }), {
      injector: this.injector,
    });
    if (!soleType) this.chosen.emit(type);
  }

  protected async editPackage(index: number): Promise<void> {
    const type = await this.chooseType();
    if (!type) return;
    this.setLines(this.lines().toSpliced(index, 1, this.lineInstead(this.lines()[index], type)));
    this.chosen.emit(type);
  }

  protected deletePackage(index: number): void {
    if (this.hasNoOtherChoice()) this.resetSinglePackageDetails();
    else this.setLines(this.lines().toSpliced(index, 1));
  }

  private hasNoOtherChoice(): boolean {
    return !!this.soleType() && this.lines().length === 1;
  }

  private resetSinglePackageDetails(): void {
    const [line] = this.lines();
    const size = isOwnSize(line.type) ? { length: '', width: '', height: '' } : {};
    this.packages()().reset([{ ...line, ...size, pieces: '1', weight: '' }]);
  }

  private chooseType(): Promise<Package | undefined> {
    return this.overlays.drawer('packagesdrawer', { data: this.offer() });
  }

  private lineFor(type: Package): PackageLine {
    return newLine(type, this.offer(), this.format.packageMaxDecimal());
  }

  /** The same goods in a package of another type. A weight that came with the former one goes with it. */
  private lineInstead({ type: former, pieces, weight }: PackageLine, type: Package): PackageLine {
    const line = this.lineFor(type);
    return { ...line, pieces, weight: weight === this.lineFor(former).weight ? line.weight : weight };
  }

  private setLines(lines: PackageLine[]): void {
    this.packages()().value.set(lines);
  }
}
