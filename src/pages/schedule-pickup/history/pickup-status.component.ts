import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import {
  SCHEDULE_PICKUP_STATUS_CANCELLED,
  SCHEDULE_PICKUP_STATUS_COMPLETED,
  SCHEDULE_PICKUP_STATUS_EXCEPTION,
} from '@app/core/constants/pickup';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { Tone } from '@app/core/tone';
import { getPUStatusTranslationKey } from '@app/core/utils/pickup-util';
import { ChipComponent } from '@app/ui/parts/chip.component';

const ENDINGS: Partial<Record<string, Tone>> = {
  [SCHEDULE_PICKUP_STATUS_CANCELLED]: 'care',
  [SCHEDULE_PICKUP_STATUS_EXCEPTION]: 'wrong',
  [SCHEDULE_PICKUP_STATUS_COMPLETED]: 'good',
};

/** No courier is expected any more. */
export const hasEnded = ({ puStatus }: SchedulePickup): boolean => puStatus.toUpperCase() in ENDINGS;

/** How a booked pickup stands; nothing for a status that isn't known. */
@Component({
  selector: 'app-pickup-status',
  imports: [ChipComponent, TranslatePipe],
  template: `
    @if (label()) {
      <app-chip [tone]="tone()">{{ label() | translate }}</app-chip>
    }
  `,
})
export class PickupStatusComponent {
  readonly puStatus = input.required<string>();

  protected readonly label = computed(() => getPUStatusTranslationKey(this.puStatus()));
  protected readonly tone = computed(() => ENDINGS[this.puStatus().toUpperCase()] ?? 'info');
}
