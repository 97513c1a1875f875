import { Component, computed, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { RowComponent } from './row.component';

export interface FilterGroup<T> {
  value: T;
  name: string;
  count: number;
  isChosen: boolean;
}

/** The rows of a drawer that narrows a list: "All", then each group with its count. "All" is ticked when no group is. */
@Component({
  selector: 'app-filter-rows',
  imports: [RowComponent, TranslatePipe],
  template: `
    @for (row of rows(); track $index) {
      <button
        appRow
        [heading]="row.name ?? ('common_all' | translate)"
        [value]="row.count.toString()"
        [chosen]="row.isChosen"
        (click)="picked.emit(row.value)"
      ></button>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class FilterRowsComponent<T> {
  readonly groups = input.required<readonly FilterGroup<T>[]>();
  /** The count of "All", where that isn't the sum of the groups. */
  readonly total = input<number>();
  /** The value of the group that was tapped; nothing for "All". */
  readonly picked = output<T | undefined>();

  protected readonly rows = computed(() => {
    const groups = this.groups();
    const count = this.total() ?? groups.reduce((sum, group) => sum + group.count, 0);
    return [{ value: undefined, name: undefined, count, isChosen: !groups.some(({ isChosen }) => isChosen) }, ...groups];
  });
}
