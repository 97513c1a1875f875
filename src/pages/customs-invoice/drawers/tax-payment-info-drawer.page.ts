import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** The backend's explanation of the tax number that the destination wants. */
@Component({
  selector: 'app-tax-payment-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'clickflow_taxPaymentDrawer' | translate">
      <div class="prose" [innerHTML]="taxInfoDesc()"></div>
    </app-info-drawer>
  `,
})
export class TaxPaymentInfoDrawerPage {
  readonly taxInfoDesc = input('');
}
