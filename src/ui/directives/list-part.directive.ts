import { computed, Directive, effect, ElementRef, inject, input, linkedSignal, signal } from '@angular/core';

const ROWS_A_FRAME = 5;
const TYPICAL_ROW = 5.5;

/**
 * Some rows of a long list. They are drawn, as many as `drawn` tells, only while they are near the screen; else their place is kept.
 * A browser that can't tell how near they are draws them all.
 */
@Directive({
  selector: '[appListPart]',
  exportAs: 'appListPart',
  host: {
    style: 'content-visibility: auto; contain-intrinsic-block-size: auto 0px; overflow-clip-margin: 24px',
    '[style.min-block-size]': 'isWhole() ? null : place()',
    '(contentvisibilityautostatechange)': 'follow($event)',
  },
})
export class ListPartDirective {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly isNear = signal(false);
  private readonly count = signal('ContentVisibilityAutoStateChangeEvent' in globalThis ? 0 : Infinity);

  readonly rows = input.required<number>({ alias: 'appListPart' });
  readonly drawn = this.count.asReadonly();

  protected readonly isWhole = computed(() => this.drawn() >= this.rows());
  protected readonly place = linkedSignal(() => `${this.rows() * TYPICAL_ROW}rem`);

  constructor() {
    effect((ended) => {
      if (!this.isNear() || this.drawn() >= this.rows()) return;
      ended(takeTurn(() => this.count.update((count) => count + ROWS_A_FRAME)));
    });
  }

  protected follow(change: Event): void {
    const isFar = (change as ContentVisibilityAutoStateChangeEvent).skipped;
    if (isFar && this.isWhole()) this.place.set(`${this.element.offsetHeight}px`);
    if (isFar) this.count.set(0);
    this.isNear.set(!isFar);
  }
}

/** What draws more rows of a part, for all parts that lack some. */
const waiting = new Set<() => void>();
let frame = 0;

/** One part in each frame, so that nothing else has to wait for all of them. Answers with what gives the turn up. */
function takeTurn(draw: () => void): () => void {
  waiting.add(draw);
  frame ||= requestAnimationFrame(drawNext);
  return () => waiting.delete(draw);
}

function drawNext(): void {
  const [draw] = waiting;
  waiting.delete(draw);
  frame = waiting.size ? requestAnimationFrame(drawNext) : 0;
  draw?.();
}
