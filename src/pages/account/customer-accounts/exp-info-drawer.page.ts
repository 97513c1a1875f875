import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from '@app/ui/parts/icon.component';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Tells what a customer account brings. */
@Component({
  selector: 'app-exp-info-drawer',
  imports: [IconComponent, InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'expressAccount_express' | translate">
      <p>{{ 'expressAccount_captionCreate' | translate }}</p>
      <p class="row"><app-icon name="tag" />{{ 'expressAccount_captionPrefRates' | translate }}</p>
      <p class="row"><app-icon name="document" />{{ 'expressAccount_captionBilling' | translate }}</p>
      <p class="row"><app-icon name="star" />{{ 'expressAccount_captionExtended' | translate }}</p>
    </app-info-drawer>
  `,
})
export class ExpInfoDrawerPage {}
