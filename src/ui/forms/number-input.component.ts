import { Component, computed, inject, input, model, output, viewChild } from '@angular/core';
import { FormValueControl } from '@angular/forms/signals';
import { Globals } from '@app/core/globals/globals';
import { decimalText } from '@app/core/utils/decimal-text';
import { separatorConverter } from '@app/core/utils/string-util';
import { injectNumericInput } from '../fields/numeric-input';
import { InputComponent } from '../parts/input.component';

/**
 * A weight, size, count or amount. People see and type their country's decimal separator, while the value is always a text
 * with a point ("2.50") or empty, so that rules and requests need no conversion. Leaving the field fills up the decimals.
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
  // A whole number takes a pasted fraction too, and drops it afterwards.
  private readonly numeric = injectNumericInput(() => this.decimals() || 2);

  readonly value = model('');
  /** The most digits before the separator. */
  readonly digits = input(13);
  readonly decimals = input(0);
  readonly enterkeyhint = input<'next' | 'done'>();
  readonly required = input(false);
  readonly readonly = input(false);
  readonly disabled = input(false);
  readonly touch = output();

  protected readonly shown = computed(() => separatorConverter(this.value(), this.globals.decimalSeparator() === 'comma'));

  protected readonly clean = (text: string, before: string): string => {
    const [whole, ...separatorAndFraction] = this.numeric(text, before).split(/([.,])/);
    return whole.slice(0, this.digits()) + (this.decimals() ? separatorAndFraction.join('') : '');
  };

  focus(options?: FocusOptions): void {
    this.control().focus(options);
  }

  protected take(text: string): void {
    this.value.set(separatorConverter(text, false));
  }

  protected finish(): void {
    const text = this.value();
    if (text) this.value.set(text === '.' ? '' : decimalText(text, this.decimals()));
    this.touch.emit();
  }
}
