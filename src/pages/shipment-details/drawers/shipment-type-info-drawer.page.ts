import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ExplainedComponent } from '@app/ui/parts/explained.component';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains what counts as a document and what as a package. */
@Component({
  selector: 'app-shipment-type-info-drawer',
  imports: [ExplainedComponent, InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'clickflow_type' | translate">
      <app-explained [term]="'common_document' | translate" [text]="'clickflow_docType' | translate" />
      <app-explained [term]="'package_title' | translate" [text]="'clickflow_packageType' | translate" />
    </app-info-drawer>
  `,
})
export class ShipmentTypeInfoDrawerPage {}
