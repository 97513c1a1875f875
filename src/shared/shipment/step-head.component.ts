import { Component, input } from '@angular/core';
import { StepIndicatorComponent } from '@app/ui/parts/step-indicator.component';
import { GuidedHintComponent } from './guided-hint.component';

/** The top of a shipment's step: which of the three it belongs to, and a hint where the country wants hints. */
@Component({
  selector: 'app-step-head',
  imports: [GuidedHintComponent, StepIndicatorComponent],
  template: `
    <app-step-indicator [step]="step()" />
    <app-guided-hint [hint]="hint()" />
  `,
  host: { class: 'stack' },
})
export class StepHeadComponent {
  readonly step = input.required<number>();
  /** A label key. */
  readonly hint = input('');
}
