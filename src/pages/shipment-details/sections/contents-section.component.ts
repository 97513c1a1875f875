import { Component, computed, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { SuggestingFieldComponent } from '@app/shared/places/suggesting-field.component';
import { Suggestions } from '@app/shared/places/suggestions';
import { Overlays } from '@app/ui/navigation/overlays';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { ShipmentContents } from '../form/shipment-contents';
import { ShipmentForm } from '../form/shipment-form';
import { ShipmentLane } from '../form/shipment-lane';
import { ShipmentPayment } from '../form/shipment-payment';
import { ViewLinkComponent } from './view-link.component';

const QUESTIONS = { purpose: 'walkflow_purpose_reason', description: 'clickflow_documentDesc', summary: 'clickflow_content' } as const;
const SHORTEST_SEARCH = 3;
const SEARCH_PAUSE = 750;

/** What is inside, the sender's own reference, and the way to what must not be sent. */
@Component({
  selector: 'app-contents-section',
  imports: [ChooserComponent, FieldComponent, FormField, InputComponent, SuggestingFieldComponent, TranslatePipe, ViewLinkComponent],
  templateUrl: './contents-section.component.html',
  host: { class: 'stack' },
})
export class ContentsSectionComponent {
  private readonly lane = inject(ShipmentLane);
  private readonly overlays = inject(Overlays);
  private readonly payment = inject(ShipmentPayment);
  private readonly search = new Suggestions<string>();

  protected readonly contents = inject(ShipmentContents);
  protected readonly fields = inject(ShipmentForm).fields;

  protected readonly question = computed(() => QUESTIONS[this.contents.asksFor()]);
  protected readonly filteredItemDesc = computed(() =>
    (this.search.found()?.list ?? []).map((text) => ({ text, value: text, icon: 'document' as const })),
  );

  protected lookUpItemDescription(typed: string): void {
    const text = typed.trim().toUpperCase();
    if (text.length < SHORTEST_SEARCH) return this.search.clear();
    this.search.ask(text, SEARCH_PAUSE, async () => {
      const descriptions = this.contents.itemDescription().map(({ commodityDescriptions }) => commodityDescriptions);
      return descriptions.filter((description) => description?.toUpperCase().includes(text));
    });
  }

  protected selectItemDescriptionSuggestion(description: string): void {
    this.search.clear();
    this.fields.selectedItem().value.set(description);
  }

  protected async openItemsDrawer(): Promise<void> {
    const field = this.fields.selectedItem();
    const [shipFromCountryCd = '', shipToCountryCd = ''] = [this.lane.originCountryCd(), this.lane.destinationCountryCd()];
    const data = { item: field.value(), itemDescList: this.contents.itemDescription(), shipFromCountryCd, shipToCountryCd };
    const item = await this.overlays.drawer('item-description-drawer', { data });
    if (item) field.value.set(item);
    field.markAsTouched();
  }

  protected async openPurposesDrawer(): Promise<void> {
    const field = this.fields.selectedPurpose();
    const purpose = await this.overlays.drawer('shipment-purpose', {
      purpose: field.value()?.label ?? '',
      countryCode: this.lane.originCountryCd() ?? '',
      purposeList: this.contents.purposes(),
    });
    if (purpose) field.value.set(purpose);
    field.markAsTouched();
  }

  protected openProhibitedItemsDrawer(): Promise<void> {
    const data = {
      originCountryCd: this.lane.originCountryCd() ?? '',
      destinationCountryCd: this.lane.destinationCountryCd() ?? '',
      destinationCountryName: this.lane.to()?.ctryNm ?? '',
      otherAccountPayment: this.payment.otherAccountPayment(),
    };
    return this.overlays.drawer('shipment-prohibited-drawer', { data });
  }
}
