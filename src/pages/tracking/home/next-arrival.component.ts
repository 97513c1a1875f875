import { Component, computed, inject, signal } from '@angular/core';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Latest } from '@app/core/latest';
import { injectListen } from '@app/core/listen';
import { Shipment } from '@app/core/records/shipment';
import { getToday } from '@app/core/utils/date-util';
import { transformTitleCase } from '@app/core/utils/string-util';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { stageOf, stepsOf } from '@app/services/tracking/shipment-stage';
import { hasStatus } from '@app/services/tracking/shipment-status';
import { Navigator } from '@app/ui/navigation/navigator';
import { CardComponent } from '@app/ui/parts/card.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { StepperComponent } from '@app/ui/parts/stepper.component';
import { deliveryDateOf } from '../delivery-date';

const ARRIVED = [AppConstants.CHECK_POINT_STATUS_DELIVERED, AppConstants.CHECK_POINT_STATUS_READY_FOR_COLLECTION];

/** The shipment that reaches the user next, as the phone knows it; nothing when none is on its way. */
@Component({
  selector: 'app-next-arrival',
  imports: [CardComponent, RowComponent, StepperComponent, TranslatePipe],
  template: `
    @if (shipment(); as shipment) {
      <app-card rows>
        <button appRow [label]="'home_nextArrival' | translate" [heading]="day()" [text]="text()" (click)="open(shipment)"></button>
        @if (stage(); as stage) {
          <app-stepper [steps]="steps()" [now]="stage.position" [tone]="stage.tone" />
        }
      </app-card>
    }
  `,
  styles: `
    :host(:empty) {
      display: none;
    }
    app-stepper {
      margin: 2px 16px 18px;
    }
  `,
})
export class NextArrivalComponent {
  private readonly dates = inject(ShipmentDates);
  private readonly lists = inject(ShipmentListsService);
  private readonly navigator = inject(Navigator);
  private readonly translate = inject(TranslateService);
  private readonly latest = new Latest();

  protected readonly shipment = signal<Shipment | undefined>(undefined);
  protected readonly stage = computed(() => stageOf(this.shipment() ?? {}));
  protected readonly steps = computed(() => {
    const stage = this.stage();
    return stage ? stepsOf(stage).map((label) => this.translate.instant(label)) : [];
  });
  private readonly date = computed(() => deliveryDateOf(this.shipment() ?? {}, []));
  protected readonly day = computed(() => this.dates.getParsedDate(this.date().day, this.date().dayFormat, 'short'));
  protected readonly text = computed(() => {
    const { time } = this.date();
    return [time && this.dates.getEstimatedTime(time), transformTitleCase(this.shipment()?.sender)].filter(Boolean).join(' · ');
  });

  constructor() {
    const listen = injectListen();
    for (const channel of [AppConstants.EVENT_RELOAD_TOMESHIPMETS, AppConstants.EVENT_TIMER_RESUME] as const)
      listen(channel, () => this.load());
    void this.load();
  }

  protected open(shipment: Shipment): Promise<boolean> {
    return this.navigator.forward('/tracking-details', { ...shipment, fromModule: 'TO-ME' });
  }

  private async load(): Promise<void> {
    const call = this.latest.next();
    const { shipmentsGroup } = await this.lists
      .getMyShipmentsOffLine(0, AppConstants.IS_SHIPMENT_TOME)
      .catch(() => ({ shipmentsGroup: [] as { shipments: Shipment[] }[] }));
    if (!call.aborted) this.shipment.set(shipmentsGroup.flatMap(({ shipments }) => shipments).find(isOnItsWay));
  }
}

/** Overdue shipments have lost their day, and what waits at a service point has arrived. */
function isOnItsWay(shipment: Shipment): boolean {
  const { isNCCheckpoint, eddDate } = shipment;
  const hasEnded = isNCCheckpoint === AppConstants.INDICATOR_YES || ARRIVED.some((status) => hasStatus(shipment, status));
  return !hasEnded && !!eddDate && eddDate >= getToday();
}
