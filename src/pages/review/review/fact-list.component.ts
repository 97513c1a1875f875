import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Fact } from './facts';

/** Short facts, each with its label beside it. */
@Component({
  selector: 'app-fact-list',
  imports: [TranslatePipe],
  template: `
    <dl>
      @for (fact of facts(); track fact[0]) {
        <div>
          <dt class="muted">{{ fact[0] | translate }}{{ fact[2] ? ' (' + fact[2] + ')' : '' }}</dt>
          <dd [class.muted]="!fact[1]" [textContent]="fact[1] || ('common_notAvailableNA' | translate)"></dd>
        </div>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      flex: 1;
      gap: 8px;
      margin: 0;
      overflow-wrap: anywhere;
    }
    /* a long value goes below its label */
    div {
      display: flex;
      flex-wrap: wrap;
      align-items: baseline;
      justify-content: space-between;
      column-gap: 12px;
    }
    dd {
      margin: 0;
      white-space: pre-line;
    }
  `,
})
export class FactListComponent {
  readonly facts = input.required<readonly Fact[]>();
}
