import { Component, computed, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { linkAt } from '@app/shared/links/link-at';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { carriageTermsAddress } from '@app/shared/rates/rates-disclaimer.component';
import { Overlays } from '@app/ui/navigation/overlays';
import { CostSummary } from './cost-summary';

/** In a label, "#1" stands for the address of the terms. */
const TERMS_LINK = /<a\b[^>]*#1[^>]*>(.*?)<\/a>/s;

/** What the sender agrees to, with links to the terms of carriage and to the items that must not be sent. */
@Component({
  selector: 'app-carriage-terms',
  template: `
    <span [innerHTML]="shipmentTermsText()"></span>
    @if (summary.isShipmentOnline()) {
      &ngsp;<span class="tnc-shipmentcreation-prohibited" [innerHTML]="shipmentTermsProhibitedItemsText"></span>
    }
  `,
  host: { '(click)': 'openLinks($event)' },
})
export class CarriageTermsComponent {
  private readonly globals = inject(Globals);
  private readonly links = inject(OutsideLinks);
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);

  protected readonly summary = inject(CostSummary);
  protected readonly shipmentTermsProhibitedItemsText = this.translate.instant('clickflow_tncNoProhibited2');

  protected readonly shipmentTermsText = computed(() => {
    const online = this.summary.isPaidOnline() ? 'clickflow_tncNoProhibited1NoAcc' : 'clickflow_tncNoProhibited1';
    const text = this.translate.instant(this.summary.isShipmentOnline() ? online : 'walkflow_terms');
    const address = carriageTermsAddress(this.globals)?.replace(/["'&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);
    return address ? text.replace('#1', () => address) : text.replace(TERMS_LINK, '$1');
  });

  protected openLinks(tap: Event): void {
    const tapped = tap.target as Element;
    const isProhibitedItems = !!tapped.closest('.tnc-shipmentcreation-prohibited');
    const link = linkAt(tapped);
    // Following a link would lead the app away from the shipment.
    if (isProhibitedItems || link || tapped.closest('a')) tap.preventDefault();
    if (isProhibitedItems) void this.openProhibitedItemsDrawer();
    else if (link) void this.links.open(link);
  }

  private async openProhibitedItemsDrawer(): Promise<void> {
    const { fromLocObj, toLocObj, otherAccountPayment = false } = this.summary.rates();
    const lane = { originCountryCd: fromLocObj.ctryCd, destinationCountryCd: toLocObj.ctryCd, destinationCountryName: toLocObj.ctryNm };
    await this.overlays.drawer('shipment-prohibited-drawer', { data: { ...lane, otherAccountPayment } });
  }
}
