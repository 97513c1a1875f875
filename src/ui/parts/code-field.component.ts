import { Component, ElementRef, output, signal, viewChildren } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { latinDigits } from '@app/core/utils/string-util';

const LENGTH = 6;
/** The code in a message that was pasted whole. */
const MESSAGE = /\D(\d{3}[\s-]?\d{3})(?!\d)/;
const EMPTY: readonly string[] = Array<string>(LENGTH).fill('');

/** Six boxes for a one-time code that is typed, pasted or filled in by the phone. Each is reported once, when it is complete. */
@Component({
  selector: 'app-code-field',
  imports: [TranslatePipe],
  template: `
    @for (character of boxes(); track $index) {
      <input
        #box
        class="num"
        inputmode="numeric"
        autocapitalize="none"
        [attr.autocomplete]="$first ? 'one-time-code' : 'off'"
        [attr.aria-label]="'ui_codeDigit' | translate: { number: $index + 1 }"
        [value]="character"
        (focus)="box.select()"
        (click)="box.select()"
        (input)="enter($index, box, $event)"
        (compositionend)="box.value !== character && enter($index, box)"
        (keydown.backspace)="goBack($index, $event)"
      />
    }
  `,
  host: { role: 'group', dir: 'ltr' },
  styles: `
    :host {
      display: grid;
      grid-template-columns: repeat(6, minmax(0, 1fr));
      justify-self: start;
      gap: 8px;
      inline-size: min(100%, 424px);
    }
    input {
      min-inline-size: 0;
      block-size: 56px;
      padding: 0;
      border: 1.5px solid var(--edge);
      border-radius: var(--r-field);
      outline: none;
      background: var(--paper);
      color: inherit;
      font: inherit;
      font-size: var(--text-xl);
      font-weight: 700;
      text-align: center;
      transition: border-color var(--quick);
    }
    input:focus {
      border-color: var(--ink);
      outline: 1px solid var(--ink);
    }
    input::selection {
      background: transparent;
    }
  `,
})
export class CodeFieldComponent {
  private readonly controls = viewChildren<ElementRef<HTMLInputElement>>('box');
  protected readonly boxes = signal(EMPTY);

  readonly typed = output();
  readonly complete = output<string>();

  get code(): string {
    return this.boxes().join('');
  }

  clear(): void {
    this.boxes.set(EMPTY);
    // What was typed since the boxes were last drawn stands only there.
    for (const { nativeElement } of this.controls()) nativeElement.value = '';
    this.focus();
  }

  focus(index = 0): void {
    this.controls()[index].nativeElement.focus();
  }

  protected enter(index: number, box: HTMLInputElement, event?: Event): void {
    const text = latinDigits(box.value);
    // a Japanese keyboard writes its own digits again until they are confirmed
    if (text !== box.value && (event as InputEvent | undefined)?.isComposing) return;
    const before = this.boxes();
    const { boxes, last } = place(before, index, text);
    box.value = boxes[index];
    this.boxes.set(boxes);

    if (before[index] && !boxes[index]) this.stepBack(index);
    else if (/\d/.test(boxes[last])) this.focus(Math.min(last + 1, LENGTH - 1));
    const isNew = this.code !== before.join('');
    if (isNew) this.typed.emit();
    // the same code is sent again by who pastes it again, or types it up to its last digit
    if ((isNew || last === LENGTH - 1) && boxes.every(Boolean)) this.complete.emit(this.code);
  }

  /** In an empty box the key has nothing to delete. */
  protected goBack(index: number, event: Event): void {
    if (this.boxes()[index]) return;
    event.preventDefault();
    this.stepBack(index);
  }

  /** What is typed next belongs behind the character in that box, not in its place. */
  private stepBack(index: number): void {
    const previous = Math.max(index - 1, 0);
    this.focus(previous);
    this.controls()[previous].nativeElement.setSelectionRange(1, 1);
  }
}

/** Where the text goes that now stands in a box, and the last box that it fills. */
export function place(boxes: readonly string[], index: number, text: string): { boxes: string[]; last: number } {
  const old = boxes[index];
  let added = [...(MESSAGE.exec(text)?.[1] ?? text).replace(/[\s-]/g, '')];
  let start = index;
  // beside the character that was there: it makes room, unless the next box is free
  if (added.includes(old) && (added.length === 2 || added.length > LENGTH)) {
    if (added.length === 2 && added[0] === old && boxes[index + 1] === '') start++;
    added = added.toSpliced(added.indexOf(old), 1);
  }
  if (added.length >= LENGTH) start = 0;
  return {
    boxes: boxes.map((character, box) => added[box - start] ?? (box === index && !added.length ? '' : character)),
    last: Math.min(start + added.length, LENGTH) - 1,
  };
}
