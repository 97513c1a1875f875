import { Component, inject, input } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { linkAt } from '@app/shared/links/link-at';
import { OutsideLinks } from '@app/shared/links/outside-links';

/** A text of the backend with its markup. Its web links open in the in-app browser, where they would otherwise take the app's place. */
@Component({
  selector: 'app-linked-text',
  template: '',
  styles: `
    :host {
      display: block;
    }
  `,
  host: { class: 'prose', '[innerHTML]': 'html()', '(click)': 'follow($event)' },
})
export class LinkedTextComponent {
  private readonly links = inject(OutsideLinks);
  private readonly reading = new Attempt();

  readonly html = input.required<string>();

  protected async follow(event: Event): Promise<void> {
    const target = event.target as Element;
    if (target.closest('a[href^="mailto:"], a[href^="tel:"]')) return;
    event.preventDefault();
    const link = linkAt(target);
    if (link) await this.reading.run(() => this.links.open(link));
  }
}
