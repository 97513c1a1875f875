import { afterNextRender, ElementRef, inject, Injector } from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { FieldTree, FormFieldBinding } from '@angular/forms/signals';
import { filter, firstValueFrom } from 'rxjs';
import { REFUSED } from './shown-error';
import { leaveTextControl } from './text-control';

/** Shows every error of a form, after waiting for running look-ups, and puts the focus on the first. True when the form can be sent. */
export function injectCheckForm(): (form: FieldTree<unknown>) => Promise<boolean> {
  const injector = inject(Injector);
  const screen = inject<ElementRef<HTMLElement>>(ElementRef, { optional: true })?.nativeElement;

  function showFirstError(form: FieldTree<unknown>): void {
    const errors = form().errorSummary();
    const [first] = errors.flatMap((error) => error.fieldTree().formFieldBindings()).sort(byPlaceOnScreen);
    if (first) pointAt(first);
    else screen?.querySelector('app-error-line:not([hidden])')?.scrollIntoView({ block: 'center' });
  }

  return async (form) => {
    leaveTextControl();
    form().markAsTouched();
    if (form().pending()) {
      const settled = toObservable(form().pending, { injector }).pipe(filter((pending) => !pending));
      await firstValueFrom(settled, { defaultValue: false });
    }
    if (!form().valid()) afterNextRender(() => showFirstError(form), { injector });
    return form().valid();
  };
}

/** Takes the user to a field, with its error left standing: for what the backend has refused. */
export function showField(field: FieldTree<unknown>): void {
  const [binding] = field().formFieldBindings();
  if (binding) pointAt(binding);
}

function pointAt(binding: FormFieldBinding): void {
  binding.focus({ preventScroll: true });
  binding.element.dispatchEvent(new Event(REFUSED, { bubbles: true }));
  binding.element.scrollIntoView({ block: 'center' });
}

function byPlaceOnScreen(a: FormFieldBinding, b: FormFieldBinding): number {
  return a.element.compareDocumentPosition(b.element) & Node.DOCUMENT_POSITION_PRECEDING ? 1 : -1;
}
