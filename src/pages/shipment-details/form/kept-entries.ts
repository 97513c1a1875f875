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
    const { typeOfShipment: type, packages, insuranceTerms, declaredValue, insuredValue, ...others } = this.entries.model();
    const { selectedPurpose, payment, selectedItem } = others;
    const [from, to] = [this.lane.originCountryCd(), this.lane.destinationCountryCd()];
    return [
      { on: `kind: ${type}`, entries: { packages, insuranceTerms }, atFirst: () => ({ packages: [], insuranceTerms: null }) },
      { on: `units: ${type} ${this.lane.weight_KG()}`, entries: { packages }, atFirst: () => ({ packages: this.packaging.unmeasured() }) },
      {
        on: `currency: ${type} ${this.values.currency().currency}`,
        entries: { declaredValue, insuredValue },
        atFirst: () => ({ declaredValue: '', insuredValue: '' }),
      },
      { on: `origin: ${from}`, entries: { selectedPurpose, payment }, atFirst: () => ({ selectedPurpose: null, payment: null }) },
      {
        on: `list of items: ${this.contents.descriptionMode().picks ? [from, to].join() : 'none'}`,
        entries: { selectedItem },
        atFirst: () => ({ selectedItem: '' }),
      },
    ];
  }
}
