import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** Tells what happens when a push notification doesn't arrive. */
@Component({
  selector: 'app-comm-preference-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'comm_pref_desc_PSH' | translate">
      <p>{{ 'comm_pref_pshwap_alert' | translate }}</p>
    </app-info-drawer>
  `,
})
export class CommPreferenceDrawerPage {}
