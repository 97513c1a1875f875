import { computed, effect, inject, Injectable, linkedSignal, untracked } from '@angular/core';
import { Package, PackageOffer } from '@app/core/records/package';
import { PackageFormat } from '@app/shared/packages/package-format';
import { PackageLine, unmeasured } from '@app/shared/packages/package-line';
import { PackagePreselection } from '@app/shared/packages/package-preselection';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentForm } from './shipment-form';
import { ShipmentLane } from './shipment-lane';
import { ShipmentUser } from './shipment-user';

export const isSameType = (a: Pick<Package, 'packageTyCd'>, b: Pick<Package, 'packageTyCd'>): boolean =>
  a.packageTyCd?.toUpperCase() === b.packageTyCd?.toUpperCase();

/** The package types that the shipment can have. Packages of another country or a quote go when none of their types is among them. */
@Injectable()
export class ShipmentPackaging {
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly form = inject(ShipmentForm);
  private readonly format = inject(PackageFormat);
  private readonly lane = inject(ShipmentLane);
  private readonly user = inject(ShipmentUser);

  readonly offer = computed<PackageOffer>(() => ({
    originCd: this.lane.originCountryCd() ?? '',
    weight_KG: this.lane.weight_KG(),
    typeOfShipment: this.entries.isPackage() ? 'package' : 'document',
    shipmentCategory: this.flow.shipmentCategory(),
    isMXWalkFlow: this.flow.isMXWalkFlow(),
  }));

  private readonly preselection = new PackagePreselection(this.form.fields.packages, () =>
    this.form.fields.packages().hidden() ? undefined : { offer: this.offer(), isAccountUser: this.user.expressAccUser() },
  );
  readonly soleType = this.preselection.soleType;

  /** The title of the packaging that had to go, until the shipment is another one. */
  readonly invalidPackageType = linkedSignal({ source: this.offer, computation: () => '' });

  constructor() {
    effect(() => {
      const offered = this.preselection.offered();
      if (offered.length) untracked(() => this.reloadPackages(offered));
    });
  }

  /** The same packages, to be weighed and measured in other units. */
  unmeasured(): PackageLine[] {
    return unmeasured(this.entries.model().packages, this.offer(), this.format.packageMaxDecimal());
  }

  private reloadPackages(offered: readonly Package[]): void {
    const types = this.entries.model().packages.map(({ type }) => type);
    if (!types.length || types.some((type) => offered.some((other) => isSameType(type, other)))) return;
    this.form.reset({ packages: [] });
    this.invalidPackageType.set(types[0].box_title_locale ?? '');
  }
}
