import { Component, computed, inject, input, output } from '@angular/core';
import { FieldTree } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Country, countryNameOf } from '@app/core/records/country';
import { ItemUnit } from '@app/core/records/shipment-invoice';
import { CountryFieldComponent } from '@app/shared/places/country-field.component';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { NumberInputComponent } from '@app/ui/forms/number-input.component';
import { Overlays } from '@app/ui/navigation/overlays';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { hasOrigin, ItemLine, ItemTerms } from './item-line';

/** The fields of one line of the invoice. */
@Component({
  selector: 'app-item-fields',
  imports: [ChooserComponent, CountryFieldComponent, FORM_PARTS, IconButtonComponent, NumberInputComponent, TranslatePipe],
  templateUrl: './item-fields.component.html',
  host: { class: 'stack' },
})
export class ItemFieldsComponent {
  private readonly overlays = inject(Overlays);

  readonly line = input.required<FieldTree<ItemLine>>();
  readonly terms = input.required<ItemTerms>();
  readonly units = input.required<ItemUnit[]>();
  /** The country from whose list the commodity code is picked; without one it is typed. */
  readonly codesOf = input<string>();
  readonly explainCode = output();

  protected readonly hasOrigin = computed(() => hasOrigin(this.line()().value()));

  protected async openCommodityCodeDrawer(countryCd: string): Promise<void> {
    const { value } = this.line().commCode();
    const code = await this.overlays.drawer('shipment-creation-commodity-code-drawer', { countryCd, commodityCode: value() });
    if (code) value.set(code);
  }

  protected async presentShipmentItemUnitsDrawer(): Promise<void> {
    const field = this.line().unit();
    const inputs = { unitsArr: this.units(), unitValue: field.value()?.unitName ?? '' };
    const unit = await this.overlays.drawer('shipment-creation-ship-item-unit-drawer', inputs);
    if (unit) field.value.set(unit);
    field.markAsTouched();
  }

  protected countryTapped(country: Country): void {
    const { value } = this.line().origin();
    value.set({ name: countryNameOf(country), code: country.CtryCd });
  }
}
