import { afterNextRender, Component, computed, ElementRef, inject, Injector, input, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { earliestClosingTime, getTimeArray, timeOf } from '@app/shared/pickup/pickup-window';
import { Overlays } from '@app/ui/navigation/overlays';
import { PickupHours } from '@app/ui/navigation/screens/pickup.screens';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { FactRowComponent } from '@app/ui/parts/fact-row.component';

/** Asks from when the shipment is ready, then until when the courier can come; closes with both. */
@Component({
  selector: 'app-schedule-pickup-time-picker-drawer',
  imports: [ButtonComponent, DrawerFrameComponent, FactRowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="(isReadyBy() ? 'schedule_ready' : 'schedule_latest') | translate">
      @if (!isReadyBy()) {
        <app-fact-row
          icon="clock"
          [label]="'schedule_ready' | translate"
          [heading]="timeOf(readyTime())"
          [action]="'ui_edit' | translate"
          (edit)="show(true)"
        />
      }
      <div
        #list
        class="times"
        tabindex="-1"
        role="group"
        [attr.aria-label]="(isReadyBy() ? 'schedule_ready' : 'schedule_latest') | translate"
      >
        @for (time of times(); track time) {
          @let isChosen = isReadyBy() && time === readyTime();
          <button appButton [look]="isChosen ? 'primary' : 'quiet'" [attr.aria-current]="isChosen || null" (click)="choose(time, $event)">
            {{ timeOf(time) }}
          </button>
        }
      </div>
    </app-drawer-frame>
  `,
  styles: `
    .times {
      display: grid;
      grid-template-columns: repeat(auto-fill, minmax(4.75rem, 1fr));
      gap: 8px;
    }

    .times button {
      padding-inline: 0;
      font-variant-numeric: tabular-nums;
    }
  `,
})
export class SchedulePickupTimePickerDrawerPage {
  private readonly injector = inject(Injector);
  private readonly overlays = inject(Overlays);
  private readonly list = viewChild.required<ElementRef<HTMLElement>>('list');

  readonly data = input.required<PickupHours>();

  protected readonly timeOf = timeOf;
  protected readonly isReadyBy = signal(true);
  protected readonly readyTime = signal('');

  /** Where the day leaves less than the shortest window, what is left of it is the only choice. */
  protected readonly times = computed(() => {
    const { ready_startTimePicker: first, ready_endTimePicker, closing_endTimePicker: last, cutOffInfo } = this.data();
    const times = this.isReadyBy()
      ? getTimeArray(first, ready_endTimePicker)
      : getTimeArray(earliestClosingTime(this.readyTime(), cutOffInfo), last);
    return times.length ? times : [this.isReadyBy() ? first : last];
  });

  protected async choose(time: string, tap: MouseEvent): Promise<void> {
    // The second tap of a double tap would land on a time of the next list.
    if (tap.detail > 1) return;
    if (!this.isReadyBy())
      return this.overlays.close('schedule-pickup-time-picker-drawer', { readyTime: this.readyTime(), closingTime: time });
    this.readyTime.set(time);
    this.show(false);
  }

  protected show(isReadyBy: boolean): void {
    this.isReadyBy.set(isReadyBy);
    afterNextRender(() => this.list().nativeElement.focus(), { injector: this.injector });
  }
}
