import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Overlays } from '@app/ui/navigation/overlays';
import { FlowIntroComponent } from './flow-intro.component';
import { injectFlowStart } from './flow-start';

/** Introduces shipping online. */
@Component({
  selector: 'app-click-flow-popover',
  imports: [FlowIntroComponent, TranslatePipe],
  template: `
    <app-flow-intro
      icon="mobile"
      [heading]="'clickflow_onGo' | translate"
      [text]="(isPickupMandatory() ? 'clickflow_preparePickupMandatory' : 'clickflow_prepare') | translate"
      (started)="start($event)"
    />
  `,
})
export class ClickFlowPopoverPage {
  private readonly overlays = inject(Overlays);
  private readonly announce = injectFlowStart();
  private readonly starting = new Attempt();

  readonly isPickupMandatory = input(false);

  protected start(neverAgain: boolean): Promise<void> {
    return this.starting.run(() => {
      this.announce('CLICKFLOW');
      return this.overlays.close('click-flow-popover', neverAgain);
    });
  }
}
