/*
 * Holds the country and the place of the location drawer in one signal form, and turns them into
 * the address for the map and the result of the drawer. The country in force is kept apart from
 * the text in its field, and the place is shown and checked only while the two agree. PlaceEntry
 * works on the place part of the same form and tells which fields the country needs.
 */
import { computed, Injectable, signal } from '@angular/core';
import { form, hidden } from '@angular/forms/signals';
import { toIndicator } from '@app/core/records/indicator';
import { AddressComponent, MapData } from '@app/core/records/map-address';
import { countrySchema } from '@app/shared/places/country-field.component';
import { emptyPlace, Place, PlaceField } from '@app/shared/places/place';
import { PlaceEntry, placeSchema } from '@app/shared/places/place-entry';
import { IN_QUOTE } from '@app/shared/places/place-uses';
import { ShippingCountryDrawerResult } from '@app/ui/navigation/screens/places.screens';

export interface ChosenCountry {
  code: string;
  name: string;
}

/** The values and rules of the location drawer. */
@Injectable()
export class LocationForm {
  private readonly inForce = signal<ChosenCountry | undefined>(undefined);

  /** Stays, with its place, while another name is typed over it: the change may be called off. */
  readonly country = this.inForce.asReadonly();
  readonly model = signal({ fromLoc: '', place: emptyPlace() });
  /**
   * Compares the trimmed text exactly. "German" typed over Germany hides the place without
   * emptying it, and the full name shows it again. Without a country it is false, as the text is
   * never undefined.
   */
  readonly isChosen = computed(() => this.model().fromLoc.trim() === this.country()?.name);

  readonly fields = form(this.model, ({ fromLoc, place }) => {
    countrySchema(fromLoc, this.isChosen);
    hidden(place, { when: () => !this.isChosen() });
    // Passed as a function because the place entry is built from this form and doesn't exist yet
    // while the schema runs.
    placeSchema(place, () => this.place);
  });
  readonly place: PlaceEntry = new PlaceEntry(this.fields.place, IN_QUOTE);

  /** Ends when the country's rules are known. */
  setCountry(country: ChosenCountry, place?: Place): Promise<void> {
    // Must come first, since restoreCountry takes the name from here.
    this.inForce.set(country);
    this.restoreCountry();
    this.place.fill(place);
    return this.place.setCountry(country.code);
  }

  restoreCountry(): void {
    this.fields.fromLoc().reset(this.country()?.name ?? '');
  }

  async setMapAddress(country: ChosenCountry, address: AddressComponent): Promise<void> {
    // The address can be filled in only after the rules of its country are known.
    await this.setCountry(country);
    await this.place.fillFromMap(address);
  }

  mapData(): MapData {
    const { fromLoc: ctryNm, place } = this.model();
    // The model may keep a value whose field the country hides, such as the suburb Mitte for
    // Germany; the map doesn't get it.
    const shown = (field: PlaceField) => (this.place.need(field) === 'hidden' ? '' : place[field]);
    const [postCd, city, suburb] = [shown('postCode'), place.city, shown('suburb')];
    const decodeAddress = [ctryNm, postCd, city, suburb].filter(Boolean).join(', ');
    return { lat: 0, lgtd: 0, location: '', decodeAddress, lastTappedFromPelmo: false, ctryNm, postCd, city, suburb };
  }

  /**
   * The name comes from the field and the code from the country in force, so they belong together
   * only while isChosen holds.
   */
  result(): ShippingCountryDrawerResult {
    const { fromLoc, place } = this.model();
    return {
      fromCountry: fromLoc,
      fromCountryCd: this.country()?.code ?? '',
      frompostCode: place.postCode,
      fromCity: place.city,
      fromSuburb: place.suburb,
      fromState: place.state,
      fromStateCd: place.stateCd,
      fromProvince: place.province,
      fromProvinceCd: place.provinceCd,
      isState: toIndicator(this.place.need('state') !== 'hidden'),
    };
  }
}
