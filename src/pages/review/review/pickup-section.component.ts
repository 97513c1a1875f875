/*
 * Shows how the shipment reaches the courier and, for a pickup, its time, place and details. One
 * computed value, `pickup`, gathers all of that from the shared `Review` and doubles as the switch
 * between the two forms: without it the section speaks of a drop-off. Where a pickup is mandatory,
 * the line that tells the two apart is left out, as there was nothing to choose.
 */
import { Component, computed, inject, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { meetingPointText } from '@app/core/utils/pickup-util';
import { PackageFormat } from '@app/shared/packages/package-format';
import { PickupAddressComponent } from '@app/shared/pickup/pickup-address.component';
import { hoursOf } from '@app/shared/pickup/pickup-window';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { FactListComponent } from './fact-list.component';
import { Fact } from './facts';
import { Review } from './review';
import { ReviewSectionComponent } from './review-section.component';
import { injectWording } from './wording';

/** Whether the shipment is dropped off or picked up, and when and where the courier comes. */
@Component({
  selector: 'app-pickup-section',
  imports: [FactListComponent, FactRowComponent, PickupAddressComponent, ReviewSectionComponent, TranslatePipe],
  template: `
    <app-review-section
      [heading]="(review.isPickupMandatory() ? 'schedule_pickup' : 'clickflow_pickupdatereview') | translate"
      [editable]="review.canEditPickup()"
      (edit)="edit.emit()"
    >
      @if (!review.isPickupMandatory()) {
        <app-fact-row
          [icon]="pickup() ? 'pickup' : 'store'"
          [label]="'clickflow_pickupordropoff' | translate"
          [heading]="(pickup() ? 'clickflow_courierPickup' : 'shipping_dropOffSvcPt') | translate"
        />
      }
      @if (pickup(); as pickup) {
        <app-fact-row icon="clock" [label]="'clickflow_pickudatetime' | translate" [heading]="pickup.time" />
        <app-fact-row icon="pin" [label]="'schedule_pickupAdrs' | translate" [heading]="pickup.record.name">
          <app-pickup-address [pickup]="pickup.record" />
        </app-fact-row>
        <app-fact-list class="line ruled line-body" [facts]="pickup.facts" />
      }
    </app-review-section>
  `,
})
export class PickupSectionComponent {
  private readonly format = inject(PackageFormat);
  private readonly wording = injectWording();
  protected readonly review = inject(Review);

  /**
   * Repeats the edit of the section frame for the parent; nothing is changed here.
   */
  readonly edit = output();

  /**
   * Template conditions rely on this being `undefined` for a drop-off, so it must not return an
   * object with empty parts.
   */
  protected readonly pickup = computed(() => {
    const record = this.review.data().schedulePickup;
    // Both checks are needed: a record can exist for a drop-off too, and then holds no visit by a
    // courier.
    if (!record || !this.review.isPickUp()) return undefined;
    const day = this.wording.day(record.puDate);
    // The unit is compared in capitals, so 'kg' and 'KG' both count as metric, and any other value
    // as not. The meeting point is turned into readable text first, while the instructions are the
    // user's own words and stay as they are.
    const facts: Fact[] = [
      [
        'common_weight',
        this.format.number(record.packageWeight),
        this.format.unit('weight', record.dimensionWeight.toUpperCase() === 'KG'),
      ],
      ['schedule_package', meetingPointText(record.puRemarks, this.wording.text)],
      ['schedule_specialInsts', record.puInstructions],
    ];
    // Day and hours share one line, for example the formatted day followed by ", 14:00 – 17:00".
    // The record goes along for the name and the address.
    return { time: `${day}, ${hoursOf(record)}`, record, facts };
  });
}
