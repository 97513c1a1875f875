/*
 * Frames one part of the review with a heading, a card for whatever the parent puts inside, and an
 * edit link that only reports the click.
 */
import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';

/** What one step of the shipment has asked for, with the link back to that step. */
@Component({
  selector: 'app-review-section',
  imports: [ButtonComponent, CardComponent, TranslatePipe],
  template: `
    <div class="row question">
      <h2 class="title grow">{{ heading() }}</h2>
      @if (editable()) {
        @let label = 'ui_edit' | translate;
        <button appButton look="link" [attr.aria-label]="label + ': ' + heading()" (click)="edit.emit()">{{ label }}</button>
      }
    </div>
    <app-card rows><ng-content /></app-card>
  `,
  host: { class: 'stack' },
  styles: `
    app-card:empty {
      display: none;
    }
  `,
})
export class ReviewSectionComponent {
  readonly heading = input.required<string>();
  /**
   * Off unless the parent asks for it, so a section that forgets to decide shows no link.
   */
  readonly editable = input(false);
  /**
   * The parent chooses the step to return to; the frame doesn't know which one it stands for.
   */
  readonly edit = output();
}
