import { Component } from '@angular/core';
import { FlowIntroComponent } from './flow-intro.component';

/** Introduces shipping at a service point's counter. */
@Component({
  selector: 'app-walk-flow-popover',
  imports: [FlowIntroComponent],
  template: `<app-flow-intro path="walk-flow-popover" icon="store" heading="walkflow_newShipment" text="walkflow_prepareDoc" />`,
})
export class WalkFlowPopoverPage {}
