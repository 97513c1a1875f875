import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ShipmentsCategory } from '@app/core/records/shipment';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { FilterRowsComponent } from '@app/ui/parts/filter-rows.component';
import { CategoryNames } from './category-names';

const ALL: ShipmentsCategory = { shipmentsCategory: 'common_all', shipmentsCategoryType: 's', shipmentsCount: 0, shipmentSelected: true };

/** Picks the one group of shipments that a list shows, or all. */
@Component({
  selector: 'app-shipments-filter',
  imports: [DrawerFrameComponent, FilterRowsComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'shipping_status' | translate">
      <app-filter-rows [groups]="groups()" (picked)="filterSelect($event)" />
    </app-drawer-frame>
  `,
})
export class ShipmentsFilterPage {
  private readonly names = inject(CategoryNames);
  private readonly overlays = inject(Overlays);

  readonly shipmentsFilter = input.required<readonly ShipmentsCategory[]>();

  protected readonly groups = computed(() =>
    this.shipmentsFilter().map((value) => ({
      value,
      name: this.names.nameOf(value),
      count: value.shipmentsCount,
      isChosen: value.shipmentSelected,
    })),
  );

  protected filterSelect(category: ShipmentsCategory = ALL): Promise<void> {
    return this.overlays.close('shipments-filter', { ...category, shipmentSelected: true });
  }
}
