import { booleanAttribute, Component, inject, input, linkedSignal, model, output, viewChild } from '@angular/core';
import { FormValueControl } from '@angular/forms/signals';
import { Globals } from '@app/core/globals/globals';
import { decimalText } from '@app/core/utils/decimal-text';
import { separatorConverter } from '@app/core/utils/string-util';
import { maybeNumber, typedNumber } from '@app/core/utils/typed-number';
import { InputComponent } from '../parts/input.component';

/**
 * A weight, size, count or amount. People type it in any notation, and see it in their country's once they leave the field.
 * The value is always a text with a point ("2.50") or empty, so that rules and requests need no conversion.
 */
@Component({
  selector: 'app-number-input',
  imports: [InputComponent],
  template: `
    <app-input
      [inputmode]="decimals() ? 'decimal' : 'numeric'"
      autocomplete="off"
      [enterkeyhint]="enterkeyhint()"
      [clean]="clean"
      [required]="required()"
      [readonly]="readonly()"
      [disabled]="disabled()"
      [value]="shown()"
      (valueChange)="take($event)"
      (touch)="finish()"
    />
  `,
  styles: `
    :host {
      display: flex;
      flex: 1;
      min-inline-size: 0;
    }
  `,
})
export class NumberInputComponent implements FormValueControl<string> {
  private readonly globals = inject(Globals);
  private readonly control = viewChild.required(InputComponent);

  readonly value = model('');
  /** The most digits before the separator. */
  readonly digits = input(13);
  readonly decimals = input(0);
  /** A weight or a size: scales and tapes show "1,250" for one and a quarter. */
  readonly measured = input(false, { transform: booleanAttribute });
  readonly enterkeyhint = input<'next' | 'done'>();
  readonly required = input(false);
  readonly readonly = input(false);
  readonly disabled = input(false);
  readonly touch = output();

  /** What is typed stands until the field is left, or until something else changes the value. */
  protected readonly shown = linkedSignal(() => separatorConverter(this.value(), this.globals.decimalSeparator() === 'comma'));

  protected readonly clean = (text: string, before: string): string => {
    if (!maybeNumber(text)) return before;
    const [whole, fraction] = this.read(text).split('.');
    if (whole.length <= this.digits()) return text;
    return before || [whole.slice(0, this.digits()), fraction].filter(Boolean).join('.');
  };

  focus(options?: FocusOptions): void {
    this.control().focus(options);
  }

  protected take(text: string): void {
    this.value.set(this.read(text));
    this.shown.set(text);
  }

  protected finish(): void {
    this.value.update((number) => number && decimalText(number, this.decimals()));
    this.shown.set(separatorConverter(this.value(), this.globals.decimalSeparator() === 'comma'));
    this.touch.emit();
  }

  private read(text: string): string {
    const decimalSeparator = this.globals.decimalSeparator() === 'comma' ? ',' : '.';
    return typedNumber(text, this.decimals(), this.measured() ? 'measure' : { decimalSeparator });
  }
}
