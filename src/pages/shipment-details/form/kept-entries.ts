import { inject, Injectable } from '@angular/core';
import { ShipmentContents } from './shipment-contents';
import { Entries, ShipmentEntries } from './shipment-entries';
import { ShipmentForm } from './shipment-form';
import { ShipmentLane } from './shipment-lane';
import { ShipmentPackaging } from './shipment-packaging';
import { ShipmentValues } from './shipment-values';

/** Some entries, what they depend on, and how they begin when that is another one. */
interface Dependent {
  on: string;
  entries: Partial<Entries>;
  atFirst: () => Partial<Entries>;
}

/**
 * Makes the changes after which other entries would have no sense, or another one: another kind of shipment, country or currency. What was
 * entered before comes back with those, for whoever thinks again.
 */
@Injectable()
export class KeptEntries {
  private readonly contents = inject(ShipmentContents);
  private readonly entries = inject(ShipmentEntries);
  private readonly form = inject(ShipmentForm);
  private readonly lane = inject(ShipmentLane);
  private readonly packaging = inject(ShipmentPackaging);
  private readonly values = inject(ShipmentValues);
  private readonly kept = new Map<string, Partial<Entries>>();

  change(changes: Partial<Entries>): void {
    const before = this.dependents();
    for (const { on, entries } of before) this.kept.set(on, entries);
    this.form.reset(changes);
    for (const [index, { on, atFirst }] of this.dependents().entries())
      if (on !== before[index].on) this.form.reset(this.kept.get(on) ?? atFirst());
  }

  private dependents(): Dependent[] {
    const { typeOfShipment, packages, insuranceTerms, declaredValue, insuredValue, selectedPurpose, payment, selectedItem } =
      this.entries.model();
    const lane = [this.lane.originCountryCd(), this.lane.destinationCountryCd()];
    const hasOwnItems = this.contents.descriptionMode().picks;
    return [
      {
        on: `kind ${typeOfShipment}`,
        entries: { packages, insuranceTerms },
        atFirst: () => ({ packages: [], insuranceTerms: null }),
      },
      {
        on: `units ${typeOfShipment} ${this.lane.weight_KG()}`,
        entries: { packages },
        atFirst: () => ({ packages: this.packaging.unmeasured() }),
      },
      {
        on: `currency ${typeOfShipment} ${this.values.currency().currency}`,
        entries: { declaredValue, insuredValue },
        atFirst: () => ({ declaredValue: '', insuredValue: '' }),
      },
      {
        on: `origin ${lane[0]}`,
        entries: { selectedPurpose, payment },
        atFirst: () => ({ selectedPurpose: null, payment: null }),
      },
      {
        on: `items ${hasOwnItems ? lane.join() : ''}`,
        entries: { selectedItem },
        atFirst: () => ({ selectedItem: '' }),
      },
    ];
  }
}
