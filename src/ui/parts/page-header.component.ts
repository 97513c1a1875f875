/*
 * Lays out the top bar of a page and carries out its two possible buttons, back and menu. The
 * heading is shown here and also handed to `nameScreenBy`, which names the surrounding modal or
 * tells the document that the heading changed. A tap on back goes to the listener of `leave` if
 * there is one; otherwise `goBack` tries one way out after another until one succeeds.
 */
import { booleanAttribute, Component, ElementRef, inject, input } from '@angular/core';
import { outputFromObservable } from '@angular/core/rxjs-interop';
import { MenuController } from '@ionic/angular/menu-controller';
import { TranslatePipe } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { Navigator } from '../navigation/navigator';
import { closeOverlayOf } from './close-screen';
import { IconButtonComponent } from './icon-button.component';
import { nameScreenBy } from './name-screen';

/**
 * The head of a page: the way back or the side menu, the headline, and the page's own actions at the end.
 * A small `label` above the headline says what it names. The way back leads to the page below; a page that listens to `leave` decides itself.
 */
@Component({
  selector: 'app-page-header',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    @if (back()) {
      <button appIconButton icon="back" [label]="'ui_back' | translate" (click)="goBack()"></button>
    } @else if (menu()) {
      <button appIconButton icon="menu" [label]="'ui_menu' | translate" (click)="openMenu()"></button>
    }
    @if (heading()) {
      <h1 [class.num]="numeric()">
        @if (label()) {
          <span class="muted">{{ label() }}</span>
        }
        {{ heading() }}
      </h1>
    } @else {
      <span class="grow"></span>
    }
    <ng-content />
  `,
  host: { role: 'banner' },
  styles: `
    :host {
      display: flex;
      flex: none;
      align-items: center;
      gap: 4px;
      box-sizing: content-box;
      min-block-size: var(--tap);
      padding: calc(var(--ion-safe-area-top, 0px) + 8px) calc(var(--gutter) - 8px) 8px;
      background: var(--ground);
    }
    h1 {
      flex: 1;
      min-inline-size: 0;
      padding-inline: 8px;
      font-size: var(--text-xl);
      font-weight: 700;
      letter-spacing: -0.01em;
      line-height: 1.25;
      overflow-wrap: anywhere;
    }
    /* in the place where it stands beside a button */
    h1:only-child {
      padding-block: 9px;
    }
    h1 span {
      display: block;
      font-weight: 400;
      letter-spacing: 0;
    }
  `,
})
export class PageHeaderComponent {
  private readonly navigator = inject(Navigator);
  private readonly menus = inject(MenuController);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /**
   * A subject and not a plain output, because `goBack` has to ask whether anybody listens.
   */
  private readonly leaving = new Subject<void>();

  /**
   * While it is empty, a stretching gap takes the place of the `h1` and keeps the page's actions
   * at the end.
   */
  readonly heading = input('');
  readonly label = input<string>();
  readonly numeric = input(false, { transform: booleanAttribute });
  readonly back = input(false, { transform: booleanAttribute });
  /**
   * Has no effect together with `back`, which the template tests first.
   */
  readonly menu = input(false, { transform: booleanAttribute });
  /**
   * Subscribes to the subject only when a page subscribes to `leave`, so `observed` stays false
   * for pages that don't listen.
   */
  readonly leave = outputFromObservable(this.leaving);

  constructor() {
    // Has to run during construction, since `nameScreenBy` injects the element. It gets the signal
    // itself, not its text, so that later headings are followed too.
    nameScreenBy(this.heading);
  }

  protected async goBack(): Promise<void> {
    // The order matters: an overlay around this header is closed first, and only if there was none
    // to close does the navigator go back. When that fails as well, for example with no page below
    // after a reload, the dashboard opens. A listener of `leave` replaces all three steps.
    if (this.leaving.observed) this.leaving.next();
    else if (!(await closeOverlayOf(this.element)) && !(await this.navigator.back())) await this.navigator.backTo('/dashboard');
  }

  protected openMenu(): Promise<boolean> {
    return this.menus.open();
  }
}
