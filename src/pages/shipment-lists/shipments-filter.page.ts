import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ShipmentsCategory } from '@app/core/records/shipment';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { CategoryNames } from './category-names';

/** Picks the one group of shipments that a list shows, or all. */
@Component({
  selector: 'app-shipments-filter',
  imports: [DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'shipping_status' | translate">
      @for (entry of shipmentsFilterList(); track entry.shipmentsCategory) {
        <button
          appRow
          [heading]="names.nameOf(entry)"
          [value]="entry.shipmentsCount.toString()"
          [chosen]="entry.shipmentSelected"
          (click)="filterSelect(entry)"
        ></button>
      }
    </app-drawer-frame>
  `,
})
export class ShipmentsFilterPage {
  private readonly overlays = inject(Overlays);
  protected readonly names = inject(CategoryNames);

  readonly shipmentsFilter = input.required<readonly ShipmentsCategory[]>();

  protected readonly shipmentsFilterList = computed<readonly ShipmentsCategory[]>(() => {
    const categories = this.shipmentsFilter();
    const all: ShipmentsCategory = {
      shipmentsCategory: 'common_all',
      shipmentsCategoryType: 's',
      shipmentsCount: categories.reduce((total, { shipmentsCount }) => total + shipmentsCount, 0),
      shipmentSelected: !categories.some(({ shipmentSelected }) => shipmentSelected),
    };
    return [all, ...categories];
  });

  protected filterSelect(entry: ShipmentsCategory): Promise<void> {
    return this.overlays.close('shipments-filter', { ...entry, shipmentSelected: true });
  }
}
