import { Component, inject, input, linkedSignal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '../navigation/overlays';
import { ButtonBarComponent } from './button-bar.component';
import { ButtonComponent } from './button.component';
import { DrawerFrameComponent } from './drawer-frame.component';
import { MonthCalendarComponent } from './month-calendar.component';

/** The month calendar as a drawer; closes with the chosen day. All days are texts "YYYY-MM-DD". */
@Component({
  selector: 'app-calendar-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, MonthCalendarComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'common_selectDate' | translate">
      <app-month-calendar [firstDay]="firstDay()" [lastDay]="lastDay()" [(value)]="day" />
      <app-button-bar>
        <button appButton (click)="confirm()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class CalendarDrawerPage {
  private readonly overlays = inject(Overlays);

  readonly defaultDate = input.required<string>();
  readonly firstDay = input.required<string>();
  readonly lastDay = input.required<string>();

  /** A day that was chosen before midnight may have passed by now. */
  protected readonly day = linkedSignal(() => [this.firstDay(), this.defaultDate(), this.lastDay()].sort()[1]);

  protected confirm(): Promise<void> {
    return this.overlays.close('calendar-drawer', this.day());
  }
}
