import { Component, computed, input } from '@angular/core';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { ContactLinesComponent } from '@app/shared/places/contact-lines.component';

/** The lines of a pickup's address below the name. The courier gets one phone number. */
@Component({
  selector: 'app-pickup-address',
  imports: [ContactLinesComponent],
  template: `<app-contact-lines [party]="contact()" />`,
  styles: `
    :host {
      display: block;
    }
  `,
})
export class PickupAddressComponent {
  readonly pickup = input.required<SchedulePickup>();

  protected readonly contact = computed(() => {
    const pickup = this.pickup();
    return { ...pickup, mobileNo: pickup.phoneNo || pickup.mobilePhoneNo, phoneNoOther: '' };
  });
}
