import { DestroyRef, inject } from '@angular/core';
import { AlertUtil, Label } from '../alert/alert.service';
import { ScreenPath } from '../navigation/screens';
import { Unsaved } from '../navigation/unsaved';

/** For a sheet whose entries go when it closes: whether it may close. That is asked only when they aren't what they were at first. */
export function injectMayLeave(entries: () => unknown, atFirst: () => unknown): (question: string) => Promise<boolean> {
  const alerts = inject(AlertUtil);
  const hasEntries = () => JSON.stringify(entries()) !== JSON.stringify(atFirst());
  askBeforeReload(hasEntries);
  return async (question) => !hasEntries() || alerts.confirmLeaving(question, 'ui_leaveDesc');
}

/** For a sheet that asks by itself before it closes. A reload would take its entries as well: then the browser asks. */
export function askBeforeReload(hasEntries: () => boolean): void {
  inject(Unsaved).addSheet(hasEntries, inject(DestroyRef));
}

/** What would be lost: a headline, and a text that names it. */
type Loss = [header: Label, message: Label];

/**
 * For the constructor of a page with entries that stand nowhere else. `loss` names them, or gives nothing while there are none. The user
 * is asked before the page closes, whichever way: back, the menu, a link from outside. `gone` follows when it has.
 */
export function askBeforeClosing(path: ScreenPath, loss: () => Loss | undefined, gone: () => void = () => undefined): void {
  const alerts = inject(AlertUtil);
  const mayGo = () => alerts.confirmLeaving(...(loss() as Loss));
  inject(Unsaved).add(path, { hasEntries: () => !!loss(), mayGo, gone }, inject(DestroyRef));
}
