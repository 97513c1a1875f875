import { Component, computed, effect, inject, input, model } from '@angular/core';
import { FormValueControl } from '@angular/forms/signals';
import { Globals } from '@app/core/globals/globals';
import { convertDateScheduleLangCd } from '@app/core/utils/date-display';
import { getDateNdays } from '@app/core/utils/date-now';
import { Today } from '@app/platform/today';
import { Overlays } from '../navigation/overlays';
import { ChooserComponent } from './chooser.component';

/** In a field: one of the next days, chosen in the month calendar. The value is a text "YYYY-MM-DD". */
@Component({
  selector: 'app-date-input',
  imports: [ChooserComponent],
  template: `<button appChooser icon="calendar" [text]="text()" (click)="openCalendar()"></button>`,
  styles: `
    :host {
      display: flex;
      flex: 1;
      min-inline-size: 0;
    }
  `,
})
export class DateInputComponent implements FormValueControl<string> {
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly today = inject(Today);

  readonly value = model('');
  /** How many days can be chosen, today included. */
  readonly days = input.required<number>();

  protected readonly text = computed(() => {
    const { userLanguageCode = '' } = this.globals.currentUser();
    return this.value() && convertDateScheduleLangCd(this.value(), userLanguageCode, this.globals.countryCd());
  });

  constructor() {
    // A form that stood open over night shows the day that it sends.
    effect(() => {
      if (this.value() && this.value() < this.today.day()) this.value.set(this.today.day());
    });
  }

  async openCalendar(): Promise<void> {
    const range = { firstDay: this.today.day(), lastDay: getDateNdays(this.days() - 1) };
    const day = await this.overlays.drawer('calendar-drawer', { ...range, defaultDate: this.value() });
    if (day) this.value.set(day);
  }
}
