import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { StepIndicatorComponent } from '@app/ui/parts/step-indicator.component';

/** The top of a shipment's step: which of the three it belongs to, and a hint where the country wants hints. */
@Component({
  selector: 'app-step-head',
  imports: [NoticeComponent, StepIndicatorComponent, TranslatePipe],
  template: `
    <app-step-indicator [step]="step()" />
    @if (hint() && globals.generalSettings().scDisplayGuidedFlow === 'Y') {
      <app-notice>{{ hint() | translate }}</app-notice>
    }
  `,
  host: { class: 'stack' },
})
export class StepHeadComponent {
  protected readonly globals = inject(Globals);

  readonly step = input.required<number>();
  /** A label key. */
  readonly hint = input('');
}
