import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CustomProcess } from '@app/core/records/declaration';
import { GuidedHintComponent } from '@app/shared/shipment/guided-hint.component';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { OrderByPipe } from '@app/ui/pipes/order-by.pipe';

/** The customs procedures under which an export can be declared; closes with the chosen one. */
@Component({
  selector: 'app-shipment-creation-mrn-cp-drawer',
  imports: [ArrowKeysDirective, DrawerFrameComponent, GuidedHintComponent, OrderByPipe, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame appArrowKeys [heading]="'clickflow_mrn_customprocess' | translate">
      <app-guided-hint hint="guidedflow_customProcess" />
      @for (procedure of customProcessListing() | orderBy: 'customProcessType'; track procedure) {
        <button
          appRow
          [heading]="procedure.customProcessType"
          [chosen]="procedure.customProcessCode === customProcessCode()"
          (click)="cpTapped(procedure)"
        ></button>
      }
    </app-drawer-frame>
  `,
})
export class ShipmentCreationMRNCPDrawerPage {
  private readonly overlays = inject(Overlays);

  readonly customProcessListing = input.required<CustomProcess[]>();
  readonly customProcessCode = input('');

  protected cpTapped(procedure: CustomProcess): Promise<void> {
    return this.overlays.close('shipment-creation-mrn-cp-drawer', procedure);
  }
}
