import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { NoticeComponent } from '@app/ui/parts/notice.component';

/** Says what to do on a screen, in countries that want hints. */
@Component({
  selector: 'app-guided-hint',
  imports: [NoticeComponent, TranslatePipe],
  template: `
    @if (hint() && settings().scDisplayGuidedFlow === 'Y') {
      <app-notice>{{ hint() | translate }}</app-notice>
    }
  `,
  host: { style: 'display: contents' },
})
export class GuidedHintComponent {
  protected readonly settings = inject(Globals).generalSettings;

  /** A label key. */
  readonly hint = input.required<string>();
}
