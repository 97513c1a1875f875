/** So often it is looked whether somebody still types, in milliseconds. */
const TYPING = 500;

export function isTextControl(element: EventTarget | null): element is HTMLInputElement | HTMLTextAreaElement {
  return element instanceof HTMLElement && element.matches('textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file])');
}

/** For what opens by itself: the next key would close an alert unread, or go into the wrong field. */
export async function untilNobodyTypes(): Promise<void> {
  while (isTextControl(document.activeElement)) await new Promise((resolve) => setTimeout(resolve, TYPING));
}

/** The key belongs to a word that the keyboard still composes, like a Japanese one. Safari tells it of the last key only by the number 229. */
export function isComposed({ isComposing, keyCode }: KeyboardEvent): boolean {
  return isComposing || keyCode === 229;
}

/** Leaving a field tidies its text and closes a phone's keyboard. A tap on a button doesn't leave it on every phone. */
export function leaveTextControl(): void {
  if (isTextControl(document.activeElement)) document.activeElement.blur();
}
