import { Component, inject, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Package } from '@app/core/records/package';
import { PackageFormat } from '@app/shared/packages/package-format';
import { PackagePictureComponent } from '@app/shared/packages/package-picture.component';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { DisclosureComponent } from '@app/ui/parts/disclosure.component';
import { ColonPipe } from '@app/ui/pipes/colon.pipe';

/** The packages that the prices are for. What stands between the tags tells from where to where, and shows on request. */
@Component({
  selector: 'app-rated-selection',
  imports: [ButtonComponent, CardComponent, ColonPipe, DisclosureComponent, PackagePictureComponent, TranslatePipe],
  template: `
    <app-card>
      <div class="stack">
        <div class="row">
          <h2 class="grow muted">{{ 'package_yourSelection' | translate }}</h2>
          <button appButton look="link" (click)="edit.emit()">
            {{ 'ui_edit' | translate }}<span class="unseen">: {{ 'package_yourSelection' | translate }}</span>
          </button>
        </div>
        @for (entry of packages(); track $index) {
          <div class="row">
            <app-package-picture [image]="entry.box_image" />
            <div class="grow">
              <p class="strong">{{ entry.box_title_locale ?? '' | translate }}</p>
              <p class="muted">{{ size(entry) }}</p>
              <p class="muted">
                {{ 'common_pieces' | translate | colon: number(entry.pieces ?? 0, 0) }} · {{ weight(entry) }}
                @if (+(entry.pieces ?? 0) > 1) {
                  {{ 'package_each' | translate }}
                }
              </p>
            </div>
          </div>
        }
        <div class="route stack">
          <button appDisclosure [open]="showCountries()" (click)="showCountries.set(!showCountries())">
            {{ 'shipping_fromTo' | translate }}
          </button>
          @if (showCountries()) {
            <ng-content />
          }
        </div>
      </div>
    </app-card>
  `,
  styles: `
    .stack {
      --gap: 8px;
    }
    .route {
      justify-items: start;
      padding-inline-start: 60px;
    }
  `,
})
export class RatedSelectionComponent {
  private readonly format = inject(PackageFormat);

  readonly packages = input.required<readonly Package[]>();
  readonly edit = output();

  protected readonly number = injectNumberFormat();
  protected readonly showCountries = signal(false);

  protected size({ length, width, height, dimensionOthers }: Package): string {
    return this.format.sides([length ?? 0, width ?? 0, height ?? 0], dimensionOthers !== 'INCH');
  }

  protected weight({ weight, dimensionWeight }: Package): string {
    return this.format.withUnit(weight ?? 0, 'weight', dimensionWeight !== 'LBS');
  }
}
