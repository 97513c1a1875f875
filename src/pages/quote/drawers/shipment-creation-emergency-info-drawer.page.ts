import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains the emergency surcharge. */
@Component({
  selector: 'app-shipment-creation-emergency-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'walkflow_EmergencyInfoDrawerTitle' | translate">
      <div class="prose" [innerHTML]="'walkflow_EmergencyInfoDrawerDesc' | translate"></div>
    </app-info-drawer>
  `,
})
export class ShipmentCreationEmergencyInfoDrawerPage {}
