import { Directive, ElementRef, inject, input, output } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { ShownError } from './shown-error';

/** What check row, switch, radio group and segment share: they bind by `[formField]` and have an error line of their own. */
@Directive({ host: { '(focusout)': 'touch.emit()' } })
export abstract class ChoiceControl {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly binding = inject(FormField, { self: true, optional: true });

  readonly disabled = input(false);
  readonly required = input(false);
  /** Shown in place of the field's own errors. */
  readonly error = input<string | null>();
  readonly touch = output();

  protected readonly shown = new ShownError(() => this.binding, this.error);

  focus(options?: FocusOptions): void {
    const inputs = [...this.element.querySelectorAll<HTMLInputElement>('input:enabled')];
    (inputs.find(({ checked }) => checked) ?? inputs[0])?.focus(options);
  }
}
