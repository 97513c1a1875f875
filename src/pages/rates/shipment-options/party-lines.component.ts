import { Component, computed, input } from '@angular/core';
import { SchedulePickup } from '@app/core/records/schedule-pickup';
import { ContactLinesComponent } from '@app/shared/places/contact-lines.component';
import { ColonPipe } from '@app/ui/pipes/colon.pipe';

/** The sender or the receiver in a few lines: the street doesn't matter for a price. */
@Component({
  selector: 'app-party-lines',
  imports: [ColonPipe, ContactLinesComponent],
  template: `
    <p class="strong">{{ label() | colon: party().name }}</p>
    <app-contact-lines [party]="withoutStreet()" />
  `,
  styles: `
    :host {
      overflow-wrap: anywhere;
    }
  `,
})
export class PartyLinesComponent {
  readonly label = input.required<string>();
  readonly party = input.required<SchedulePickup>();

  protected readonly withoutStreet = computed(() => ({ ...this.party(), addLn1: '', addLn2: '', addLn3: '' }));
}
