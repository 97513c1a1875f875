import { computed, effect, inject, Injectable, resource, untracked } from '@angular/core';
import { EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { FEATURES } from '@app/core/constants/sync-module-names';
import { injectListen } from '@app/core/listen';
import { PackageOffer } from '@app/core/records/package';
import { getQuoteShipmentCategoryPackages } from '@app/services/shipping/shipment-categories';
import { PackageFormat } from '@app/shared/packages/package-format';
import { unmeasured } from '@app/shared/packages/package-line';
import { PackagePreselection } from '@app/shared/packages/package-preselection';
import { QuoteForm } from './quote-form';
import { QuoteUser } from './quote-user';
import { RateModes } from './rate-modes';

/** The package types that the quote offers. */
@Injectable()
export class QuotePackaging {
  private readonly format = inject(PackageFormat);
  private readonly modes = inject(RateModes);
  private readonly quote = inject(QuoteForm);
  private readonly user = inject(QuoteUser);
  /** Of the entered packages: documents or goods, in which units. */
  private kind = '';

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

  readonly soleType = new PackagePreselection(this.quote.fields.packages, () =>
    this.isWanted() ? { offer: this.offer(), isAccountUser: this.user.isAccountUser() } : undefined,
  ).soleType;

  constructor() {
    effect(() => {
      const offer = this.offer();
      untracked(() => this.exchange(offer));
    });
    injectListen()(EVENT_SYNCH_COMPLETE, (modules) => modules.includes(FEATURES) && this.shipmentCategoryPackage.reload());
  }

  /** Documents have other packages than goods, and pounds and inches other numbers. What was entered before comes back with the former choice. */
  private exchange(offer: PackageOffer): void {
    const { packages, otherKinds } = this.quote.model();
    const before = this.kind;
    this.kind = `${offer.typeOfShipment} ${offer.weight_KG}`;
    if (this.kind === before) return;
    const isSameType = before.startsWith(offer.typeOfShipment);
    const atFirst = isSameType ? unmeasured(packages, offer, this.format.packageMaxDecimal()) : [];
    this.quote.model.update((quote) => ({ ...quote, otherKinds: { ...otherKinds, [before]: packages } }));
    this.quote.fields.packages().reset(otherKinds[this.kind] ?? atFirst);
  }
}
