import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { Favourites } from '@app/ui/navigation/screens/address.screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

const LISTS = [
  { name: 'all', label: 'common_all' },
  { name: 'from', label: 'addressflow_shipFrom' },
  { name: 'to', label: 'addressflow_shipTo' },
] as const;

/** Picks one of the lists of contacts. An empty one isn't offered. */
@Component({
  selector: 'app-favourite-address-filter',
  imports: [DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'addrflow_filter' | translate">
      @for (list of lists(); track list.name) {
        <button
          appRow
          heading="{{ list.label | translate }} ({{ data()[list.name] }})"
          [chosen]="list.name === data().selectedList"
          (click)="setAddrType(list.name)"
        ></button>
      }
    </app-drawer-frame>
  `,
})
export class FavouriteAddressFilterPage {
  private readonly overlays = inject(Overlays);

  readonly data = input.required<Inputs<'favourite-address-filter'>['data']>();

  protected readonly lists = computed(() => LISTS.filter(({ name }) => this.data()[name] > 0));

  protected setAddrType(list: Favourites): Promise<void> {
    return this.overlays.close('favourite-address-filter', list);
  }
}
