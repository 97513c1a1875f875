/*
 * Explains business addresses in one text that depends on the page it is opened for: `type` is
 * looked up in `TEXTS`, and the template translates the key that comes out.
 */
import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import * as Pages from '@app/core/constants/address-pages';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

const TEXTS: Partial<Record<string, string>> = {
  [Pages.ADDRBOOK_SHIPMENTCREATESHIPFROM_PAGE]: 'walkflow_businessinfo_from',
  [Pages.ADDRBOOK_SHIPMENTCREATESHIPTO_PAGE]: 'walkflow_businessinfo_to',
  [Pages.ADDRBOOK_OTHER_PAGE]: 'walkflow_businessinfo_other',
};

/** When an address counts as that of a business. */
@Component({
  selector: 'app-business-contact',
  imports: [InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="'walkflow_business' | translate">
      <p>{{ content() | translate }}</p>
    </app-info-drawer>
  `,
})
export class BusinessContactPage {
  readonly type = input('');

  /**
   * A page that `TEXTS` doesn't list, or no type at all, falls back to the general text.
   */
  protected readonly content = computed(() => TEXTS[this.type()] ?? 'walkflow_business_info');
}
