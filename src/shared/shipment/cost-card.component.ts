import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { RateOption, ShipmentCharge } from '@app/core/records/rates';
import { hasPrice } from '@app/shared/rates/charge-lines';
import { EmergencyInfoComponent } from '@app/shared/rates/emergency-info.component';
import { RateFormats } from '@app/shared/rates/rate-formats';
import { CardComponent } from '@app/ui/parts/card.component';
import { SumLineComponent } from '@app/ui/parts/sum-line.component';
import { ColonPipe } from '@app/ui/pipes/colon.pipe';
import { productMasks } from './shipment-masks';

/** The chosen product, when it arrives, and what it costs line by line. */
@Component({
  selector: 'app-cost-card',
  imports: [CardComponent, ColonPipe, EmergencyInfoComponent, SumLineComponent, TranslatePipe],
  template: `
    <app-card>
      <h2 class="strong">{{ product().name }}</h2>
      <p class="muted">{{ masks().transitTime || ('common_deliveryStatus' | translate | colon: formats.delivery(product())) }}</p>
      <p class="columns muted strong">
        <span>{{ 'walkflow_charge' | translate }}</span>
        <span>{{ (isOnline() ? 'clickflow_price' : 'deliveryservice_estimatedPrice') | translate }} ({{ product().currency }})</span>
      </p>
      @for (line of product().deliveryOptionDetailsNew; track $index) {
        <app-sum-line [label]="line.name" [amount]="price(amountOf(line))"><app-emergency-info [code]="line.code" /></app-sum-line>
      }
      <app-sum-line total [label]="'walkflow_total' | translate" [amount]="price(product().amount)" />
    </app-card>
  `,
  styles: `
    /* with large text the price goes below the charge */
    .columns {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      column-gap: 12px;
      margin-block: 16px 4px;
    }
  `,
})
export class CostCardComponent {
  private readonly globals = inject(Globals);
  private readonly translate = inject(TranslateService);

  protected readonly formats = inject(RateFormats);

  readonly product = input.required<RateOption>();
  readonly isOnline = input.required<boolean>();

  protected readonly masks = computed(() => productMasks(this.globals.generalSettings(), this.product(), this.isOnline()));

  protected price(amount?: string | null): string {
    return this.formats.price(amount, this.product().currency, this.masks().tariff);
  }

  /** Without tax where the backend says so, since the tax is a line of its own. */
  protected amountOf({ name, price, netPrice }: ShipmentCharge): string | undefined {
    return name !== this.translate.instant('deliveryservice_vattax') && hasPrice(netPrice) ? netPrice : price;
  }
}
