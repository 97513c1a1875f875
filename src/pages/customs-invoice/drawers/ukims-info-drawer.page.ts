import { Component, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Explains the number of the UK Internal Market Scheme. */
@Component({
  selector: 'app-UKIMS-number-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'clickflow_UKIMS_header' | translate">
      <div class="prose" [innerHTML]="UKIMSInfoDesc()"></div>
    </app-info-drawer>
  `,
})
export class UKIMSInfoDrawerPage {
  readonly UKIMSInfoDesc = input('');
}
