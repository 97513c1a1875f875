import { Component, computed, inject } from '@angular/core';
import { FormField } from '@angular/forms/signals';
import { CardComponent } from '@app/ui/parts/card.component';
import { ErrorLineComponent } from '@app/ui/parts/error-line.component';
import { ShipmentAddresses } from '../form/shipment-addresses';
import { ShipmentForm } from '../form/shipment-form';
import { PartyRowComponent } from './party-row.component';

/** The sender and the receiver. */
@Component({
  selector: 'app-parties-section',
  imports: [CardComponent, ErrorLineComponent, FormField, PartyRowComponent],
  template: `
    <app-card rows>
      @for (side of sides; track side) {
        <app-party-row
          [side]="side"
          [formField]="form.fields[side]"
          [needsAttention]="form.needsAttention(side)"
          (choose)="addresses.open(side)"
        />
      }
    </app-card>
    <app-error-line [of]="firstWrong()" />
  `,
  host: { class: 'stack' },
})
export class PartiesSectionComponent {
  protected readonly addresses = inject(ShipmentAddresses);
  protected readonly form = inject(ShipmentForm);
  protected readonly sides = ['origin', 'destination'] as const;

  protected readonly firstWrong = computed(() =>
    this.sides.map((side) => this.form.fields[side]).find((field) => field().touched() && field().invalid()),
  );
}
