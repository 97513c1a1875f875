import { Component, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { RateOption } from '@app/core/records/rates';
import { CardComponent } from '@app/ui/parts/card.component';
import { DisclosureComponent } from '@app/ui/parts/disclosure.component';
import { RateFormats } from './rate-formats';
import { RateMasks } from './rate-masks';

/** One product to choose, with its price and when it arrives. What stands between the tags shows while it is `open`. */
@Component({
  selector: 'app-product-card',
  imports: [CardComponent, DisclosureComponent, TranslatePipe],
  template: `
    <app-card [selected]="selected()">
      <label class="line-body">
        <input type="radio" [name]="group()" [checked]="selected()" (change)="choose.emit()" />
        <span class="grow strong">{{ product().name }}</span>
        <span class="price num">{{ formats.price(product().amount, product().currency, masks().tariff) }}</span>
      </label>
      <div class="row">
        <p class="grow muted">
          {{ 'common_deliveryStatus' | translate }}
          <span>{{ masks().transitTime || formats.delivery(product()) }}</span>
        </p>
        <button appDisclosure [open]="open()" (click)="toggleDetails.emit()">
          {{ 'shipping_details' | translate }}<span class="unseen">: {{ product().name }}</span>
        </button>
      </div>
      @if (open()) {
        <div class="details stack"><ng-content /></div>
      }
    </app-card>
  `,
  host: { '(click)': 'choose.emit()' },
  styles: `
    :host {
      display: block;
    }
    label {
      --row-inset: 0px;

      flex-wrap: wrap;
      row-gap: 0;
      min-block-size: 0;
      padding-block: 0 4px;
    }
    label .grow {
      flex-basis: 6rem;
    }
    .price {
      margin-inline-start: auto;
      font-size: min(var(--text-l), 10vw);
    }
    .row {
      flex-wrap: wrap;
      align-items: end;
      padding-inline-start: 34px;
    }
    p {
      flex-basis: 6rem;
    }
    p span {
      display: block;
      color: var(--ink);
    }
    .details {
      --gap: 10px;

      margin-block-start: 14px;
      padding-block-start: 14px;
      border-block-start: 1px solid var(--line);
    }
  `,
})
export class ProductCardComponent {
  protected readonly formats = inject(RateFormats);

  readonly product = input.required<RateOption>();
  readonly masks = input.required<RateMasks>();
  /** Cards of one list have the same. */
  readonly group = input.required<string>();
  readonly selected = input.required<boolean>();
  readonly open = input.required<boolean>();
  readonly choose = output();
  readonly toggleDetails = output();
}
