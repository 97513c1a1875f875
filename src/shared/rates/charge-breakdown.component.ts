import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { RateOption } from '@app/core/records/rates';
import { SumLineComponent } from '@app/ui/parts/sum-line.component';
import { EmergencyInfoComponent } from './emergency-info.component';
import { RateFormats } from './rate-formats';

/** What a product's price is made of. Its charges have their readable names by now. */
@Component({
  selector: 'app-charge-breakdown',
  imports: [EmergencyInfoComponent, SumLineComponent, TranslatePipe],
  template: `
    <h3 class="muted strong">{{ 'deliveryservice_breakdownCharges' | translate }}</h3>
    @for (line of product().deliveryOptionDetails; track $index) {
      <app-sum-line
        [label]="line.productName | translate"
        [amount]="formats.price(formats.lineAmount(line), line.currency || product().currency, mask())"
      >
        <app-emergency-info [code]="line.code" />
      </app-sum-line>
    }
  `,
  styles: `
    :host {
      display: block;
      font-size: var(--text-s);
    }
  `,
})
export class ChargeBreakdownComponent {
  protected readonly formats = inject(RateFormats);

  readonly product = input.required<RateOption>();
  readonly mask = input('');
}
