import { Component, computed, inject } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { ShipmentCharge } from '@app/core/records/rates';
import { hasPrice } from '@app/shared/rates/charge-lines';
import { EmergencyInfoComponent } from '@app/shared/rates/emergency-info.component';
import { RateFormats } from '@app/shared/rates/rate-formats';
import { getMaskingInfo, UNMASKED } from '@app/shared/rates/rate-masks';
import { CardComponent } from '@app/ui/parts/card.component';
import { SumLineComponent } from '@app/ui/parts/sum-line.component';
import { CostSummary } from './cost-summary';

/** The chosen product, when it arrives, and what it costs line by line. */
@Component({
  selector: 'app-cost-card',
  imports: [CardComponent, EmergencyInfoComponent, SumLineComponent, TranslatePipe],
  template: `
    <app-card>
      <h2 class="strong">{{ product().name }}</h2>
      <p class="muted">{{ masks().transitTime || ('common_deliveryStatus' | translate) + ': ' + formats.delivery(product()) }}</p>
      <p class="columns row muted strong">
        <span class="grow">{{ 'walkflow_item' | translate }}</span>
        {{ (summary.isShipmentOnline() ? 'clickflow_price' : 'deliveryservice_estimatedPrice') | translate }} ({{ product().currency }})
      </p>
      @for (line of product().deliveryOptionDetailsNew; track $index) {
        <app-sum-line [label]="line.name" [amount]="price(amountOf(line))"><app-emergency-info [code]="line.code" /></app-sum-line>
      }
      <app-sum-line total [label]="'walkflow_total' | translate" [amount]="price(product().amount)" />
    </app-card>
  `,
  styles: `
    .columns {
      margin-block: 16px 4px;
    }
  `,
})
export class CostCardComponent {
  private readonly globals = inject(Globals);
  private readonly translate = inject(TranslateService);

  protected readonly formats = inject(RateFormats);
  protected readonly summary = inject(CostSummary);
  protected readonly product = this.summary.product;

  /** Only the product's own flags count here: the earlier steps have put the country's setting into them. */
  protected readonly masks = computed(() =>
    this.summary.isShipmentOnline()
      ? getMaskingInfo({ ...this.globals.generalSettings(), ratesTariffMasking: '' }, this.product())
      : UNMASKED,
  );

  protected price(amount?: string | null): string {
    return this.formats.price(amount, this.product().currency, this.masks().tariff);
  }

  /** Without tax where the backend says so, since the tax is a line of its own. */
  protected amountOf({ name, price, netPrice }: ShipmentCharge): string | undefined {
    return name !== this.translate.instant('deliveryservice_vattax') && hasPrice(netPrice) ? netPrice : price;
  }
}
