import { Component } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

/** What goes on which line of a Mexican address. */
@Component({
  selector: 'app-address-info-drawer',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'addrInfo_addrLineTitle' | translate">
      <p>{{ 'addrInfo_addrLineDesc' | translate }}</p>
      <p>
        <b>{{ 'locationadd_addressLine1' | translate }}</b> – {{ 'common_streetName' | translate }}
      </p>
      <p>
        <b>{{ 'locationadd_addressLine2' | translate }}</b> – {{ 'common_strNameInternalNum' | translate }}
      </p>
      <p>
        <b>{{ 'locationadd_addressLine3' | translate }}</b> – {{ 'common_districtName' | translate }}
      </p>
    </app-info-drawer>
  `,
})
export class AddressInfoDrawerPage {}
