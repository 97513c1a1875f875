import { Component, computed, inject, input } from '@angular/core';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { CacheService } from '@app/services/country/cache.service';
import { addressLines } from '@app/shared/places/address-lines';

/** The lines of a pickup's address below the name: street, place, e-mail address and phone number. */
@Component({
  selector: 'app-pickup-address',
  template: `
    @for (line of lines(); track $index) {
      <p>{{ line }}</p>
    }
    @if (pickup().phoneNo || pickup().mobilePhoneNo; as phoneNo) {
      <p class="num">{{ phoneNo }}</p>
    }
  `,
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }
  `,
  host: { class: 'muted' },
})
export class PickupAddressComponent {
  private readonly cache = inject(CacheService);

  readonly pickup = input.required<SchedulePickup>();
  /** The country writes the state before the postcode. */
  readonly showState = input(false);

  protected readonly lines = computed(() => {
    const pickup = this.pickup();
    return addressLines({ ...pickup, ctryNm: this.cache.getCountryNameByCode(pickup.ctryCd) }, this.showState());
  });
}
