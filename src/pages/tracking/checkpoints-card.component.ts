import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckpointComponent } from '@app/ui/parts/checkpoint.component';
import { DisclosureComponent } from '@app/ui/parts/disclosure.component';

/** What happened to a shipment: the latest, and all of it on demand. */
@Component({
  selector: 'app-checkpoints-card',
  imports: [CardComponent, CheckpointComponent, DisclosureComponent, TranslatePipe],
  template: `
    <app-card>
      <h2 class="title" style="margin-block-end: 14px">{{ 'common_trackingDetails' | translate }}</h2>
      <div class="way">
        @for (checkpoint of shown(); track $index) {
          <app-checkpoint
            [date]="checkpoint.date && dates.getTrackingDate(checkpoint.date)"
            [time]="checkpoint.time && dates.getParsedTime(checkpoint.time).toLowerCase()"
            [heading]="checkpoint.description"
            [text]="checkpoint.location"
            [latest]="$first"
          />
        }
      </div>
      @if (checkpoints().length > 1) {
        <button appDisclosure [open]="expanded()" (click)="expanded.set(!expanded())">
          {{ (expanded() ? 'common_viewLess' : 'common_viewMore') | translate }}
        </button>
      }
    </app-card>
  `,
})
export class CheckpointsCardComponent {
  protected readonly dates = inject(ShipmentDates);

  /** The newest first. */
  readonly checkpoints = input.required<readonly TrackingCheckpoint[]>();

  protected readonly expanded = signal(false);
  protected readonly shown = computed(() => (this.expanded() ? this.checkpoints() : this.checkpoints().slice(0, 1)));
}
