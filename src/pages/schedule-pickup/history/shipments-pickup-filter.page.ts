import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountNumberOption } from '@app/core/records/schedule-pickup';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** Picks the one account whose pickups the history shows, or all. */
@Component({
  selector: 'app-shipments-pickup-filter',
  imports: [DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'expressAccount_express' | translate">
      @for (row of shipmentsPickupFilterList(); track row.accNumber) {
        <button
          appRow
          [heading]="row.accNumber || ('common_all' | translate)"
          [value]="row.accNumberCount.toString()"
          [chosen]="row.accNumberSelected"
          (click)="overlays.close('shipments-pickup-filter', row.accNumber)"
        ></button>
      }
    </app-drawer-frame>
  `,
})
export class ShipmentsPickupFilterPage {
  protected readonly overlays = inject(Overlays);

  readonly pickupFilter = input.required<readonly AccountNumberOption[]>();

  protected readonly shipmentsPickupFilterList = computed(() => {
    const accounts = this.pickupFilter();
    const accNumberCount = accounts.reduce((total, account) => total + account.accNumberCount, 0);
    return [{ accNumber: '', accNumberCount, accNumberSelected: !accounts.some((account) => account.accNumberSelected) }, ...accounts];
  });
}
