import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { FlowIntroComponent } from './flow-intro.component';

/** Introduces shipping at a service point's counter. */
@Component({
  selector: 'app-walk-flow-popover',
  imports: [FlowIntroComponent, TranslatePipe],
  template: `
    <app-flow-intro
      icon="store"
      [heading]="'walkflow_newShipment' | translate"
      [text]="'walkflow_prepareDoc' | translate"
      (started)="start($event)"
    />
  `,
})
export class WalkFlowPopoverPage {
  private readonly overlays = inject(Overlays);

  protected start(neverAgain: boolean): Promise<void> {
    return this.overlays.close('walk-flow-popover', neverAgain);
  }
}
