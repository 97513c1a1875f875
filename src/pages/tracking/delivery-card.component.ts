import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { stageOf, stepsOf } from '@app/services/tracking/shipment-stage';
import { CardComponent } from '@app/ui/parts/card.component';
import { ChipComponent } from '@app/ui/parts/chip.component';
import { StepperComponent } from '@app/ui/parts/stepper.component';
import { deliveryDateOf } from './delivery-date';
import { ShownShipment } from './tracked-shipment';

/** The news at a glance: when the shipment comes or came, and how far it is. */
@Component({
  selector: 'app-delivery-card',
  imports: [CardComponent, ChipComponent, StepperComponent, TranslatePipe],
  template: `
    <app-card>
      @if (stage(); as stage) {
        <app-chip [tone]="stage.tone">{{ stage.label | translate }}</app-chip>
      }
      <p class="muted" [style.margin-block-start.px]="stage() ? 14 : 0">{{ date().caption | translate }}</p>
      @if (date().isOverdue) {
        <p class="title">{{ 'common_schedule' | translate }}</p>
      } @else {
        <p class="big" [id]="'dateFont-' + languageCd()">{{ day() }}</p>
        @if (date().isWindow) {
          <p class="muted">{{ 'common_shipmentDeliveriesArea' | translate }}</p>
        }
        @if (time()) {
          <p [class]="date().isWindow ? 'title num' : 'muted'">{{ time() }}</p>
        }
      }
      @if (stage(); as stage) {
        <app-stepper [id]="'statusFont-' + languageCd()" [steps]="steps()" [now]="stage.position" [tone]="stage.tone" />
      }
    </app-card>
  `,
})
export class DeliveryCardComponent {
  private readonly dates = inject(ShipmentDates);
  private readonly globals = inject(Globals);
  private readonly translate = inject(TranslateService);

  readonly shipment = input.required<ShownShipment>();
  readonly checkpoints = input.required<readonly TrackingCheckpoint[]>();

  protected readonly languageCd = computed(() => this.globals.currentUser().userLanguageCode);
  protected readonly stage = computed(() => stageOf(this.shipment()));
  protected readonly steps = computed(() => {
    const stage = this.stage();
    return stage ? stepsOf(stage).map((label) => this.translate.instant(label)) : [];
  });
  protected readonly date = computed(() => deliveryDateOf(this.shipment(), this.checkpoints()));
  protected readonly day = computed(() => this.dates.getParsedDate(this.date().day, this.date().dayFormat, 'long'));
  /** "by end of day", but "10:30" for any time on the clock. */
  protected readonly time = computed(() => {
    const { time, isDeadline } = this.date();
    const text = time ? this.dates.getParsedTime(time) : '';
    return isDeadline ? `${this.translate.instant('common_by')} ${text}` : text;
  });
}
