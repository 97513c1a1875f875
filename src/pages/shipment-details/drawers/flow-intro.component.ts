import { Component, inject, input, output, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { IconName } from '@app/ui/parts/icons';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

/** Introduces a way of shipping. Closes its popover with true when the user wants to do without the introduction next time. */
@Component({
  selector: 'app-flow-intro',
  imports: [ButtonBarComponent, ButtonComponent, CheckRowComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame closable [icon]="icon()" [heading]="heading() | translate">
      <p>{{ text() | translate }}</p>
      <app-check-row [heading]="'walkflow_dontShow' | translate" [(checked)]="neverAgain" />
      <app-button-bar>
        <button appButton (click)="start()">{{ 'walkflow_startNow' | translate }}</button>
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
  private readonly overlays = inject(Overlays);
  private readonly starting = new Attempt();

  readonly path = input.required<'click-flow-popover' | 'walk-flow-popover'>();
  readonly icon = input.required<IconName>();
  /** Heading and text are label keys. */
  readonly heading = input.required<string>();
  readonly text = input.required<string>();
  readonly started = output();

  protected readonly neverAgain = signal(false);

  protected start(): Promise<void> {
    return this.starting.run(() => {
      this.started.emit();
      return this.overlays.close(this.path(), this.neverAgain());
    });
  }
}
