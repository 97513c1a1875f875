import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains the commodity code, or else net and gross weight. */
@Component({
  selector: 'app-shipment-creation-ship-item-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="(isComCode() ? 'walkflow_commCode' : 'walkflow_netGrossWeight') | translate">
      @if (isComCode()) {
        <p>{{ 'walkflow_commCodeInfo' | translate }}</p>
      } @else {
        <p [innerHTML]="'walkflow_netWeightInfo' | translate"></p>
        <p [innerHTML]="'walkflow_grossWeightInfo' | translate"></p>
      }
    </app-info-drawer>
  `,
})
export class ShipmentCreationShipItemInfoDrawerPage {
  readonly isComCode = input(false);
}
