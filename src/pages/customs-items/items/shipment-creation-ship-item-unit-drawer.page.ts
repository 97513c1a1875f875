import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ItemUnit } from '@app/core/records/shipment-invoice';
import { GuidedHintComponent } from '@app/shared/shipment/guided-hint.component';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { OrderByPipe } from '@app/ui/pipes/order-by.pipe';

/** The units in which goods are counted; closes with the chosen one. */
@Component({
  selector: 'app-shipment-creation-ship-item-unit-drawer',
  imports: [ArrowKeysDirective, DrawerFrameComponent, GuidedHintComponent, OrderByPipe, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame appArrowKeys [heading]="'walkflow_units' | translate">
      <app-guided-hint hint="guidedflow_units" />
      @for (unit of unitsArr() | orderBy: 'unitName'; track unit) {
        <button appRow [heading]="unit.unitName" [chosen]="unit.unitName === unitValue()" (click)="choose(unit)"></button>
      }
    </app-drawer-frame>
  `,
})
export class ShipmentCreationShipItemUnitDrawerPage {
  private readonly overlays = inject(Overlays);

  readonly unitsArr = input.required<ItemUnit[]>();
  readonly unitValue = input('');

  protected choose(unit: ItemUnit): Promise<void> {
    return this.overlays.close('shipment-creation-ship-item-unit-drawer', unit);
  }
}
