import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** What favourites are good for. */
@Component({
  selector: 'app-address-settings-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'addrflow_addressSettings' | translate">
      <p>{{ 'addrflow_addressSettingsInfo' | translate }}</p>
    </app-info-drawer>
  `,
})
export class AddressSettingsDrawerPage {}
