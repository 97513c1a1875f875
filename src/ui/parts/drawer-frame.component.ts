import { booleanAttribute, Component, ElementRef, inject, input } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { closeOverlayOf } from './close-screen';
import { IconButtonComponent } from './icon-button.component';
import { nameScreenBy } from './name-screen';

/**
 * What every drawer looks like: its title and a button that closes it, a search field that stays, the content that scrolls, and
 * the button bar at its foot. A drawer that listens to `leave` decides itself what closing does. With `full` it is as high
 * as can be from the start, so that a list that is searched doesn't move while somebody types.
 * What scrolls by itself, like a frame, stands edge to edge with `slot="whole"`.
 */
@Component({
  selector: 'app-drawer-frame',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    <!-- The page below keeps the only banner -->
    <header role="presentation">
      <h2 class="title grow">{{ heading() }}</h2>
      @if (closable()) {
        <button appIconButton icon="close" [label]="'ui_close' | translate" (click)="close()"></button>
      }
    </header>
    <ng-content select="app-search" />
    <div class="content stack ion-content-scroll-host"><ng-content /></div>
    <ng-content select="[slot=whole]" />
    <ng-content select="app-button-bar" />
  `,
  host: { '[class.full]': 'full()' },
  styles: `
    :host {
      --bar-gutter: 20px;
      --bar-line: transparent;
      --bar-end: 0px;
      --search-ground: var(--ground);
      --search-shadow: none;
      --search-margin: 4px 20px 10px;

      display: flex;
      flex-direction: column;
      min-block-size: 0;
      padding-block: 12px max(16px, var(--ion-safe-area-bottom, 0px) - 4px);
    }
    :host(.full) {
      block-size: 92dvh;
    }
    :host(.full) .content {
      flex: 1;
    }
    header {
      display: flex;
      flex: none;
      align-items: center;
      min-block-size: var(--tap);
      padding-inline: 20px 8px;
    }
    .content {
      --gap: 12px;
      --row-inset: 20px;
      --row-bleed: 20px;

      padding-inline: 20px;
      overflow: hidden auto;
      overscroll-behavior: contain;
    }
  `,
})
export class DrawerFrameComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly leaving = new Subject<void>();

  readonly heading = input.required<string>();
  readonly full = input(false, { transform: booleanAttribute });
  /** Off for a drawer that has to be filled in. */
  readonly closable = input(true);
  readonly leave = outputFromObservable(this.leaving);

  constructor() {
    nameScreenBy(this.heading);
  }

  protected async close(): Promise<void> {
    if (this.leaving.observed) this.leaving.next();
    else await closeOverlayOf(this.element);
  }
}
