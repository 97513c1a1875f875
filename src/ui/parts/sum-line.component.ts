import { booleanAttribute, Component, input } from '@angular/core';

/** A line of a sum: what is charged, and how much. The `total` stands large below a rule. */
@Component({
  selector: 'app-sum-line',
  template: `
    <span class="grow" [class.muted]="!total()">{{ label() }}<ng-content /></span>
    <span class="num" [class.price]="total()">{{ amount() }}</span>
  `,
  host: { '[class.total]': 'total()' },
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: end;
      column-gap: 12px;
      padding-block: 3px;
    }
    :host(.total) {
      margin-block-start: 8px;
      padding-block-start: 12px;
      border-block-start: 1px solid var(--line);
      font-weight: 700;
    }
    .grow {
      flex-basis: 5rem;
    }
  `,
})
export class SumLineComponent {
  readonly label = input.required<string>();
  readonly amount = input.required<string>();
  readonly total = input(false, { transform: booleanAttribute });
}
