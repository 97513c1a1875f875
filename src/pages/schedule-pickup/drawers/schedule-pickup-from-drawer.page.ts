import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { SCHEDULE_PICKUP_OTHER } from '@app/core/constants/pickup';
import { PickupLocation } from '@app/core/records/shipment-settings';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** The places at an address where the courier can collect; closes with the one that is tapped. */
@Component({
  selector: 'app-schedule-pickup-from-drawer',
  imports: [ArrowKeysDirective, DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'schedule_from' | translate">
      <div appArrowKeys class="stack">
        @for (place of meetingPoints(); track $index) {
          <button appRow [heading]="place | translate" [chosen]="place === selectedMeetingPoint()" (click)="choose(place)"></button>
        }
      </div>
    </app-drawer-frame>
  `,
})
export class SchedulePickupFromDrawerPage {
  private readonly overlays = inject(Overlays);

  readonly pickupFromList = input.required<readonly PickupLocation[]>();
  readonly selectedMeetingPoint = input<string>();
  readonly showOthers = input(false);

  /** Each is a label key or a plain text. */
  protected readonly meetingPoints = computed(() => {
    const places = this.pickupFromList().map(({ desc }) => desc);
    return [...places.toSorted(), ...(this.showOthers() ? [SCHEDULE_PICKUP_OTHER] : [])];
  });

  protected choose(place: string): Promise<void> {
    return this.overlays.close('schedule-pickup-from-drawer', place);
  }
}
