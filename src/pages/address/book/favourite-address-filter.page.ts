/*
 * Shows the lists of contacts with their counts and closes with the one that is picked. The counts
 * and the current choice come in from the opener, so nothing is read from the address book here.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { Favourites } from '@app/ui/navigation/screens/address.screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { FilterRowsComponent } from '@app/ui/parts/filter-rows.component';

const LISTS = [
  { name: 'from', label: 'addressflow_shipFrom' },
  { name: 'to', label: 'addressflow_shipTo' },
] as const;

/** Picks one of the lists of contacts. An empty one isn't offered. */
@Component({
  selector: 'app-favourite-address-filter',
  imports: [DrawerFrameComponent, FilterRowsComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'addrflow_filter' | translate">
      <app-filter-rows [groups]="groups()" [total]="data().all" (picked)="setAddrType($event)" />
    </app-drawer-frame>
  `,
})
export class FavouriteAddressFilterPage {
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);

  readonly data = input.required<Inputs<'favourite-address-filter'>['data']>();

  /**
   * With counts of 3 for all, 2 for from and 0 for to, only the row for from is left, and 3 goes
   * to the rows as the total.
   */
  protected readonly groups = computed(() =>
    LISTS.map(({ name, label }) => ({
      value: name,
      name: this.translate.instant(label),
      count: this.data()[name],
      isChosen: name === this.data().selectedList,
    })).filter(({ count }) => count > 0),
  );

  /**
   * An event without a list means all contacts. Closing with 'all' rather than with nothing
   * matters, because openFilter takes an empty answer as no choice and keeps the old list.
   */
  protected setAddrType(list: Favourites = 'all'): Promise<void> {
    return this.overlays.close('favourite-address-filter', list);
  }
}
