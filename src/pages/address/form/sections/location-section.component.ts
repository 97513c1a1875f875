import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { placeLine } from '@app/core/utils/address-lines';
import { CountryFieldComponent } from '@app/shared/places/country-field.component';
import { PlaceFieldsComponent } from '@app/shared/places/place-fields.component';
import { SuggestingFieldComponent } from '@app/shared/places/suggesting-field.component';
import { FieldComponent, FormField, InputComponent } from '@app/ui/forms/form-parts';
import { Overlays } from '@app/ui/navigation/overlays';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { SwitchRowComponent } from '@app/ui/parts/switch-row.component';
import { AddressForm } from '../address-form';
import { AddressPrefill } from '../address-prefill';
import { LINES } from '../field-rules';
import { LineSuggestions } from '../line-suggestions';
import { MapPrefill } from '../map-prefill';

const LABELS = {
  addressLine1: 'locationadd_addressLine1',
  addressLine2: 'locationadd_addressLine2',
  addressLine3: 'locationadd_addressLine3',
};

/** Where the address is: a country with its lines and its place, or a service point. */
@Component({
  selector: 'app-location-section',
  imports: [
    CheckRowComponent,
    ChooserComponent,
    CountryFieldComponent,
    FieldComponent,
    FormField,
    IconButtonComponent,
    InputComponent,
    NgTemplateOutlet,
    PlaceFieldsComponent,
    SuggestingFieldComponent,
    SwitchRowComponent,
    TranslatePipe,
  ],
  providers: [LineSuggestions, MapPrefill],
  templateUrl: './location-section.component.html',
  styleUrl: './section.scss',
})
export class LocationSectionComponent {
  private readonly overlays = inject(Overlays);

  protected readonly form = inject(AddressForm);
  protected readonly map = inject(MapPrefill);
  protected readonly prefill = inject(AddressPrefill);
  protected readonly suggestions = inject(LineSuggestions);

  protected readonly lines = computed(() =>
    LINES.map((name) => ({ ...this.form.rules()[name], name, label: LABELS[name] })).filter(({ need }) => need !== 'hidden'),
  );
  protected readonly servicePointPlace = computed(() => {
    const point = this.form.model().selectedSVP;
    return point ? placeLine({ ...point, ctryDivNm: point.state, ctryCd: point.countryCd }) : '';
  });

  protected async selectServicePoint(): Promise<void> {
    const point = await this.overlays.drawer('select-service-point-drawer');
    if (point) this.form.fields.selectedSVP().value.set(point);
    this.form.fields.selectedSVP().markAsTouched();
  }

  protected async presentAddressLineInfo(): Promise<void> {
    await this.overlays.drawer('address-info-drawer');
  }
}
