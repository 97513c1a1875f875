/*
 * Shows the service point states as rows in a drawer and closes it with one of them. The list from
 * the required input becomes the rows; a picked row goes to filterSelect, and leaving the drawer
 * reaches the same method through goBack. Both ways end in one close call, so the opener gets a
 * filter in either case.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ServicePointFilter } from '@app/core/records/service-point';
import { transformTitleCase } from '@app/core/utils/string-util';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { FilterRowsComponent } from '@app/ui/parts/filter-rows.component';
import { ALL_STATES } from './all-states';

/**
 * Stands in when no row is given: with nothing ticked, goBack passes undefined and the default
 * parameter of filterSelect takes this.
 */
const ALL: ServicePointFilter = { svpCategory: ALL_STATES, svpCount: 0, svpCategorySelected: true };

/** Restricts the list of service points to one state, or goes back to all. */
@Component({
  selector: 'app-service-point-filter',
  imports: [DrawerFrameComponent, FilterRowsComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'addrflow_filter' | translate" (leave)="goBack()">
      <app-filter-rows [groups]="groups()" (picked)="filterSelect($event)" />
    </app-drawer-frame>
  `,
})
export class ServicePointFilterPage {
  private readonly overlays = inject(Overlays);

  readonly servicePointFilter = input.required<Inputs<'service-point-filter'>['servicePointFilter']>();

  /**
   * The whole record travels along as value, so a choice goes back with its untransformed
   * category.
   */
  protected readonly groups = computed(() =>
    this.servicePointFilter().servicePointFilterList.map((value) => ({
      value,
      name: transformTitleCase(value.svpCategory),
      count: value.svpCount,
      isChosen: value.svpCategorySelected,
    })),
  );

  /**
   * The spread makes a copy, so setting the selected mark leaves the record in the input list as
   * it was.
   */
  protected filterSelect(state: ServicePointFilter = ALL): Promise<void> {
    return this.overlays.close('service-point-filter', { ...state, svpCategorySelected: true });
  }

  /** Hands back the row that is ticked. */
  protected goBack(): Promise<void> {
    return this.filterSelect(this.groups().find(({ isChosen }) => isChosen)?.value);
  }
}
