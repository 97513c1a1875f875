import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** The whole aviation security notice, as markup from the backend. */
@Component({
  selector: 'app-shipment-creation-pickup-tsa-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'schedulepickup_tsa_title' | translate">
      <div class="prose" [innerHTML]="data().TSADetails"></div>
    </app-info-drawer>
  `,
})
export class ShipmentCreationPickupTsaDrawerPage {
  readonly data = input.required<{ TSADetails: string }>();
}
