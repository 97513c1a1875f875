import { afterRenderEffect, ElementRef, inject } from '@angular/core';

/** The event by which a page says that its heading has come or changed. */
export const HEADING_CHANGED = 'headingchanged';

/** Makes a heading the name of the drawer, popover or page that holds this component. */
export function nameScreenBy(heading: () => string): void {
  const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  afterRenderEffect(() => {
    const name = heading();
    const modal = element.closest('ion-modal');
    // Ionic reads a modal's own `aria-label` only once, before the screen inside it exists.
    if (modal) modal.shadowRoot?.querySelector('[role=dialog]')?.setAttribute('aria-label', name);
    else document.dispatchEvent(new Event(HEADING_CHANGED));
  });
}
