import { Component, ElementRef, inject, input, OnDestroy, output, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Subscription } from '@app/core/events';
import { AppLife } from '../app-life';

/** Above everything that a screen does with the back button. */
const PRIORITY = 1000;

/** What covers the whole screen and isn't a page: a headline, the way out, and below it all the room there is. */
@Component({
  selector: 'app-panel',
  imports: [TranslatePipe],
  template: `
    <dialog #dialog [attr.aria-label]="heading()" (cancel)="$event.preventDefault(); leave.emit()" (close)="stay()">
      <header role="presentation">
        @if (closable()) {
          <button
            type="button"
            class="close"
            [attr.aria-label]="closeText() ? null : ('platform_close' | translate)"
            (click)="leave.emit()"
          >
            @if (closeText(); as text) {
              {{ text }}
            } @else {
              <svg viewBox="0 0 24 24" aria-hidden="true"><path d="M6 6l12 12M18 6L6 18" /></svg>
            }
          </button>
        }
        <div>
          <h1>{{ heading() }}</h1>
          @if (note()) {
            <p>{{ note() }}</p>
          }
        </div>
      </header>
      <ng-content />
    </dialog>
  `,
  styleUrl: './panel.component.scss',
})
export class PanelComponent implements OnDestroy {
  readonly heading = input('');
  readonly note = input('');
  readonly closable = input(true);
  readonly closeText = input('');
  /** The user wants to leave; the panel stays until its owner takes it away. */
  readonly leave = output();

  private readonly appLife = inject(AppLife);
  private readonly dialog = viewChild.required<ElementRef<HTMLDialogElement>>('dialog');
  private back?: Subscription;

  show(): void {
    if (this.back) return;
    this.back = this.appLife.onBack(PRIORITY, () => this.leave.emit());
    this.dialog().nativeElement.showModal();
  }

  ngOnDestroy(): void {
    this.back?.unsubscribe();
  }

  /** A browser lets the second Escape close a dialog whatever the page says. */
  protected stay(): void {
    this.dialog().nativeElement.showModal();
    this.leave.emit();
  }
}
