import { Component, computed, ElementRef, forwardRef, inject, input, model, signal, viewChild } from '@angular/core';
import { ControlValueAccessor, NG_VALUE_ACCESSOR } from '@angular/forms';
import { TranslatePipe } from '@ngx-translate/core';
import { latinDigits } from '@app/core/utils/string-util';
import { FieldComponent } from './field.component';
import { IconButtonComponent } from './icon-button.component';

const asTyped = (text: string) => text;

/**
 * Text that people type, on one line or on several `rows`; works with `[(value)]` and with Angular's forms.
 * `clean` takes out what the field doesn't allow, as it is typed or pasted; it also gets the text from before.
 */
@Component({
  selector: 'app-input',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    @if (rows() > 1) {
      <textarea
        #control
        [id]="field?.id"
        [rows]="rows()"
        [value]="value()"
        [placeholder]="placeholder()"
        [disabled]="off()"
        [readOnly]="readonly()"
        [attr.maxlength]="maxlength()"
        [attr.autocomplete]="autocomplete()"
        [attr.aria-label]="label()"
        [attr.aria-invalid]="invalid()"
        [attr.aria-describedby]="field?.note()"
        (input)="typed(control)"
        (blur)="touched()"
      ></textarea>
    } @else {
      <input
        #control
        [class.num]="hasNumbers()"
        [id]="field?.id"
        [type]="shown() ? 'text' : type()"
        [value]="value()"
        [placeholder]="placeholder()"
        [disabled]="off()"
        [readOnly]="readonly()"
        [attr.inputmode]="inputmode()"
        [attr.maxlength]="maxlength()"
        [attr.autocomplete]="autocomplete()"
        [attr.autocapitalize]="autocapitalize()"
        [attr.enterkeyhint]="enterkeyhint()"
        [attr.aria-label]="label()"
        [attr.aria-invalid]="invalid()"
        [attr.aria-describedby]="field?.note()"
        (input)="typed(control)"
        (blur)="touched()"
      />
    }
    @if (type() === 'password') {
      <button
        appIconButton
        [icon]="shown() ? 'unseen' : 'eye'"
        [label]="(shown() ? 'ui_hidePassword' : 'ui_showPassword') | translate"
        (click)="shown.set(!shown())"
      ></button>
    }
  `,
  providers: [{ provide: NG_VALUE_ACCESSOR, useExisting: forwardRef(() => InputComponent), multi: true }],
  styles: `
    :host {
      display: flex;
      flex: 1;
      align-items: center;
      min-inline-size: 0;
    }
    input,
    textarea {
      flex: 1;
      min-inline-size: 0;
      margin-inline: -14px;
      padding: 13px 14px;
      border: 0;
      outline: none;
      background: none;
      color: inherit;
      font: inherit;
      font-size: var(--text-field);
      line-height: 1.4;
      resize: none;
    }
    ::placeholder {
      padding: 0;
      color: var(--ink-3);
      opacity: 1;
    }
    button {
      margin-inline-end: -10px;
    }
  `,
})
export class InputComponent implements ControlValueAccessor {
  protected readonly field = inject(FieldComponent, { optional: true });
  private readonly control = viewChild.required<ElementRef<HTMLInputElement | HTMLTextAreaElement>>('control');
  private readonly offByForm = signal(false);
  private changed: (text: string) => void = () => undefined;

  readonly value = model('');
  readonly type = input<'text' | 'email' | 'tel' | 'password' | 'url'>('text');
  readonly rows = input(1);
  readonly placeholder = input('');
  readonly label = input<string>();
  readonly inputmode = input<'text' | 'numeric' | 'decimal' | 'tel' | 'email' | 'url'>();
  readonly autocomplete = input<string>();
  readonly autocapitalize = input<'none' | 'words' | 'sentences' | 'characters'>();
  readonly enterkeyhint = input<'next' | 'done' | 'go' | 'search' | 'send'>();
  readonly maxlength = input<number>();
  readonly readonly = input(false);
  readonly disabled = input(false);
  readonly clean = input<(text: string, before: string) => string>(asTyped);

  protected readonly shown = signal(false);
  protected readonly hasNumbers = computed(() => !!this.inputmode() && this.inputmode() !== 'text');
  protected readonly off = computed(() => this.disabled() || this.offByForm());
  protected readonly invalid = computed(() => !!this.field?.error() || null);

  protected touched: () => void = () => undefined;

  protected typed(control: HTMLInputElement | HTMLTextAreaElement): void {
    const text = this.clean()(this.hasNumbers() ? latinDigits(control.value) : control.value, this.value());
    if (text !== control.value) {
      // the caret stays behind what was typed, not at the end
      const behind = control.value.length - (control.selectionEnd ?? control.value.length);
      control.value = text;
      if (this.type() !== 'email') control.setSelectionRange(text.length - behind, text.length - behind);
    }
    this.value.set(text);
    this.changed(text);
  }

  focus(): void {
    this.control().nativeElement.focus();
  }

  writeValue(text: string | null | undefined): void {
    this.value.set(text ?? '');
  }

  registerOnChange(changed: (text: string) => void): void {
    this.changed = changed;
  }

  registerOnTouched(touched: () => void): void {
    this.touched = touched;
  }

  setDisabledState(disabled: boolean): void {
    this.offByForm.set(disabled);
  }
}
