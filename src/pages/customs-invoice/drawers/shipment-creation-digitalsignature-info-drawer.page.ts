import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains the signature and logo on an electronic invoice. */
@Component({
  selector: 'app-shipment-creation-digitalsignature-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'clickflow_digitalSignatureCompanyTitle' | translate">
      <p>{{ 'clickflow_digitalSignatureCustInv1' | translate }}</p>
      <p>{{ 'clickflow_digitalSignatureCustInv2' | translate }}</p>
    </app-info-drawer>
  `,
})
export class ShipmentCreationDigitalsignatureInfoDrawerPage {}
