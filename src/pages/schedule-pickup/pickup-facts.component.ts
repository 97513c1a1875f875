import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { decimalValue } from '@app/core/utils/decimal-text';
import { meetingPointText } from '@app/core/utils/pickup-util';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { PackageFormat } from '@app/shared/packages/package-format';
import { PickupAddressComponent } from '@app/shared/pickup/pickup-address.component';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { CardComponent } from '@app/ui/parts/card.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { injectColon } from '@app/ui/pipes/colon.pipe';

/** Stored pickups name their units in more than one way. */
const METRIC = /kg|cm/i;

/** All that is known of one pickup, as rows of a card. */
@Component({
  selector: 'app-pickup-facts',
  imports: [CardComponent, FactRowComponent, PickupAddressComponent, TranslatePipe],
  template: `
    <app-card rows>
      <app-fact-row icon="calendar" [label]="'schedule_pickup' | translate" [heading]="date()">
        <p class="num">{{ pickup().readyTime }} - {{ pickup().closeTime }}</p>
      </app-fact-row>
      <app-fact-row icon="pin" [label]="'schedule_pickupAdrs' | translate" [heading]="pickup().name">
        <app-pickup-address [pickup]="pickup()" />
      </app-fact-row>
      <app-fact-row icon="weight" [label]="'schedule_pieces_weight' | translate" [heading]="load()" />
      @if (largestPackage()) {
        <app-fact-row icon="box" [label]="'schedule_largestPackageSize' | translate" [heading]="largestPackage()" />
      }
      <app-fact-row icon="building" [label]="'schedule_package' | translate" [heading]="meetingPoint()" />
      <app-fact-row
        icon="chat"
        [label]="'schedule_specialInsts' | translate"
        [heading]="pickup().puInstructions || ('common_notAvailableNA' | translate)"
      />
    </app-card>
  `,
  host: { class: 'stack' },
})
export class PickupFactsComponent {
  private readonly dates = inject(ShipmentDates);
  private readonly format = inject(PackageFormat);
  private readonly number = injectNumberFormat();
  private readonly translate = inject(TranslateService);
  private readonly withColon = injectColon();

  readonly pickup = input.required<SchedulePickup>();

  protected readonly date = computed(() => this.dates.getParsedDate(this.pickup().puDate.slice(0, 10), 1, 'long'));

  protected readonly load = computed(() => {
    const { noPieces, packageWeight, dimensionWeight } = this.pickup();
    const weight = this.format.withUnit(packageWeight, 'weight', METRIC.test(dimensionWeight));
    return `${this.withColon(this.translate.instant('common_pieces'), this.number(noPieces, 0))} · ${weight}`;
  });

  protected readonly meetingPoint = computed(() => meetingPointText(this.pickup().puRemarks, (label) => this.translate.instant(label)));

  protected readonly largestPackage = computed(() => {
    const { packageLength, packageWidth, packageHeight, dimensionUnit } = this.pickup();
    const sides = [packageLength, packageWidth, packageHeight].map((side) => decimalValue(side));
    return sides.every((side) => side > 0) ? this.format.sides(sides, !dimensionUnit || METRIC.test(dimensionUnit)) : '';
  });
}
