import { computed, effect, inject, Injectable, resource, untracked } from '@angular/core';
import { Package, PackageOffer } from '@app/core/records/package';
import { getQuoteShipmentCategoryPackages } from '@app/services/shipping/shipment-categories';
import { PackageFormat } from '@app/shared/packages/package-format';
import { newLine } from '@app/shared/packages/package-line';
import { PackageTypes } from '@app/shared/packages/package-types';
import { Overlays } from '@app/ui/navigation/overlays';
import { QuoteForm } from './quote-form';
import { QuoteUser } from './quote-user';
import { RateModes } from './rate-modes';

/** Keeps the package types of the quote's origin at hand. Where only one is on offer, it goes into an empty list unasked. */
@Injectable()
export class QuotePackaging {
  private readonly format = inject(PackageFormat);
  private readonly modes = inject(RateModes);
  private readonly overlays = inject(Overlays);
  private readonly quote = inject(QuoteForm);
  private readonly types = inject(PackageTypes);
  private readonly user = inject(QuoteUser);

  private readonly shipmentCategoryPackage = resource({
    params: this.user.isAccountUser,
    loader: async ({ params: isAccountUser }) => getQuoteShipmentCategoryPackages(await this.modes.of(isAccountUser)),
  });

  readonly offer = computed<PackageOffer>(() => ({
    originCd: this.quote.originCountryCd(),
    weight_KG: this.quote.weight_KG(),
    typeOfShipment: this.quote.isPackage() ? 'package' : 'document',
    shipmentCategory: this.shipmentCategoryPackage.value(),
  }));

  private readonly isWanted = computed(
    () => !this.quote.fields.packages().hidden() && !this.user.isLoading() && !this.shipmentCategoryPackage.isLoading(),
  );

  private readonly offered = resource({
    params: () => (this.isWanted() ? { offer: this.offer(), isAccountUser: this.user.isAccountUser() } : undefined),
    loader: ({ params: { offer, isAccountUser } }) => {
      this.types.refresh(offer);
      return this.types.offered(offer, isAccountUser);
    },
    defaultValue: [],
  });

  readonly soleType = computed<Package | undefined>(() => (this.offered.value().length === 1 ? this.offered.value()[0] : undefined));

  constructor() {
    effect(() => {
      const type = this.soleType();
      if (type && !this.quote.packageSelected()) untracked(() => this.preload(type));
    });
  }

  private preload(type: Package): void {
    // Somebody who was quicker gets their package from the drawer.
    if (this.overlays.isOpen('packagesdrawer')) return;
    this.quote.fields.packages().value.set([newLine(type, this.offer(), this.format.packageMaxDecimal())]);
  }
}
