import { Component, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';

/** The heading of a section with the button that explains it; a few words below it go between the tags. */
@Component({
  selector: 'app-explained-heading',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    <div class="row">
      <h2 class="question grow">{{ heading() }}</h2>
      <button appIconButton icon="info" [label]="'invoice_about' | translate: { subject: heading() }" (click)="explain.emit()"></button>
    </div>
    <p class="muted"><ng-content /></p>
  `,
  styles: `
    button {
      margin-block: -4px -12px;
    }
    p {
      padding-inline: 4px;
    }
  `,
})
export class ExplainedHeadingComponent {
  readonly heading = input.required<string>();
  readonly explain = output();
}
