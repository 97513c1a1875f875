import { Component, computed, inject, input, output } from '@angular/core';
import { FieldTree, FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { NumberInputComponent } from '@app/ui/forms/number-input.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { PackageFormat } from './package-format';
import { PackageLimits, PackageTerms, TotalProblems } from './package-limits';
import { isOwnSize, PackageLine } from './package-line';
import { PackagePictureComponent } from './package-picture.component';

/** One line of the package editor: its type, and the fields of its size, quantity and weight. */
@Component({
  selector: 'app-package-card',
  imports: [CardComponent, FieldComponent, FormField, IconButtonComponent, NumberInputComponent, PackagePictureComponent, TranslatePipe],
  templateUrl: './package-card.component.html',
  host: { role: 'group', '[attr.aria-label]': 'type().box_title_locale' },
  styles: `
    .buttons {
      display: flex;
      margin-inline-end: -10px;
    }
    /* counts towards a total that is too high */
    .too-much {
      --edge: var(--wrong);
    }
  `,
})
export class PackageCardComponent {
  private readonly limits = inject(PackageLimits);
  protected readonly format = inject(PackageFormat);

  readonly line = input.required<FieldTree<PackageLine>>();
  readonly terms = input.required<PackageTerms>();
  readonly totals = input.required<TotalProblems>();
  readonly canChangeType = input(false);
  readonly edit = output();
  readonly remove = output();

  protected readonly sides = [
    { name: 'length', label: 'package_length' },
    { name: 'width', label: 'package_width' },
    { name: 'height', label: 'package_height' },
  ] as const;

  protected readonly type = computed(() => this.line().type().value());
  protected readonly isOwnSize = computed(() => isOwnSize(this.type()));
  protected readonly importWarning = computed(() => this.limits.importWarning(this.line()().value(), this.terms()));
}
