import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains which further documents customs may want. */
@Component({
  selector: 'app-shipment-creation-info-addcustominv',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'walkflow_AddCusInvDrawerTitle' | translate">
      <p>{{ 'walkflow_AddCusInvDrawerDesc1' | translate }}</p>
      <p>{{ 'walkflow_AddCusInvDrawerDesc2' | translate }}</p>
      <ul>
        <li>{{ 'walkflow_AddCusInvDrawerList1' | translate }}</li>
        <li>{{ 'walkflow_AddCusInvDrawerList2' | translate }}</li>
        <li>{{ 'walkflow_AddCusInvDrawerList3' | translate }}</li>
      </ul>
    </app-info-drawer>
  `,
})
export class ShipmentCreationInfoAddcustominvPage {}
