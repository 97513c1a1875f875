import { computed, Injectable, Signal, signal } from '@angular/core';
import { ValueCurrency } from '@app/core/records/currency';
import { PackageOffer } from '@app/core/records/package';
import { PaymentSelections } from '@app/core/records/payment-selections';
import { ShipmentPurpose } from '@app/core/records/shipment-invoice';
import { getToday } from '@app/core/utils/date-now';
import { PackageLine } from '@app/shared/packages/package-line';
import { Party } from './party';

/** What the user has entered. Numbers are texts with a point; where a choice is `null`, a preset may stand in for it. */
export interface Entries {
  /** The shipping date, "YYYY-MM-DD". */
  defaultDate: string;
  typeOfShipment: PackageOffer['typeOfShipment'] | '';
  /** Asked only at the counter in Mexico. */
  reach: 'domestic' | 'international' | '';
  direction: 'export' | 'import' | '';
  origin: Party | null;
  destination: Party | null;
  packages: PackageLine[];

  selectedPurpose: ShipmentPurpose | null;
  /** What the documents are. */
  selectedItem: string;
  selectedItemAddDesc: string;
  summarizeShipmentContent: string;
  shipmentReference: string;

  payment: PaymentSelections | null;
  currency: ValueCurrency | null;
  declaredValue: string;
  insuranceTerms: boolean | null;
  insuredValue: string;
}

export function noEntries(): Entries {
  return {
    defaultDate: getToday(),
    typeOfShipment: '',
    reach: '',
    direction: '',
    origin: null,
    destination: null,
    packages: [],
    selectedPurpose: null,
    selectedItem: '',
    selectedItemAddDesc: '',
    summarizeShipmentContent: '',
    shipmentReference: '',
    payment: null,
    currency: null,
    declaredValue: '',
    insuranceTerms: null,
    insuredValue: '',
  };
}

/** Holds the entries, apart from the form: its rules depend on classes that read them. */
@Injectable()
export class ShipmentEntries {
  readonly model = signal(noEntries());

  readonly typeOfShipment = this.of('typeOfShipment');
  readonly origin = this.of('origin');
  readonly destination = this.of('destination');
  readonly isPackage = computed(() => this.typeOfShipment() === 'package');
  readonly packageSelected = computed(() => this.model().packages.length > 0);

  /** One entry, which doesn't change when others do. */
  of<Name extends keyof Entries>(name: Name): Signal<Entries[Name]> {
    return computed(() => this.model()[name]);
  }

  set(changes: Partial<Entries>): void {
    this.model.update((entries) => ({ ...entries, ...changes }));
  }
}
