import { Component, computed, inject, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { leftToRight } from '@app/core/utils/left-to-right';
import { meetingPointText } from '@app/core/utils/pickup-util';
import { PackageFormat } from '@app/shared/packages/package-format';
import { ContactLinesComponent } from '@app/shared/places/contact-lines.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';
import { FactListComponent } from './fact-list.component';
import { Fact } from './facts';
import { Review } from './review';
import { ReviewSectionComponent } from './review-section.component';
import { injectWording } from './wording';

/** Whether the shipment is dropped off or picked up, and when and where the courier comes. */
@Component({
  selector: 'app-pickup-section',
  imports: [ContactLinesComponent, FactListComponent, FactRowComponent, ReviewSectionComponent, TranslatePipe],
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
        <app-fact-row icon="pin" [label]="'schedule_pickupAdrs' | translate" [heading]="pickup.contact.name">
          <app-contact-lines [party]="pickup.contact" />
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

  readonly edit = output();

  protected readonly pickup = computed(() => {
    const pickup = this.review.data().schedulePickup;
    if (!pickup || !this.review.isPickUp()) return undefined;
    const day = this.wording.day(pickup.puDate);
    const contact = { ...pickup, mobileNo: pickup.mobilePhoneNo, phoneNoOther: '' };
    const facts: Fact[] = [
      [
        'common_weight',
        this.format.number(pickup.packageWeight),
        this.format.unit('weight', pickup.dimensionWeight.toUpperCase() === 'KG'),
      ],
      ['schedule_package', meetingPointText(pickup.puRemarks, this.wording.text)],
      ['schedule_specialInsts', pickup.puInstructions],
    ];
    const window = leftToRight(`${pickup.readyTime.slice(0, 5)}\u00a0–\u00a0${pickup.closeTime.slice(0, 5)}`);
    return { time: `${day}, ${window}`, contact, facts };
  });
}
