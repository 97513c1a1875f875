export function isTextControl(element: EventTarget | null): element is HTMLInputElement | HTMLTextAreaElement {
  return element instanceof HTMLElement && element.matches('textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file])');
}

/** Leaving a field tidies its text and closes a phone's keyboard. A tap on a button doesn't leave it on every phone. */
export function leaveTextControl(): void {
  if (isTextControl(document.activeElement)) document.activeElement.blur();
}
