import { inject } from '@angular/core';
import { askBeforeClosing } from '@app/ui/forms/may-leave';
import { Navigator } from '@app/ui/navigation/navigator';

type EditPage = 'edit-name' | 'edit-mobileno' | 'edit-email' | 'edit-password' | 'digital-custom-invoices';

/**
 * Gives the function that leaves an edit page after a confirmed change, and has the settings say so. Until then, the user is asked before
 * other changes go.
 */
export function injectReturnToSettings(page: EditPage, hasChanges: () => boolean): () => Promise<void> {
  const navigator = inject(Navigator);
  let isSaved = false;
  askBeforeClosing(page, () => (!isSaved && hasChanges() ? ['walkflow_sureLeave', 'account_leaveDesc'] : undefined));
  return async () => {
    isSaved = true;
    const handOver = navigator.takeHandOver(page);
    if (handOver && 'callback' in handOver) handOver.callback();
    await navigator.backOr('/new-settings');
  };
}
