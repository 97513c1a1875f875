/*
 * Frames the content of a popover: the symbol, headline and words scroll together, while a
 * projected `app-button-bar` stays below them. The heading is shown as the title and also given to
 * `nameScreenBy`, so a modal around the frame carries the same name for a screen reader. The cross
 * closes the overlay that holds this element, which is found from the element itself, so the frame
 * needs no reference to whoever opened it.
 */
import { booleanAttribute, Component, ElementRef, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { closeOverlayOf } from './close-screen';
import { IconButtonComponent } from './icon-button.component';
import { IconComponent } from './icon.component';
import { IconName } from './icons';
import { nameScreenBy } from './name-screen';

/** What every popover looks like: a symbol, a headline, a few words and the button bar that closes it. `closable` adds a cross. */
@Component({
  selector: 'app-popover-frame',
  imports: [IconButtonComponent, IconComponent, TranslatePipe],
  template: `
    <div class="content stack">
      @if (icon(); as icon) {
        <app-icon [name]="icon" [size]="28" />
      }
      <h2 class="title">{{ heading() }}</h2>
      <ng-content />
    </div>
    <ng-content select="app-button-bar" />
    @if (closable()) {
      <button appIconButton icon="close" [label]="'ui_close' | translate" (click)="close()"></button>
    }
  `,
  host: { '[class.closable]': 'closable()' },
  styles: `
    :host {
      --bar-gutter: 20px;
      --bar-line: transparent;
      --bar-end: 20px;

      display: flex;
      flex-direction: column;
      min-block-size: 0;
    }
    .content {
      --gap: 8px;
      --row-inset: 20px;
      --row-bleed: 20px;

      padding: 24px 20px 8px;
      overflow: hidden auto;
    }
    :host(.closable) .title {
      padding-inline-end: 32px;
    }
    button {
      position: absolute;
      inset-block-start: 14px;
      inset-inline-end: 8px;
    }
    app-icon {
      box-sizing: content-box;
      margin-block-end: 4px;
      padding: 12px;
      border-radius: 50%;
      background: var(--accent-tint);
      color: var(--accent);
    }
  `,
})
export class PopoverFrameComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  /**
   * Without a name no symbol is drawn, and the headline moves to the top.
   */
  readonly icon = input<IconName>();
  readonly heading = input.required<string>();
  /**
   * Also sets a class on the host that keeps 32px free at the end of the headline, as the cross
   * lies on top of the content and long words would run under it.
   */
  readonly closable = input(false, { transform: booleanAttribute });

  constructor() {
    // Called in the constructor because it injects the element and registers an effect.
    nameScreenBy(this.heading);
  }

  protected async close(): Promise<void> {
    // The result isn't used: unlike the back button of a page header, the cross never turns to the
    // navigator.
    await closeOverlayOf(this.element);
  }
}
