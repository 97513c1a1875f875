import { inject, Injectable } from '@angular/core';
import { AddressComponent, MapData } from '@app/core/records/map-address';
import { getCountryCodeForTvexFromMap } from '@app/core/utils/country-code-util';
import { CacheService } from '@app/services/country/cache.service';
import { MapPath, MapsUtil } from '@app/shared/places/maps-util';
import { PlaceField } from '@app/shared/places/place';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { LookUps } from '@app/ui/forms/look-ups';
import { Overlays } from '@app/ui/navigation/overlays';
import { AddressAnalytics } from './address-analytics';
import { AddressForm } from './address-form';
import { AddressPrefill } from './address-prefill';
import { emptyLocation } from './address-values';
import { CountryRules } from './country-rules';
import { LINES } from './field-rules';

/** Has an address picked on the country's map, and fills it in. */
@Injectable()
export class MapPrefill {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(AddressAnalytics);
  private readonly cache = inject(CacheService);
  private readonly countries = inject(CountryRules);
  private readonly form = inject(AddressForm);
  private readonly maps = inject(MapsUtil);
  private readonly overlays = inject(Overlays);
  private readonly prefill = inject(AddressPrefill);

  readonly locationPage = inject(LookUps).add({
    params: () => this.form.ctryCd() || undefined,
    loader: ({ params }) => this.maps.getMapToDisplay(params),
  });

  async getCountryDetailsFromMap(map: MapPath): Promise<void> {
    const { name, mexico, hasFixedCountry } = this.form.flow();
    const staysAtHome = mexico ? mexico === 'domestic' && name === 'to' : hasFixedCountry;
    await this.overlays.page(map, {
      callback: (address) => this.take(address),
      mapData: this.mapData(),
      page: staysAtHome ? 'addLocation' : 'others',
      scUnsupportedCountries: this.countries.unsupportedCountries(),
    });
  }

  /** The map starts at as much of the address as isn't known to be wrong. */
  private mapData(): MapData {
    const { fields, model, place } = this.form;
    const sound = (field: typeof fields.name) => (field().hidden() || field().invalid() ? '' : field().value());
    const needed = (field: PlaceField) => (place.need(field) === 'mandatory' ? sound(fields.place[field]) : '');
    const [ctryNm, postCd, city, suburb] = [model().ctryNm, needed('postCode'), needed('city'), needed('suburb')];
    const decodeAddress = [ctryNm, postCd, city, suburb, ...LINES.map((line) => sound(fields[line]))].filter(Boolean).join(', ');
    return { lat: 0, lgtd: 0, location: '', decodeAddress, lastTappedFromPelmo: false, ctryNm, postCd, city, suburb };
  }

  private async take(address: AddressComponent): Promise<'reset' | 'stay' | void> {
    const countryCd = getCountryCodeForTvexFromMap(address.countryCode);
    if (!this.cache.getCountryByCode(countryCd)) {
      await this.alerts.showAlert('location_addressNotAvailable', 'location_addressNotAvailableDetails');
      return 'reset';
    }
    const admission = await this.countries.admit(countryCd);
    if (admission !== 'admitted') return admission;

    this.analytics.pickedOnMap();
    const { addressLine1, addressLine2, addressLine3 } = address;
    await this.alerts.while(async () => {
      await this.prefill.fill(countryCd, {
        ...this.prefill.valuesIn(countryCd),
        ...emptyLocation(),
        addressLine1,
        addressLine2,
        addressLine3,
      });
      await this.form.place.fillFromMap(address);
    });
    void this.form.verify();
  }
}
