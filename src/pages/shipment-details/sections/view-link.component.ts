import { Component, computed, inject, input, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { ButtonComponent } from '@app/ui/parts/button.component';

/** A line that invites the user to read something: "See", and a link with its title. */
@Component({
  selector: 'app-view-link',
  imports: [ButtonComponent, TranslatePipe],
  template: `
    @let view = 'common_viewLbl' | translate;
    <p class="muted">
      {{ isLinkFirst() ? '' : view }}
      <button appButton look="link" (click)="opened.emit()">{{ text() }}</button>
      {{ isLinkFirst() ? view.toLowerCase() : '' }}
    </p>
  `,
  styles: `
    :host {
      --link-size: var(--text-s);

      display: contents;
    }
  `,
})
export class ViewLinkComponent {
  private readonly globals = inject(Globals);

  readonly text = input.required<string>();
  readonly opened = output();

  /** German puts the verb at the end. */
  protected readonly isLinkFirst = computed(() => this.globals.currentUser().userLanguageCode === 'de');
}
