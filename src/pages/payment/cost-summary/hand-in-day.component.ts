/*
 * Shows one row for the shipment it is given: the courier's day and hours if a pickup is
 * scheduled, otherwise the shipping date. Both texts are computed from the shipment input, and
 * both dates pass through the same helper for the user's language and country.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { FinalData } from '@app/core/records/final-data';
import { formatShippingDate } from '@app/core/utils/date-convert';
import { convertDateScheduleLangCd } from '@app/core/utils/date-display';
import { hoursOf } from '@app/shared/pickup/pickup-window';
import { CardComponent } from '@app/ui/parts/card.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';

/** On which day the shipment goes, and when the courier comes, if one does. */
@Component({
  selector: 'app-hand-in-day',
  imports: [CardComponent, FactRowComponent, TranslatePipe],
  template: `
    <app-card rows>
      @if (courier(); as courier) {
        <app-fact-row icon="clock" [label]="'clickflow_pickudatetime' | translate" [heading]="courier" />
      } @else {
        <app-fact-row icon="calendar" [label]="'shipping_date' | translate" [heading]="shippingDate()" />
      }
    </app-card>
  `,
})
export class HandInDayComponent {
  private readonly globals = inject(Globals);

  readonly shipment = input.required<FinalData>();

  protected readonly shippingDate = computed(() => this.day(formatShippingDate(this.shipment().ratesDTOData.shippingDate)));
  /**
   * The template takes its other branch on a falsy result. With isSchedulepickup set but no
   * schedulePickup the result is undefined, so the shipping date is shown and no half-filled
   * courier row.
   */
  protected readonly courier = computed(() => {
    const { ratesDTOData, schedulePickup: pickup } = this.shipment();
    return ratesDTOData.isSchedulepickup && pickup && `${this.day(pickup.puDate)}, ${hoursOf(pickup)}`;
  });

  /**
   * Expects a date that is ready for display conversion: shippingDate goes through
   * formatShippingDate first, puDate comes as it is. A user without a language code is passed on
   * as an empty string.
   */
  private day(date: string): string {
    return convertDateScheduleLangCd(date, this.globals.currentUser().userLanguageCode ?? '', this.globals.countryCd());
  }
}
