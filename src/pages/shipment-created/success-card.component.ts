import { Component, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Scheduler } from '@app/core/scheduler';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconComponent } from '@app/ui/parts/icon.component';

const SHOWN_FOR = 6000;

/** Confirms a new shipment for a few seconds. It floats, so that nothing moves under the thumb when it goes. */
@Component({
  selector: 'app-success-card',
  imports: [IconButtonComponent, IconComponent, TranslatePipe],
  template: `
    <app-icon name="done" />
    <p class="grow strong" role="status">{{ 'clickflow_shipmentCreatedSuccess' | translate }}</p>
    <button appIconButton icon="close" [label]="'ui_close' | translate" (click)="done.emit()"></button>
  `,
  host: { class: 'row' },
  styles: `
    :host {
      position: absolute;
      z-index: 1;
      inset-block-start: calc(var(--ion-safe-area-top, 0px) + 8px);
      inset-inline: var(--gutter);
      padding-inline: 16px 4px;
      border-radius: var(--r-card);
      background: var(--good-tint);
      color: var(--good);
    }
  `,
})
export class SuccessCardComponent {
  readonly done = output();

  constructor() {
    new Scheduler().after(SHOWN_FOR, () => this.done.emit());
  }
}
