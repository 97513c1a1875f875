/*
 * Lays out one line of a list from its inputs, with places for a flag before the words and for
 * other content after them. It sits on a native `button` or `div`, so tapping, focus and disabling
 * are left to that element. The inputs also decide the layout: only a row without `value` and
 * `chevron` may wrap its projected content below the words.
 */
import { booleanAttribute, Component, ElementRef, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconComponent } from './icon.component';
import { IconName } from './icons';

/** A row of a list: what it is, what else there is to say, and at the end a value, a chip or a price. On a button it can be tapped. */
@Component({
  selector: 'button[appRow], div[appRow]',
  imports: [IconComponent, TranslatePipe],
  template: `
    @if (unread()) {
      <i
        ><span class="unseen">{{ 'ui_unread' | translate }}</span></i
      >
    }
    @if (icon(); as icon) {
      <app-icon [class.accent]="icon !== 'info'" [name]="icon" />
    }
    <ng-content select="app-flag" />
    <span class="grow">
      @if (label()) {
        <span class="muted">{{ label() }}</span>
      }
      <span class="heading" [class.num]="numeric()">{{ heading() }}</span>
      @if (text()) {
        <span class="muted own-way">{{ text() }}</span>
      }
    </span>
    @if (chosen()) {
      <app-icon name="check" />
    }
    @if (value()) {
      <span class="value muted">{{ value() }}</span>
    }
    <ng-content />
    @if (chevron()) {
      <app-icon name="go" />
    }
  `,
  host: {
    class: 'line ruled line-body',
    '[class.chosen]': 'chosen()',
    '[class.wraps]': '!value() && !chevron()',
    '[class.unread]': 'unread()',
    '[attr.aria-current]': 'chosen() || null',
    '[attr.type]': 'type',
  },
  styles: `
    :host {
      display: flex;
    }
    /* a chip or price goes below the words when both don't fit */
    :host(.wraps) {
      flex-wrap: wrap;
    }
    .grow {
      flex-basis: 7rem;
    }
    .grow > span {
      display: block;
      overflow-wrap: anywhere;
    }
    .heading {
      font-weight: 650;
    }
    .heading.num {
      font-weight: 700;
    }
    .value {
      max-inline-size: 50%;
      overflow-wrap: anywhere;
      text-align: end;
    }
    .accent {
      color: var(--accent);
    }
    /* what wraps stays in line with the heading */
    :host(.unread) {
      padding-inline-start: calc(var(--row-inset, 0px) + 17px);
    }
    i {
      position: absolute;
      inset-block: 0;
      inset-inline-start: calc(var(--row-inset, 0px) - 4px);
      inline-size: 9px;
      block-size: 9px;
      margin-block: auto;
      border-radius: 50%;
      background: var(--accent);
    }
    :host(:disabled) {
      opacity: 0.45;
    }
  `,
})
export class RowComponent {
  readonly heading = input.required<string>();
  readonly label = input<string>();
  readonly text = input<string>();
  /**
   * Takes up at most half of the row and breaks within that. An empty text isn't drawn and leaves
   * the row free to wrap.
   */
  readonly value = input<string>();
  /** The info sign stays as dark as the words: in red it would read as an error. */
  readonly icon = input<IconName>();
  readonly numeric = input(false, { transform: booleanAttribute });
  /**
   * Only the arrow at the end; what a tap does is up to the page.
   */
  readonly chevron = input(false, { transform: booleanAttribute });
  /**
   * Draws a dot at the start and words for screen readers. The row then gets 17px more padding, so
   * that wrapped content lines up with the heading and not with the dot.
   */
  readonly unread = input(false);
  /** Tints and ticks the row. */
  readonly chosen = input(false);

  /**
   * A button without a type would submit the form around it, so it gets "button". On a `div` null
   * leaves the attribute out. Reading it once is enough, as an element never changes its tag.
   */
  protected readonly type = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.localName === 'button' ? 'button' : null;
}
