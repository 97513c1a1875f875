import { computed, signal } from '@angular/core';

/** A text of a form. What is wrong with it shows when the user leaves the field, and no longer when the user comes back. */
export class TypedText {
  readonly text = signal('');
  /** A label key. */
  readonly problem = signal('');
  private readonly refused = signal('');
  readonly isGood = computed(() => !this.problem() && this.text() !== this.refused() && !this.wrongWith(this.tidy(this.text())));

  constructor(
    private readonly wrongWith: (text: string) => string,
    private readonly tidy = (text: string) => text.trim(),
  ) {}

  check(): void {
    this.text.update(this.tidy);
    this.problem.set(this.wrongWith(this.text()));
  }

  /** Only the backend knows better. The same text may be sent again, but isn't called good any more. */
  refuse(problem: string): void {
    this.refused.set(this.text());
    this.problem.set(problem);
  }
}
