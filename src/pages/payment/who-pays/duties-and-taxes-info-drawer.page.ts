/*
 * Shows a fixed list of trade terms with their explanations in a drawer that only informs: it
 * takes no input and returns no choice.
 */
import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { ExplainedComponent } from '@app/ui/parts/explained.component';

/** Explains the usual terms of trade, from those that leave most to the receiver to those that leave least. */
@Component({
  selector: 'app-duties-and-taxes-info-drawer',
  imports: [DrawerFrameComponent, ExplainedComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'clickflow_customTerms' | translate">
      <div class="prose" tabindex="0">
        @for (terms of rules; track terms) {
          <app-explained [term]="terms[0] | translate" [text]="terms[1] | translate" />
        }
      </div>
    </app-drawer-frame>
  `,
})
export class DutiesAndTaxesInfoDrawerPage {
  /**
   * Each pair holds the translation key of the name, then that of its explanation. The template
   * reads them by position and doesn't sort, so the order here is the order on screen and has to
   * keep running from the least to the most that the sender takes on.
   */
  protected readonly rules = [
    ['clickflow_exw', 'clickflow_exw_desc'],
    ['clickflow_fca', 'clickflow_fca_desc'],
    ['clickflow_cpt', 'clickflow_fca_nomination'],
    ['clickflow_carriage', 'clickflow_carriage_desc'],
    ['clickflow_dpu', 'clickflow_dpu_desc'],
    ['clickflow_dap', 'clickflow_dap_desc'],
    ['clickflow_ddp', 'clickflow_ddp_desc'],
  ];
}
