import { Component, input, ResourceRef } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ButtonComponent } from './button.component';
import { NoticeComponent } from './notice.component';
import { SkeletonComponent } from './skeleton.component';

/** Stands in for what a resource loads: grey rows while it is on its way, and after a failure a button to try again. */
@Component({
  selector: 'app-pending',
  imports: [ButtonComponent, NoticeComponent, SkeletonComponent, TranslatePipe],
  template: `
    @if (of().isLoading()) {
      <app-skeleton [rows]="3" />
    } @else if (of().error()) {
      <app-notice tone="wrong">
        {{ 'common_serverError' | translate }}
        <button appButton look="link" (click)="of().reload()">{{ 'common_tryAgain' | translate }}</button>
      </app-notice>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    :host(:empty) {
      display: none;
    }
  `,
})
export class PendingComponent {
  readonly of = input.required<Pick<ResourceRef<unknown>, 'isLoading' | 'error' | 'reload'>>();
}
