/*
 * Fills a drawer frame with the projected text and a bar holding a single button. That button runs
 * `close`, which hands the host element to `closeOverlayOf`; no result is passed along with it.
 */
import { Component, ElementRef, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonBarComponent } from './button-bar.component';
import { ButtonComponent } from './button.component';
import { closeOverlayOf } from './close-screen';
import { DrawerFrameComponent } from './drawer-frame.component';

/** A drawer that only explains something: a title, running text between the tags, and "OK". */
@Component({
  selector: 'app-info-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="heading()">
      <!-- it takes the focus, so that a keyboard can scroll a long text -->
      <div class="prose" tabindex="0"><ng-content /></div>
      <app-button-bar>
        <button appButton (click)="close()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class InfoDrawerComponent {
  /**
   * All that `closeOverlayOf` is given to go by. The host is `display: contents` and so has no box
   * of its own, but it remains a node in the document.
   */
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  readonly heading = input.required<string>();

  protected async close(): Promise<void> {
    await closeOverlayOf(this.element);
  }
}
