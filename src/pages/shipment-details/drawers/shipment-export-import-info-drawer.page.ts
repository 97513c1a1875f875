import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ExplainedComponent } from '@app/ui/parts/explained.component';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains export and import, which senders in Mexico choose between. */
@Component({
  selector: 'app-shipment-export-import-info-drawer',
  imports: [ExplainedComponent, InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'walkflow_mxExpImpShp' | translate">
      <app-explained [term]="'walkflow_mxExportTitle' | translate" [text]="'walkflow_mxExportDesc' | translate" />
      <app-explained [term]="'walkflow_mxImportTitle' | translate" [text]="'walkflow_mxImportDesc' | translate" />
    </app-info-drawer>
  `,
})
export class ShipmentExportImportInfoDrawerPage {}
