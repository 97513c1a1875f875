/*
 * Draws a run of cards with an optional heading above them. The list part directive tells how many
 * of the shipments are drawn so far, and the outputs add to each card's event the shipment it came
 * from.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { ListPartDirective } from '@app/ui/directives/list-part.directive';
import { CategoryNames } from './category-names';
import { Category, ListedShipment } from './listed-shipment';
import { ShipmentCardComponent } from './shipment-card.component';

/** Shipments that follow each other in a list, below a heading where a group begins. */
@Component({
  selector: 'app-shipment-cards',
  imports: [ListPartDirective, ShipmentCardComponent],
  template: `
    @if (heading()) {
      <h2 class="group">{{ heading() }}</h2>
    }
    <div class="stack" #part="appListPart" [appListPart]="shipments().length">
      @for (shipment of shipments().slice(0, part.drawn()); track shipment.id) {
        <app-shipment-card [listed]="shipment" (open)="open.emit(shipment)" (remove)="remove.emit(shipment)" />
      }
    </div>
  `,
  host: { class: 'stack' },
})
export class ShipmentCardsComponent {
  private readonly names = inject(CategoryNames);

  readonly category = input<Category>();
  readonly shipments = input.required<readonly ListedShipment[]>();
  readonly open = output<ListedShipment>();
  readonly remove = output<ListedShipment>();

  /**
   * Only the first part of a group has a category, so only it gets a heading: 45 shipments come as
   * parts of 20, 20 and 5, the last two without one.
   */
  protected readonly heading = computed(() => {
    const category = this.category();
    return category && this.names.nameOf(category);
  });
}
