import { inject } from '@angular/core';
import { Navigator } from '@app/ui/navigation/navigator';

type EditPage = 'edit-name' | 'edit-mobileno' | 'edit-email' | 'edit-password' | 'digital-custom-invoices';

/** Gives the function that leaves an edit page after a confirmed change, and has the settings say so. */
export function injectReturnToSettings(page: EditPage): () => Promise<void> {
  const navigator = inject(Navigator);
  return async () => {
    const handOver = navigator.takeHandOver(page);
    if (handOver && 'callback' in handOver) handOver.callback();
    await navigator.backOr('/new-settings');
  };
}
