import { Directive, ElementRef, inject, output } from '@angular/core';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { isComposed, isTextControl } from './text-control';

const SENDING_KEYS = ['go', 'search', 'send'];

/**
 * A form's column of fields, and its Enter key. Enter goes on to the next field. In the last one a hardware keyboard sends,
 * and a phone's keyboard closes. An input's `enterkeyhint` overrules that on a phone: "done" closes; "go", "search" and "send" send.
 */
@Directive({
  selector: 'form[appForm]',
  host: {
    class: 'stack form',
    novalidate: '',
    '(submit)': '$event.preventDefault(); send.emit()',
    '(keydown.enter)': 'enter($event)',
  },
})
export class FormDirective {
  private readonly element = inject<ElementRef<HTMLFormElement>>(ElementRef).nativeElement;
  private readonly keyboard = inject(OnScreenKeyboard);

  readonly send = output();

  protected enter(event: Event): void {
    const { target, repeat, defaultPrevented } = event as KeyboardEvent;
    if (!(target instanceof HTMLInputElement) || isComposed(event as KeyboardEvent) || defaultPrevented) return;
    event.preventDefault();
    if (repeat) return;

    const next = this.fieldAfter(target);
    const hint = target.getAttribute('enterkeyhint') ?? '';
    if (SENDING_KEYS.includes(hint)) this.send.emit();
    else if (this.keyboard.isInUse() && (!next || hint === 'done')) target.blur();
    else if (next) next.focus();
    else this.send.emit();
  }

  private fieldAfter(current: HTMLElement): HTMLElement | undefined {
    const controls = [...this.element.querySelectorAll<HTMLElement>('input, textarea')];
    const later = controls.slice(controls.indexOf(current) + 1).filter(isTextControl);
    return later.find((control) => !control.disabled && !control.readOnly && !control.closest('[hidden]'));
  }
}
