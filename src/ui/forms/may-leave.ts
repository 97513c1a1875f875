import { inject } from '@angular/core';
import { AlertUtil } from '../alert/alert.service';

/** For a sheet whose entries go when it closes: whether it may close. That is asked only when they aren't what they were at first. */
export function injectMayLeave(entries: () => unknown, atFirst: () => unknown): (question: string) => Promise<boolean> {
  const alerts = inject(AlertUtil);
  return async (question) => JSON.stringify(entries()) === JSON.stringify(atFirst()) || alerts.confirmLeaving(question);
}
