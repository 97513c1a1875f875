/*
 * Turns the address found on the map into a form of plain text fields and hands the edits back.
 * manualAddressOf fills gaps with empty strings, so the form has a string for each label. The
 * component binds its fields to the two-way address model; save and leave carry no data, so the
 * parent reads the result from that model.
 */
import { Component, input, model, output } from '@angular/core';
import { disabled, form } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { AddressParts } from '@app/services/places/map-places.service';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';

/**
 * The order of the keys is the order of the fields on screen. The satisfies check refuses keys
 * that AddressParts lacks, yet keeps the exact key set for the ManualAddress type, so a field
 * added here must also be filled in manualAddressOf.
 */
const LABELS = {
  unitLevelNumber: 'newAddress_unitLevel',
  streetNumber: 'newAddress_streetNo',
  streetName: 'common_streetName',
  neighborhood: 'newAddress_neighborhood',
  city: 'newAddress_city',
  state: 'newAddress_state',
  postCode: 'newAddress_postal',
  country: 'register_country',
} satisfies AddressParts;

export type ManualAddress = Record<keyof typeof LABELS, string>;

/** The fields as the map's address fills them; unit and neighbourhood are always left to the user. */
export function manualAddressOf(parts: AddressParts = {}): ManualAddress {
  const { streetNumber, streetName, city, state, postCode, country } = parts;
  return {
    unitLevelNumber: '',
    streetNumber: streetNumber ?? '',
    streetName: streetName ?? '',
    neighborhood: '',
    city: city ?? '',
    state: state ?? '',
    postCode: postCode ?? '',
    country: country ?? '',
  };
}

/** The map's address in fields, for correcting it or typing one that the map doesn't know. */
@Component({
  selector: 'app-manual-address',
  imports: [ButtonBarComponent, ButtonComponent, FORM_PARTS, IonContent, TranslatePipe],
  template: `
    <ion-content>
      <form appForm (send)="save.emit()">
        @for (name of names; track name) {
          <app-field [label]="labels[name] | translate"><app-input [formField]="fields[name]" /></app-field>
        }
      </form>
    </ion-content>
    <app-button-bar>
      <button appButton [busy]="busy()" (click)="save.emit()">{{ 'common_save' | translate }}</button>
      <button appButton look="quiet" (click)="leave.emit()">{{ 'common_labelCancel' | translate }}</button>
    </app-button-bar>
  `,
  host: { style: 'display: contents' },
})
export class ManualAddressComponent {
  readonly address = model.required<ManualAddress>();
  readonly isCountryRestricted = input(false);
  readonly busy = input(false);
  /**
   * Emitted both by sending the form and by the save button, which stands outside the form element
   * and so needs its own click handler.
   */
  readonly save = output();
  readonly leave = output();

  protected readonly labels = LABELS;
  /**
   * Object.keys is typed as returning plain strings, hence the cast.
   */
  protected readonly names = Object.keys(LABELS) as (keyof ManualAddress)[];
  /**
   * Edits are written straight into the address model, also before saving. The condition is a
   * function, so the country field locks or unlocks when the input changes; while locked it still
   * shows the model's country.
   */
  protected readonly fields = form(this.address, ({ country }) => disabled(country, { when: () => this.isCountryRestricted() }));
}
