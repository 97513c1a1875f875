/*
 * Lists the kinds of document that the opener passes in and closes with the one that is tapped.
 * The drawer neither loads nor filters the list, so order and content are up to the opener.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { RegistrationType } from '@app/core/records/address-tax-details';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** Picks the kind of tax document whose number an address carries. */
@Component({
  selector: 'app-shipment-taxdocumentype-drawer',
  imports: [DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'clickflow_one' | translate">
      @for (type of taxIdDocTypeList(); track $index) {
        <button appRow [heading]="type.name" (click)="pick(type)"></button>
      }
    </app-drawer-frame>
  `,
})
export class ShipmentTaxdocumentypeDrawerPage {
  private readonly overlays = inject(Overlays);

  readonly taxIdDocTypeList = input<readonly RegistrationType[]>([]);

  protected pick(type: RegistrationType): Promise<void> {
    // Hands back the whole entry and not just the name on the row, so the opener needn't look it
    // up again.
    return this.overlays.close('shipment-taxdocumentype-drawer', type);
  }
}
