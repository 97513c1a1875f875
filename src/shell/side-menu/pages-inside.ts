import { Directive, ElementRef, inject } from '@angular/core';

/**
 * Ionic tells only the outermost page when another covers it and when it's shown again. This passes it on to the pages inside that
 * are shown with it; of their first time they hear by themselves.
 */
@Directive({
  host: {
    '(ionViewWillLeave)': 'left = true; tell($event)',
    '(ionViewDidLeave)': 'tell($event)',
    '(ionViewWillEnter)': 'tell($event)',
    '(ionViewDidEnter)': 'tell($event); left = false',
  },
})
export class PagesInside {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected left = false;

  protected tell({ type }: Event): void {
    if (!this.left) return;
    for (const page of this.element.querySelectorAll('.ion-page:not(.ion-page-hidden)')) page.dispatchEvent(new CustomEvent(type));
  }
}
