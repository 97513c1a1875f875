import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { CHECK_POINT_STATUS_READY_FOR_COLLECTION } from '@app/core/constants/tracking';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { stageOf, stepsOf } from '@app/services/tracking/shipment-stage';
import { hasStatus } from '@app/services/tracking/shipment-status';
import { CardComponent } from '@app/ui/parts/card.component';
import { StepperComponent } from '@app/ui/parts/stepper.component';
import { deliveryDateOf } from './delivery-date';
import { ShownShipment } from './tracked-shipment';

/** The news at a glance: when the shipment comes or came, and how far it is. */
@Component({
  selector: 'app-delivery-card',
  imports: [CardComponent, StepperComponent, TranslatePipe],
  template: `
    <app-card>
      @if (isWaiting()) {
        <p class="title">{{ 'tome_action_desc_SPC' | translate }}</p>
      } @else {
        <p class="muted">{{ date().caption | translate }}</p>
        @if (date().isOverdue) {
          <p class="title">{{ 'common_schedule' | translate }}</p>
        } @else {
          <p [class]="date().day ? 'big' : 'title'">{{ day() }}</p>
          @if (date().isWindow) {
            <p class="muted">{{ 'common_shipmentDeliveriesArea' | translate }}</p>
          }
          @if (time()) {
            <p [class]="date().isWindow ? 'title num' : 'muted'">{{ time() }}</p>
          }
        }
      }
      @if (stage(); as stage) {
        <app-stepper [steps]="steps()" [now]="stage.position" [tone]="stage.tone" />
      }
    </app-card>
  `,
})
export class DeliveryCardComponent {
  private readonly dates = inject(ShipmentDates);
  private readonly translate = inject(TranslateService);

  readonly shipment = input.required<ShownShipment>();
  readonly checkpoints = input.required<readonly TrackingCheckpoint[]>();

  /** No courier brings it any more. */
  protected readonly isWaiting = computed(() => hasStatus(this.shipment(), CHECK_POINT_STATUS_READY_FOR_COLLECTION));
  protected readonly stage = computed(() => stageOf(this.shipment()));
  protected readonly steps = computed(() => {
    const stage = this.stage();
    return stage ? stepsOf(stage).map((label) => this.translate.instant(label)) : [];
  });
  protected readonly date = computed(() => deliveryDateOf(this.shipment(), this.checkpoints()));
  protected readonly day = computed(() => this.dates.getDay(this.date().day, this.date().dayFormat));
  /** "by 12:00" for an estimate, "at 10:30" for what has happened. */
  protected readonly time = computed(() => {
    const { day, time, hasEnded, isWindow } = this.date();
    if (!time) return day && this.translate.instant('tracking_time', { time: this.translate.instant('common_notAvailable') });
    if (hasEnded) return this.translate.instant('tracking_at', { time: this.dates.getParsedTime(time) });
    return isWindow ? this.dates.getParsedTime(time) : this.dates.getEstimatedTime(time);
  });
}
