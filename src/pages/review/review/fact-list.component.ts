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
        <dt class="muted">{{ fact[0] | translate }}{{ fact[2] ? ' (' + fact[2] + ')' : '' }}</dt>
        <dd [class.muted]="!fact[1]" [textContent]="fact[1] || ('common_notAvailableNA' | translate)"></dd>
      }
    </dl>
  `,
  styles: `
    dl {
      display: grid;
      grid-template-columns: repeat(2, minmax(0, 1fr));
      flex: 1;
      align-items: baseline;
      gap: 8px 12px;
      margin: 0;
      overflow-wrap: anywhere;
    }
    dd {
      margin: 0;
      text-align: end;
      white-space: pre-line;
    }
  `,
})
export class FactListComponent {
  readonly facts = input.required<readonly Fact[]>();
}
