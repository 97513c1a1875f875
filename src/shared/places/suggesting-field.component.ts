import { afterRenderEffect, Component, computed, ElementRef, inject, input, linkedSignal, output, signal, viewChild } from '@angular/core';
import { FieldTree, FormField } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { isComposed } from '@app/ui/forms/text-control';
import { FieldComponent } from '@app/ui/parts/field.component';
import { FlagComponent } from '@app/ui/parts/flag.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconName } from '@app/ui/parts/icons';
import { InputComponent } from '@app/ui/parts/input.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { isPressed } from '@app/ui/parts/pressed';
import { RowComponent } from '@app/ui/parts/row.component';

export interface Suggestion<T> {
  text: string;
  /** The country whose flag stands in place of the pin. */
  flag?: string;
  /** In place of the pin, for a row that isn't a place. */
  icon?: IconName;
  value: T;
}

let lists = 0;

/**
 * A field with a list of suggestions below it, while it has the focus. Pressing a suggestion doesn't take the focus away, so
 * `picked` always comes before `left`. What is put inside stands at the end of the box.
 */
@Component({
  selector: 'app-suggesting-field',
  imports: [FieldComponent, FlagComponent, FormField, IconButtonComponent, InputComponent, LoadingComponent, RowComponent, TranslatePipe],
  templateUrl: './suggesting-field.component.html',
  styleUrl: './suggesting-field.component.scss',
})
export class SuggestingFieldComponent<T> {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly control = viewChild.required(InputComponent);

  readonly text = input.required<FieldTree<string>>();
  readonly label = input.required<string>();
  readonly suggestions = input.required<readonly Suggestion<T>[]>();
  readonly optional = input(false);
  readonly busy = input(false);
  readonly good = input(false);
  /** Shown also while somebody types. */
  readonly error = input<string | null>();
  readonly limit = input<number>();
  readonly clean = input<(text: string) => string>();

  /** The user has changed the text; not told when the app does. */
  readonly typed = output<string>();
  readonly picked = output<T>();
  readonly left = output();

  protected readonly listId = `suggestions-${++lists}`;
  protected readonly hasFocus = signal(false);
  protected readonly isOpen = signal(false);
  /** Stays while something is pressed: a list that closes must not move the button away that the mouse goes down on. */
  protected readonly shown = linkedSignal<[readonly Suggestion<T>[], boolean], readonly Suggestion<T>[]>({
    source: () => [this.isOpen() ? this.suggestions() : [], isPressed()],
    computation: ([list, pressed], before) => (pressed && before ? before.value : list),
  });
  /** The suggestion that the arrow keys have reached; -1 for none. */
  protected readonly active = linkedSignal({ source: this.shown, computation: () => -1 });
  protected readonly combobox = computed(() => ({
    listId: this.shown().length ? this.listId : undefined,
    activeId: this.active() < 0 ? undefined : `${this.listId}-${this.active()}`,
  }));

  constructor() {
    afterRenderEffect(() => {
      const { listId, activeId } = this.combobox();
      if (listId) (this.element.querySelector(`#${activeId}`) ?? this.element).scrollIntoView({ block: 'nearest' });
    });
  }

  protected entered(): void {
    this.hasFocus.set(true);
    this.isOpen.set(true);
  }

  protected changed(): void {
    this.isOpen.set(true);
    this.typed.emit(this.text()().value());
  }

  protected leave(): void {
    this.hasFocus.set(false);
    this.isOpen.set(false);
    this.left.emit();
  }

  protected clear(): void {
    this.text()().value.set('');
    this.changed();
    this.control().focus();
  }

  /** After a tap, a phone's keyboard makes room for what has been filled in. */
  protected tapped(suggestion: Suggestion<T>): void {
    this.pick(suggestion);
    this.element.querySelector('input')?.blur();
  }

  protected pressed(event: KeyboardEvent): void {
    const { length } = this.shown();
    if (!length || isComposed(event)) return;
    if (event.key === 'ArrowDown') this.active.update((index) => (index + 1) % length);
    else if (event.key === 'ArrowUp') this.active.update((index) => (index > 0 ? index : length) - 1);
    else if (event.key === 'Enter' && this.active() >= 0) this.pick(this.shown()[this.active()]);
    else if (event.key === 'Escape') this.isOpen.set(false);
    else return;
    event.preventDefault();
    event.stopPropagation();
  }

  private pick({ value }: Suggestion<T>): void {
    this.isOpen.set(false);
    this.picked.emit(value);
  }
}
