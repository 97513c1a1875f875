import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** What the backend says about an export number that is optional, as plain text. */
@Component({
  selector: 'app-shipment-creation-mrn-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `<app-info-drawer [heading]="'clickflow_mrn_title' | translate">{{ mrnInfoText() }}</app-info-drawer>`,
})
export class ShipmentCreationMRNInfoDrawerPage {
  readonly mrnInfoText = input('');
}
