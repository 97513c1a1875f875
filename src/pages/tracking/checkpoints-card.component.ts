import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { CheckpointComponent } from '@app/ui/parts/checkpoint.component';
import { IconComponent } from '@app/ui/parts/icon.component';

/** What happened to a shipment: the latest, and all of it on demand. */
@Component({
  selector: 'app-checkpoints-card',
  imports: [ButtonComponent, CardComponent, CheckpointComponent, IconComponent, TranslatePipe],
  template: `
    <app-card>
      <h2 class="title" style="margin-block-end: 14px">{{ 'common_trackingDetails' | translate }}</h2>
      <div>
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
      <button appButton look="link" [attr.aria-expanded]="expanded()" (click)="expanded.set(!expanded())">
        {{ (expanded() ? 'common_viewLess' : 'common_viewMore') | translate }}
        <app-icon [name]="expanded() ? 'up' : 'down'" [size]="16" />
      </button>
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
