import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { SHIPMENT_TIME_24H } from '@app/core/constants/units';
import { Globals } from '@app/core/globals/globals';
import { RateOption } from '@app/core/records/rates';
import { getMonthDayFromDate, getParsedTime } from '@app/core/utils/date-display';
import { RateNoteComponent } from './rate-note.component';

/** Until when a product's pickup can be booked, and until when the courier comes. Nothing for a product without such times. */
@Component({
  selector: 'app-pickup-times-note',
  imports: [RateNoteComponent, TranslatePipe],
  template: `
    @if (mask()) {
      <app-rate-note icon="clock">{{ mask() }}</app-rate-note>
    } @else if (times(); as times) {
      <app-rate-note icon="clock">
        <p>{{ 'clickflow_bookingInfo' | translate }} {{ times.booking }}</p>
        <p>{{ 'clickinfo_courierPickup' | translate }} {{ times.pickup }}</p>
      </app-rate-note>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PickupTimesNoteComponent {
  private readonly globals = inject(Globals);

  readonly product = input.required<RateOption>();
  readonly originCountryCd = input.required<string>();
  readonly mask = input('');

  protected readonly times = computed(() => {
    const { puDate, windowCutOffTimes } = this.product();
    const window = windowCutOffTimes.at(0);
    if (!window) return undefined;
    const locale = [this.globals.currentUser().userLanguageCode ?? 'en', this.originCountryCd()] as const;
    const day = puDate ? `${getMonthDayFromDate(puDate, ...locale)}, ` : '';
    const [booking, pickup] = [window.bkgCutoffTm, window.puCutoffTm].map((time) => getParsedTime(time, ...locale, SHIPMENT_TIME_24H));
    return { booking: day + booking, pickup };
  });
}
