/*
 * Writes a contact as muted paragraphs, first the lines of the address and then the phone numbers,
 * and again whenever `party` changes. Numbers are forced left to right, so they stay readable
 * within right-to-left text.
 */
import { Component, computed, input } from '@angular/core';
import { Contact, injectContactLines } from './contact-lines';

/** Street, place, e-mail address and phone numbers, each on a line of its own. */
@Component({
  selector: 'app-contact-lines',
  template: `
    @for (line of written().lines; track $index) {
      <p>
        <bdi>{{ line }}</bdi>
      </p>
    }
    @for (phone of written().phones; track $index) {
      <p>
        <bdi dir="ltr">{{ phone }}</bdi>
      </p>
    }
  `,
  host: { class: 'muted' },
  styles: `
    :host {
      display: block;
      overflow-wrap: anywhere;
    }
  `,
})
export class ContactLinesComponent {
  /**
   * Must be called here, in a field initialiser, because it injects services; inside `computed`
   * that would fail.
   */
  private readonly write = injectContactLines();

  readonly party = input.required<Contact>();

  protected readonly written = computed(() => this.write(this.party()));
}
