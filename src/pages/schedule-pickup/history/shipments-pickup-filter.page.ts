import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { AccountNumberOption } from '@app/core/records/schedule-pickup';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { FilterRowsComponent } from '@app/ui/parts/filter-rows.component';

/** Picks the one account whose pickups the history shows, or all. */
@Component({
  selector: 'app-shipments-pickup-filter',
  imports: [DrawerFrameComponent, FilterRowsComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'expressAccount_express' | translate">
      <app-filter-rows [groups]="groups()" [total]="total()" (picked)="overlays.close('shipments-pickup-filter', $event ?? '')" />
    </app-drawer-frame>
  `,
})
export class ShipmentsPickupFilterPage {
  protected readonly overlays = inject(Overlays);

  readonly pickupFilter = input.required<readonly AccountNumberOption[]>();

  protected readonly groups = computed(() =>
    this.pickupFilter()
      .filter(({ accNumber }) => accNumber)
      .map(({ accNumber, accNumberCount: count, accNumberSelected: isChosen }) => ({ value: accNumber, name: accNumber, count, isChosen })),
  );
  /** Pickups without an account have no row of their own. */
  protected readonly total = computed(() => this.pickupFilter().reduce((sum, { accNumberCount }) => sum + accNumberCount, 0));
}
