import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains the commodity code. */
@Component({
  selector: 'app-shipment-creation-ship-item-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'walkflow_commCode' | translate">
      <p>{{ 'walkflow_commCodeInfo' | translate }}</p>
    </app-info-drawer>
  `,
})
export class ShipmentCreationShipItemInfoDrawerPage {}
