import { NgTemplateOutlet } from '@angular/common';
import { Component, contentChild, inject, input, model, signal, TemplateRef } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { RateOption } from '@app/core/records/rates';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { LookUps } from '@app/ui/forms/look-ups';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { ChargeBreakdownComponent } from './charge-breakdown.component';
import { Guarantees } from './guarantee';
import { ProductCardComponent } from './product-card.component';
import { UNMASKED } from './rate-masks';
import { RateNoteComponent } from './rate-note.component';

let lists = 0;

/**
 * The products on offer, of which one can be chosen and opened. An `<ng-template let-product>` between the tags adds the page's own
 * notes below the charges and the guarantee.
 */
@Component({
  selector: 'app-product-list',
  imports: [ButtonComponent, ChargeBreakdownComponent, NgTemplateOutlet, ProductCardComponent, RateNoteComponent, TranslatePipe],
  template: `
    @for (product of products(); track $index) {
      <app-product-card
        [product]="product"
        [masks]="masks()"
        [group]="group"
        [selected]="product === selected()"
        [open]="isOpen(product)"
        (choose)="selected.set(product)"
        (toggleDetails)="toggleSection(product)"
      >
        @if (isOpen(product)) {
          <app-charge-breakdown [product]="product" [mask]="masks().tariff" />
          @let promise = guarantee.value();
          @if (product.isGarvio === 'Y' && promise && (promise.garvioLabel || promise.garvioLinkURL)) {
            <app-rate-note icon="shield">
              @if (promise.garvioLabel) {
                {{ promise.garvioLabel }}.
              }
              @if (promise.garvioLinkURL) {
                <button appButton look="link" (click)="openGarvioLink(promise.garvioLinkURL)">
                  {{ 'walkflow_learnMore' | translate }}
                </button>
              }
            </app-rate-note>
          }
          <ng-container [ngTemplateOutlet]="notes()" [ngTemplateOutletContext]="{ $implicit: product }" />
        }
      </app-product-card>
    }
  `,
  host: { class: 'stack', role: 'radiogroup', '[attr.aria-label]': 'label()' },
  styles: `
    :host {
      --link-size: var(--text-s);
    }
  `,
})
export class ProductListComponent {
  private readonly guarantees = inject(Guarantees);
  private readonly links = inject(OutsideLinks);
  private readonly opened = signal<RateOption | undefined>(undefined);

  /** With readable names on their charges: see `RateFormats.setProductNameLabels`. */
  readonly products = input.required<readonly RateOption[]>();
  readonly selected = model.required<RateOption | undefined>();
  readonly label = input.required<string>();
  readonly originCountryCd = input.required<string>();
  readonly masks = input(UNMASKED);
  /** The page's name in the crash log. */
  readonly logModule = input.required<string>();

  protected readonly group = `products-${++lists}`;
  protected readonly notes = contentChild<TemplateRef<unknown>>(TemplateRef);
  protected readonly guarantee = inject(LookUps).add({
    params: this.originCountryCd,
    loader: ({ params }) => this.guarantees.find(params),
  });

  protected isOpen(product: RateOption): boolean {
    return product === this.opened() && product === this.selected();
  }

  protected toggleSection(product: RateOption): void {
    this.opened.set(this.isOpen(product) ? undefined : product);
  }

  protected openGarvioLink(link: string): Promise<void> {
    const module = this.logModule();
    return this.links.openDocument(link, { module, error: `${module}:Garvio PDF Error` });
  }
}
