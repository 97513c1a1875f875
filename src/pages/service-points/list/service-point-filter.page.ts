import { TitleCasePipe } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ServicePointFilter } from '@app/core/records/service-point';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { ALL_STATES } from './all-states';

/** Restricts the list of service points to one state, or goes back to all. */
@Component({
  selector: 'app-service-point-filter',
  imports: [DrawerFrameComponent, RowComponent, TitleCasePipe, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'addrflow_filter' | translate" (leave)="goBack()">
      @for (row of svpFilterList(); track row.svpCategory) {
        <button
          appRow
          heading="{{ row.svpCategory === allStates ? (allStates | translate) : (row.svpCategory | titlecase) }} ({{ row.svpCount }})"
          [chosen]="row.svpCategorySelected"
          (click)="filterSelect(row)"
        ></button>
      }
    </app-drawer-frame>
  `,
})
export class ServicePointFilterPage {
  private readonly overlays = inject(Overlays);

  readonly servicePointFilter = input.required<Inputs<'service-point-filter'>['servicePointFilter']>();

  protected readonly allStates = ALL_STATES;
  protected readonly svpFilterList = computed(() => {
    const states = this.servicePointFilter().servicePointFilterList;
    const all: ServicePointFilter = {
      svpCategory: ALL_STATES,
      svpCount: states.reduce((sum, { svpCount }) => sum + svpCount, 0),
      svpCategorySelected: !states.some(({ svpCategorySelected }) => svpCategorySelected),
    };
    return [all, ...states];
  });

  protected filterSelect(row: ServicePointFilter): Promise<void> {
    return this.overlays.close('service-point-filter', { ...row, svpCategorySelected: true });
  }

  /** Hands back the row that is ticked. */
  protected goBack(): Promise<void> {
    const ticked = this.svpFilterList().find(({ svpCategorySelected }) => svpCategorySelected);
    return this.overlays.close('service-point-filter', ticked);
  }
}
