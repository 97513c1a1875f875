import { Directive, ElementRef, inject } from '@angular/core';

/** Lets the arrow keys go from a search field into the rows below it, from row to row and back. */
@Directive({ selector: '[appArrowKeys]', host: { '(keydown.arrowDown)': 'move($event, 1)', '(keydown.arrowUp)': 'move($event, -1)' } })
export class ArrowKeysDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected move(event: Event, step: 1 | -1): void {
    const stops = [...this.element.querySelectorAll<HTMLElement>('input[type="search"], button.line-body')];
    const next = stops[stops.indexOf(event.target as HTMLElement) + step];
    if (!next) return;
    event.preventDefault();
    next.focus();
  }
}
