/*
 * Shows the days of one month as radio buttons in a grid of seven columns, under a line that turns
 * the months. `value` is the chosen day and decides which month opens; from there `turn` moves
 * only the month shown and leaves the choice alone. The title, the weekday names, the day cells
 * and the limits of the two arrows are all computed from that month, the locale and the first
 * weekday. Choosing a day sets `value`, which also reaches the parent through the model.
 */
import { Component, computed, inject, input, linkedSignal, model } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { getWeekdaysArrayLocalised, localDbFormat } from '@app/core/utils/date-display';
import { dateNames, monthAndYear } from '@app/core/utils/date-locale';
import dayjs from '@app/core/utils/dayjs';
import { getMomentsLanguageCode } from '@app/core/utils/language-code-util';
import { IconButtonComponent } from './icon-button.component';

/** One month at a time in the user's language, with a day to choose between a first and a last one. Days are texts "YYYY-MM-DD". */
@Component({
  selector: 'app-month-calendar',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    <div class="row">
      <button appIconButton icon="back" [label]="'ui_previousMonth' | translate" [disabled]="!hasEarlier()" (click)="turn(-1)"></button>
      <p class="grow center strong" aria-live="polite">{{ title() }}</p>
      <button appIconButton icon="go" [label]="'ui_nextMonth' | translate" [disabled]="!hasLater()" (click)="turn(1)"></button>
    </div>
    <div class="days" role="radiogroup" [attr.aria-label]="title()">
      @for (name of weekdays(); track $index) {
        <span class="muted" aria-hidden="true">{{ name }}</span>
      }
      @for (day of days(); track day.text) {
        <label [style.grid-column]="day.column">
          <input
            type="radio"
            name="calendar-day"
            [attr.aria-label]="day.name"
            [checked]="day.text === value()"
            [disabled]="day.text < firstDay() || day.text > lastDay()"
            (change)="value.set(day.text)"
          />
          {{ $index + 1 }}
        </label>
      }
    </div>
  `,
  styles: `
    .days {
      display: grid;
      grid-template: 32px repeat(6, 44px) / repeat(7, 1fr);
      place-items: center;
    }
    label {
      display: grid;
      place-items: center;
      position: relative;
      inline-size: 44px;
      block-size: 44px;
      border-radius: 50%;
      font-weight: 650;
    }
    label:has(:disabled) {
      color: var(--ink-3);
      font-weight: 400;
      opacity: 0.6;
    }
    label:has(:checked) {
      background: var(--accent);
      color: var(--on-accent);
    }
    input {
      appearance: none;
      position: absolute;
      inset: 0;
      margin: 0;
      border-radius: 50%;
    }
  `,
})
export class MonthCalendarComponent {
  private readonly globals = inject(Globals);

  readonly value = model.required<string>();
  /**
   * This and `lastDay` are compared with the days as plain text, which gives the right order only
   * because year, month and day stand in that order with leading zeros. Both limits can be chosen
   * themselves.
   */
  readonly firstDay = input.required<string>();
  readonly lastDay = input.required<string>();

  private readonly locale = computed(() => getMomentsLanguageCode(this.globals.currentUser().userLanguageCode, this.globals.countryCd()));
  /**
   * Can be written by `turn`, yet starts again from the month of `value` whenever `value` or the
   * locale changes. It stands on the first of the month, which `days` needs in order to count from
   * there.
   */
  private readonly month = linkedSignal(() => dayjs(this.value()).startOf('month').locale(dateNames(this.locale())));

  /** As is usual in the user's country; Sunday (0) where the browser can't tell. */
  private readonly weekStart = computed(() => {
    const country: Intl.Locale & { getWeekInfo?(): { firstDay: number } } = new Intl.Locale(`en-${this.globals.countryCd() || 'US'}`);
    // Intl counts Monday as 1 up to Sunday as 7, while dayjs has Sunday as 0. The remainder turns
    // 7 into 0 and leaves the others as they are.
    return (country.getWeekInfo?.().firstDay ?? 0) % 7;
  });

  protected readonly title = computed(() => monthAndYear(this.month(), this.locale()));
  /**
   * Compares whole months: with a first day of 2026-03-20 the arrow back is off as soon as March
   * is shown, although earlier days of March are in the grid, disabled.
   */
  protected readonly hasEarlier = computed(() => this.month().isAfter(this.firstDay(), 'month'));
  protected readonly hasLater = computed(() => this.month().isBefore(this.lastDay(), 'month'));

  protected readonly weekdays = computed(() => {
    const names = getWeekdaysArrayLocalised(this.locale());
    // Needs the names to begin with Sunday. With a week that starts on Monday (1), names 1 to 6
    // come first and name 0 goes to the end.
    return [...names.slice(this.weekStart()), ...names.slice(0, this.weekStart())];
  });

  protected readonly days = computed(() =>
    Array.from({ length: this.month().daysInMonth() }, (_, index) => {
      const day = this.month().add(index, 'day');
      // Adding 7 keeps the remainder from going negative. With Monday (1) as the start, a
      // Wednesday gives (3 - 1 + 7) % 7 + 1 = 3 and a Sunday (0 - 1 + 7) % 7 + 1 = 7. Only the
      // column is set: the grid begins a new row by itself when the column falls back to 1.
      return { text: day.format(localDbFormat), name: day.format('dddd D MMMM'), column: ((day.day() - this.weekStart() + 7) % 7) + 1 };
    }),
  );

  protected turn(months: number): void {
    // Checks no limits itself; the disabled arrows keep the month in range. dayjs returns a new
    // object here, so the signal sees a change.
    this.month.update((month) => month.add(months, 'month'));
  }
}
