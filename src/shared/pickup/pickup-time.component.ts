import { Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { leftToRight } from '@app/core/utils/left-to-right';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { FieldComponent } from '@app/ui/parts/field.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PickupTimes } from './pickup-times';

/** The window of the page's `PickupTimes`, or why there is none. */
@Component({
  selector: 'app-pickup-time',
  imports: [ButtonComponent, ChooserComponent, FieldComponent, NoticeComponent, TranslatePipe],
  template: `
    @switch (times.trouble()) {
      @case ('noPickup') {
        <app-notice tone="wrong">{{ 'rates_error_410201' | translate }}</app-notice>
      }
      @case ('noAnswer') {
        <app-notice tone="wrong">
          {{ 'schedule_noTimes' | translate }}
          <button appButton look="link" (click)="retry.emit()">{{ 'common_retry' | translate }}</button>
        </app-notice>
      }
      @default {
        <app-field [label]="(times.chosen() ? 'schedule_pickupTime' : 'schedule_whenPickup') | translate">
          <button
            appChooser
            icon="clock"
            [text]="text()"
            [placeholder]="(needsAddress() ? 'account_deliveryPreferenceAddress' : 'schedule_selectTime') | translate"
            [disabled]="!times.chosen()"
            (click)="times.selectPickupTime()"
          ></button>
        </app-field>
      }
    }
    @if (times.cutOffTimeExceeded()) {
      <app-notice tone="care" [heading]="'clickflow_paymentInfoimportant' | translate">{{ 'clickflow_pickup' | translate }}</app-notice>
    }
  `,
  host: { class: 'stack' },
})
export class PickupTimeComponent {
  protected readonly times = inject(PickupTimes);

  /** Nothing can be chosen before the address is known. */
  readonly needsAddress = input(false);
  readonly retry = output();

  protected readonly text = computed(() => this.times.text() && leftToRight(this.times.text()));
}
