/*
 * Puts a button with the dialling code in front of a telephone input and makes the two act as one
 * control. Text typed or pasted goes through `clean` in the inner input, and the result flows
 * through the two-way `value` to the parent. The country is only displayed here: a tap emits
 * `chooseCountry`, and the parent answers by passing in a new country and code.
 */
import { booleanAttribute, Component, input, model, output, viewChild } from '@angular/core';
import { phoneText } from '../forms/phone-text';
import { DialCodeComponent } from './dial-code.component';
import { InputComponent } from './input.component';

/** In a field: a phone number behind the dialling code of its country. The value is the digits alone, however they were pasted. */
@Component({
  selector: 'app-phone-input',
  imports: [DialCodeComponent, InputComponent],
  template: `
    <button
      appDialCode
      [country]="country()"
      [label]="countryName()"
      [dialInNo]="dialInNo()"
      [disabled]="disabled() || readonly() || countryIsFixed()"
      (click)="chooseCountry.emit()"
    ></button>
    <app-input
      type="tel"
      inputmode="numeric"
      [autocomplete]="autocomplete()"
      [name]="name()"
      [clean]="clean"
      [limit]="limit()"
      [required]="required()"
      [readonly]="readonly()"
      [disabled]="disabled()"
      [(value)]="value"
      (touch)="touch.emit()"
    />
  `,
  host: { dir: 'ltr' },
  styles: `
    :host {
      display: flex;
      flex: 1;
      flex-wrap: wrap;
      align-items: center;
      column-gap: 12px;
      min-inline-size: 0;
    }
    /* with large text the number stands below the dialling code */
    app-input {
      min-inline-size: 6.5rem;
    }
  `,
})
export class PhoneInputComponent {
  /**
   * Exists only once the view has been created; reading it earlier throws.
   */
  private readonly number = viewChild.required(InputComponent);

  readonly value = model('');
  readonly country = input.required<string | undefined>();
  readonly countryName = input<string>();
  /** With its plus sign. */
  readonly dialInNo = input.required<string>();
  /**
   * Locks the dialling code alone, while the number can still be edited. `disabled` and `readonly`
   * lock both.
   */
  readonly countryIsFixed = input(false, { transform: booleanAttribute });
  readonly limit = input<number>();
  readonly autocomplete = input('tel-national');
  readonly name = input('');
  readonly required = input(false);
  readonly readonly = input(false);
  readonly disabled = input(false);
  readonly touch = output();
  readonly chooseCountry = output();

  /**
   * An arrow function, because it is handed to the input as a value and must keep its `this`. It
   * reads the code at each call, so after a change of country the next text is cleaned with the
   * new one.
   */
  protected readonly clean = (text: string) => phoneText(text, this.dialInNo());

  /**
   * Lets the surrounding code focus this component like a plain input; the focus goes to the
   * number, not to the button.
   */
  focus(options?: FocusOptions): void {
    this.number().focus(options);
  }
}
