import { computed, ElementRef, inject, linkedSignal, signal, Signal } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { isPressed } from '../parts/pressed';
import { FieldError } from './rules';
import { isTextControl } from './text-control';

/** The event by which a refused form tells its first wrong field to show and announce its error. */
export const REFUSED = 'refused';

let lines = 0;

export function wordsOf(error: FieldError | undefined, translate: TranslateService): string {
  return error ? (error.message ?? translate.instant(error.kind, error.params)) : '';
}

/**
 * Decides what the error line of a control says: what the screen gives it, else the first error of its field, once that
 * has been left and as long as nobody types in it. To be made with the component that holds the line.
 */
export class ShownError {
  private readonly translate = inject(TranslateService);
  private readonly isEditing = signal(false);
  private readonly wasVisited = signal(false);

  readonly id = `error-${++lines}`;

  /** Changes only when nothing is pressed: leaving a field must not move the button away that the mouse goes down on. */
  readonly text: Signal<string> = linkedSignal<[text: string, isPressed: boolean], string>({
    source: () => [this.given() || this.ruleText(), isPressed()],
    computation: ([text, pressed], before) => (pressed && before ? before.value : text),
  });

  /** A refused form shows all its errors at once, but a screen reader should hear only the one where the user is. */
  readonly isAnnounced = computed(() => this.wasVisited() || !!this.given());

  constructor(
    private readonly binding: () => FormField<unknown> | null | undefined,
    private readonly given: () => string | null | undefined,
  ) {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    for (const event of ['focusin', 'input']) element.addEventListener(event, ({ target }) => this.isEditing.set(isTextControl(target)));
    for (const event of ['focusout', REFUSED]) {
      element.addEventListener(event, () => {
        this.isEditing.set(false);
        this.wasVisited.set(true);
      });
    }
  }

  private ruleText(): string {
    const state = this.binding()?.state();
    const error = state?.touched() && !this.isEditing() ? state.errors()[0] : undefined;
    return wordsOf(error, this.translate);
  }
}
