import { afterNextRender, Directive, ElementRef, inject, input } from '@angular/core';

/** How far a finger may slip and still tap. */
const SLIP = 6;
/** How close to the edges the element may come. */
const EDGE = 8;

/** Lets an element be dragged over its page's content, but not over the header or the buttons below; a drag isn't a tap. */
@Directive({
  selector: '[appAbsoluteDrag]',
  host: { '[style.touch-action]': "'none'", '(pointerdown)': 'grab($event)', '(window:resize)': 'stay()' },
})
export class AbsoluteDragDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private moved = false;

  /** In pixels; without them the element starts where its style puts it. */
  readonly startLeft = input<number>();
  readonly startTop = input<number>();

  constructor() {
    afterNextRender(() => {
      this.element.style.position = 'absolute';
      const [left, top] = [this.startLeft(), this.startTop()];
      if (left !== undefined && top !== undefined) this.place(left, top);
    });
    this.element.addEventListener('click', (tap) => this.moved && tap.stopImmediatePropagation(), { capture: true });
  }

  protected grab(down: PointerEvent): void {
    const { offsetLeft, offsetTop } = this.element;
    const released = new AbortController();
    const until = { signal: released.signal };
    this.moved = false;
    // on the document: a quick finger is out of the element before its first move is told
    document.addEventListener('pointerup', () => released.abort(), until);
    document.addEventListener('pointercancel', () => released.abort(), until);
    document.addEventListener(
      'pointermove',
      ({ clientX, clientY }) => {
        const [right, below] = [clientX - down.clientX, clientY - down.clientY];
        this.moved ||= Math.hypot(right, below) > SLIP;
        if (!this.moved) return;
        this.element.setPointerCapture(down.pointerId); // frames on the way would keep the moves to themselves
        this.place(offsetLeft + right, offsetTop + below);
      },
      until,
    );
  }

  /** Comes back into view when the phone is turned. */
  protected stay(): void {
    if (this.element.style.left) this.place(this.element.offsetLeft, this.element.offsetTop);
  }

  private place(left: number, top: number): void {
    const { offsetParent: page, offsetWidth, offsetHeight, style } = this.element;
    if (!page) return;
    const content = page.querySelector<HTMLElement>(':scope > ion-content');
    const [first, last] = content ? [content.offsetTop, content.offsetTop + content.offsetHeight] : [0, page.clientHeight];
    const within = (at: number, from: number, to: number) => `${Math.max(from + EDGE, Math.min(at, to - EDGE))}px`;
    style.inset = 'auto';
    style.margin = '0';
    style.left = within(left, 0, page.clientWidth - offsetWidth);
    style.top = within(top, first, last - offsetHeight);
  }
}
