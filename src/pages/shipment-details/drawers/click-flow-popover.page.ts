import { Component, input } from '@angular/core';
import { FlowIntroComponent } from './flow-intro.component';
import { injectFlowStart } from './flow-start';

/** Introduces shipping online. */
@Component({
  selector: 'app-click-flow-popover',
  imports: [FlowIntroComponent],
  template: `
    <app-flow-intro
      path="click-flow-popover"
      icon="mobile"
      heading="clickflow_onGo"
      [text]="isPickupMandatory() ? 'clickflow_preparePickupMandatory' : 'clickflow_prepare'"
      (started)="announce('CLICKFLOW')"
    />
  `,
})
export class ClickFlowPopoverPage {
  protected readonly announce = injectFlowStart();

  readonly isPickupMandatory = input(false);
}
