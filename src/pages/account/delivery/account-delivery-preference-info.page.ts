import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Tells what delivery preferences are. */
@Component({
  selector: 'app-account-delivery-preference-info',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'account_deliveryPreference' | translate">
      <p>{{ 'accountInfo_deliveryPreferenceSet' | translate }}</p>
      <p>{{ 'accountInfo_deliveryPreferenceIntention' | translate }}</p>
      <p>{{ 'accountInfo_deliveryPreferenceOptional' | translate }}</p>
    </app-info-drawer>
  `,
})
export class AccountDeliveryPreferenceInfoPage {}
