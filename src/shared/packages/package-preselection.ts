import { computed, effect, inject, resource, Signal, untracked } from '@angular/core';
import { FieldTree } from '@angular/forms/signals';
import { Globals } from '@app/core/globals/globals';
import { Package, PackageOffer } from '@app/core/records/package';
import { Overlays } from '@app/ui/navigation/overlays';
import { PackageFormat } from './package-format';
import { isOwnSize, newLine, PackageLine } from './package-line';
import { PackageTypes } from './package-types';

/** Who asks for package types, and for what. */
export interface PackageDemand {
  offer: PackageOffer;
  isAccountUser: boolean;
}

/** Keeps the package types of a form at hand. Where only one is on offer, it goes into an empty list unasked. Made where `inject` works. */
export class PackagePreselection {
  private readonly format = inject(PackageFormat);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly types = inject(PackageTypes);

  private readonly found = resource({ params: () => this.demand(), loader: ({ params }) => this.find(params), defaultValue: [] });

  /** None while they are being looked up, and when that fails. */
  readonly offered: Signal<Package[]> = this.found.value;
  readonly soleType = computed<Package | undefined>(() => (this.offered().length === 1 ? this.offered()[0] : undefined));

  /** `demand` gives nothing until the form asks for packages. */
  constructor(
    private readonly packages: FieldTree<PackageLine[]>,
    private readonly demand: () => PackageDemand | undefined,
  ) {
    effect(() => {
      const [type, offer] = [this.soleType(), this.demand()?.offer];
      if (type && offer && !packages().value().length) untracked(() => this.preload(type, offer));
    });
  }

  private async find({ offer, isAccountUser }: PackageDemand): Promise<Package[]> {
    // What is imported through a service point comes in the sender's own packaging, by the limits of the user's country.
    const isImport = offer.isMXWalkFlow && offer.originCd !== this.globals.countryCd();
    const asked = isImport ? { ...offer, originCd: this.globals.countryCd() } : offer;
    this.types.refresh(asked);
    const types = await this.types.offered(asked, isAccountUser);
    return isImport ? types.filter(isOwnSize) : types;
  }

  private preload(type: Package, offer: PackageOffer): void {
    // Somebody who was quicker gets their package from the drawer.
    if (this.overlays.isOpen('packagesdrawer')) return;
    this.packages().value.set([newLine(type, offer, this.format.packageMaxDecimal())]);
  }
}
