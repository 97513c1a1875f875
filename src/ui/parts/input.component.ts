import { Component, computed, ElementRef, inject, input, linkedSignal, model, output, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { iosSplCharsConversion, latinDigits } from '@app/core/utils/string-util';
import { FieldComponent } from './field.component';
import { IconButtonComponent } from './icon-button.component';

/**
 * Text that people type, on one line or on several `rows`; binds by `[formField]`, or by `[(value)]` outside a form.
 * `clean` takes out what the field doesn't allow, as it is typed or pasted; it also gets the text from before.
 * `tidy` puts the text in order when the field is left; unless told otherwise, all but a password is trimmed.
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
        [value]="written()"
        [placeholder]="placeholder()"
        [disabled]="disabled()"
        [readOnly]="readonly()"
        [attr.name]="plainName()"
        [attr.maxlength]="clean() ? null : limit()"
        [attr.aria-required]="required() || null"
        [attr.autocomplete]="autocomplete()"
        [attr.aria-label]="label()"
        [attr.aria-invalid]="invalid()"
        [attr.aria-describedby]="field?.describedBy()"
        (input)="typed(control, $event)"
        (compositionend)="typed(control)"
        (blur)="left()"
      ></textarea>
    } @else {
      <input
        #control
        [class.num]="hasNumbers()"
        [id]="field?.id"
        [type]="shown() ? 'text' : type()"
        [value]="written()"
        [placeholder]="placeholder()"
        [disabled]="disabled()"
        [readOnly]="readonly()"
        [attr.inputmode]="inputmode()"
        [attr.name]="plainName()"
        [attr.maxlength]="clean() ? null : limit()"
        [attr.aria-required]="required() || null"
        [attr.autocomplete]="autocomplete()"
        [attr.autocapitalize]="type() === 'password' ? 'none' : autocapitalize()"
        [attr.enterkeyhint]="enterkeyhint()"
        [attr.role]="combobox() && 'combobox'"
        [attr.aria-autocomplete]="combobox() && 'list'"
        [attr.aria-expanded]="combobox() && !!combobox()?.listId"
        [attr.aria-controls]="combobox()?.listId"
        [attr.aria-activedescendant]="combobox()?.activeId"
        [attr.aria-label]="label()"
        [attr.aria-invalid]="invalid()"
        [attr.aria-describedby]="field?.describedBy()"
        (input)="typed(control, $event)"
        (compositionend)="typed(control)"
        (blur)="left()"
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
    :host:has(button) input {
      margin-inline-end: 0;
      padding-inline-end: 0;
    }
    button {
      margin-inline-end: -10px;
    }
  `,
})
export class InputComponent {
  protected readonly field = inject(FieldComponent, { optional: true });
  private readonly control = viewChild.required<ElementRef<HTMLInputElement | HTMLTextAreaElement>>('control');

  readonly value = model('');
  readonly type = input<'text' | 'email' | 'tel' | 'password' | 'url'>('text');
  readonly rows = input(1);
  readonly placeholder = input('');
  readonly label = input<string>();
  readonly inputmode = input<'text' | 'numeric' | 'decimal' | 'tel' | 'email' | 'url'>();
  readonly autocomplete = input<string>();
  readonly autocapitalize = input<'none' | 'words' | 'sentences' | 'characters'>();
  readonly enterkeyhint = input<'next' | 'done' | 'go' | 'search' | 'send'>();
  /** The most characters it takes, counted after `clean`. */
  readonly limit = input<number>();
  readonly name = input('');
  readonly required = input(false);
  readonly readonly = input(false);
  readonly disabled = input(false);
  readonly clean = input<(text: string, before: string) => string>();
  readonly tidy = input<(text: string) => string>();
  /** For a field with suggestions: the ids of its open list and of the suggestion that the arrow keys have reached. */
  readonly combobox = input<{ listId?: string; activeId?: string }>();
  readonly touch = output();

  protected readonly shown = signal(false);
  /** What stands in the control: the value, but for a word that the keyboard still composes. */
  protected readonly written = linkedSignal(() => this.value());
  protected readonly hasNumbers = computed(() => !!this.inputmode() && this.inputmode() !== 'text');
  protected readonly invalid = computed(() => !!this.field?.shown.text() || null);
  /** Signal Forms puts a running number before a field's name; autofill needs a name that stays the same. */
  protected readonly plainName = computed(() => this.name().replace(/^.*\.form\d+\./, '') || null);

  focus(options?: FocusOptions): void {
    this.control().nativeElement.focus(options);
  }

  protected typed(control: HTMLInputElement | HTMLTextAreaElement, event?: Event): void {
    const text = this.allowed(this.plain(control.value));
    // while a keyboard composes, it would write its word once more behind any text that is put in its place
    if (text !== control.value && !(event as InputEvent | undefined)?.isComposing) {
      // the caret stays behind what was typed, not at the end
      const behind = control.value.length - (control.selectionEnd ?? control.value.length);
      control.value = text;
      if (this.type() !== 'email') control.setSelectionRange(text.length - behind, text.length - behind);
    }
    this.value.set(text);
    this.written.set(control.value);
  }

  protected left(): void {
    const text = this.value();
    if (!this.readonly()) this.value.set(this.tidy()?.(text) ?? (this.type() === 'password' ? text : text.trim()));
    this.touch.emit();
  }

  /**
   * Keyboards write quotes and digits of their own. The backend doesn't take them, and a password must be the same on each keyboard.
   * A copied number or address may bring characters along that nobody sees.
   */
  private plain(typed: string): string {
    const text = iosSplCharsConversion(typed);
    return this.hasNumbers() ? latinDigits(text).replace(/\p{Cf}/gu, '') : text;
  }

  /** The browser's own `maxlength` would cut a pasted text before it is cleaned. */
  private allowed(typed: string): string {
    const clean = this.clean();
    if (!clean) return typed;
    const before = this.value();
    const text = clean(typed, before);
    const limit = this.limit() ?? Infinity;
    const isOneTooMany = before.length >= limit && text.length === before.length + 1;
    return isOneTooMany ? before : text.slice(0, limit);
  }
}
