import { Component, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { IconName } from '@app/ui/parts/icons';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

/** Introduces a way of shipping, and lets the user do without the introduction next time. */
@Component({
  selector: 'app-flow-intro',
  imports: [ButtonBarComponent, ButtonComponent, CheckRowComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame closable [icon]="icon()" [heading]="heading()">
      <p>{{ text() }}</p>
      <app-check-row [heading]="'walkflow_dontShow' | translate" [(checked)]="neverAgain" />
      <app-button-bar>
        <button appButton (click)="started.emit(neverAgain())">{{ 'walkflow_startNow' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class FlowIntroComponent {
  readonly icon = input.required<IconName>();
  readonly heading = input.required<string>();
  readonly text = input.required<string>();
  /** With true, the user doesn't want to see this again. */
  readonly started = output<boolean>();

  protected readonly neverAgain = signal(false);
}
