import { Component, input } from '@angular/core';
import { IconComponent } from '@app/ui/parts/icon.component';
import { IconName } from '@app/ui/parts/icons';

/** A small remark beside a price. */
@Component({
  selector: 'app-rate-note',
  imports: [IconComponent],
  template: `<app-icon [name]="icon()" [size]="18" />
    <div class="grow"><ng-content /></div>`,
  host: { class: 'muted' },
  styles: `
    :host {
      display: flex;
      gap: 10px;
    }
    app-icon {
      margin-block-start: 1px;
    }
  `,
})
export class RateNoteComponent {
  readonly icon = input<IconName>('info');
}
