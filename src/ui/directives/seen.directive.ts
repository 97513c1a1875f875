/*
 * Each element gets an IntersectionObserver of its own, which emits whenever a report has an
 * intersecting entry, so possibly many times, and stops when the element is destroyed.
 */
import { DestroyRef, Directive, ElementRef, inject, output } from '@angular/core';

/** Tells when its element comes into sight. */
@Directive({ selector: '[appSeen]' })
export class SeenDirective {
  readonly appSeen = output();

  constructor() {
    const observer = new IntersectionObserver((entries) => {
      if (entries.some(({ isIntersecting }) => isIntersecting)) this.appSeen.emit();
    });
    observer.observe(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement);
    inject(DestroyRef).onDestroy(() => observer.disconnect());
  }
}
