/*
 * Shows a short message with a close button and takes it away again by itself. One signal holds
 * both the text and the visibility: the template draws the row only while the text isn't empty. A
 * parent gets hold of the component through a view query and calls show(); the timer and the close
 * button both end the message by emptying the signal.
 */
import { Component, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Scheduler } from '@app/core/scheduler';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { IconComponent } from '@app/ui/parts/icon.component';

const SHOWN_MS = 3000;

/** Confirms a change for a few seconds. It lies over the page's heading, so that no row moves under the thumb when it goes. */
@Component({
  selector: 'app-card-box',
  imports: [IconButtonComponent, IconComponent, TranslatePipe],
  template: `
    @if (cardBoxMessage()) {
      <div class="row">
        <app-icon name="done" />
        <p class="grow">{{ cardBoxMessage() }}</p>
        <button appIconButton icon="close" [label]="'ui_close' | translate" (click)="cardBoxMessage.set('')"></button>
      </div>
    }
  `,
  host: { role: 'status' },
  styles: `
    :host {
      position: absolute;
      z-index: 1;
      inset-block-start: calc(var(--ion-safe-area-top, 0px) + 6px);
      inset-inline: calc(var(--gutter) + var(--tap) - 6px) var(--gutter);
    }
    div {
      gap: 8px;
      padding-block: 2px;
      padding-inline: 12px 2px;
      border-radius: var(--r-field);
      background: linear-gradient(var(--good-tint) 0 0) var(--paper);
      box-shadow: var(--shadow-card);
      font-size: var(--text-s);
      font-weight: 600;
      transition: opacity var(--quick);

      @starting-style {
        opacity: 0;
      }
    }
    app-icon {
      color: var(--good);
    }
  `,
})
export class CardBoxComponent {
  private readonly scheduler = new Scheduler();

  /**
   * Empty means hidden; there is no separate flag to keep in step.
   */
  protected readonly cardBoxMessage = signal('');

  show(message: string): void {
    this.cardBoxMessage.set(message);
    // The timer of an earlier message must go first. With a second message 2000 ms after the
    // first, the old timer would otherwise clear it after 1000 ms instead of 3000.
    this.scheduler.stopAll();
    this.scheduler.after(SHOWN_MS, () => this.cardBoxMessage.set(''));
  }
}
