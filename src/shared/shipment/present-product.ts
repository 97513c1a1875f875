import { inject, Injectable } from '@angular/core';
import { findChosen } from '@app/core/records/rates';
import { RatesService } from '@app/services/shipping/rates.service';
import { askedNow } from '@app/shared/rates/asked-now';
import { ReRating } from '@app/shared/rates/re-rating';
import { protectionCharge, withDatesOf, withoutProtection } from './chosen-product';
import { isProtection } from './protection';
import { ShipmentDraft } from './shipment-draft';
import { whatHasPassed } from './what-has-passed';

/** Keeps the chosen product true when a later step changes what it costs, time has gone on, or a courier comes later than it was rated for. */
@Injectable({ providedIn: 'root' })
export class PresentProduct {
  private readonly draft = inject(ShipmentDraft);
  private readonly rates = inject(RatesService);
  private readonly reRating = inject(ReRating);

  /** It never fails: without an answer the product stays as it is, and the cost summary has its price anyway. */
  async refresh(): Promise<void> {
    const [details, product, choice, shipment] = [
      this.draft.details(),
      this.draft.product(),
      this.draft.productChoice(),
      this.draft.shipment(),
    ];
    if (!product || !choice || !shipment) return;
    const hasPassed = whatHasPassed(shipment).includes('offer');
    if (!details) {
      // A shipment that exists is known only as it was sent.
      const rated = hasPassed && (await this.reRating.getNewRates(shipment.ratesDTOData, product).catch(() => undefined));
      if (rated) this.draft.keepProduct(withDatesOf(product, rated), choice.addOnsSelected);
      return;
    }
    const isPickedUpLater = !!product.puDate && (this.draft.cutOffInfo()?.publishDt ?? '') > product.puDate;
    if (!isPickedUpLater && !this.draft.hasOldPrice() && !hasPassed) return;

    const asked = askedNow(details.ratesDTO);
    const offers = await this.rates.getRates({ ...details.ratesDTO, ...asked }).catch(() => []);
    const rated = findChosen(offers, product);
    if (!rated) return;
    const charge = protectionCharge(rated);
    const addOns = choice.addOnsSelected.map((service) =>
      charge && isProtection(service) ? { ...service, price: charge.productPrice, netPrice: charge.netPrice } : service,
    );
    this.draft.changeValues(asked);
    const { amount } = addOns.some(isProtection) ? withoutProtection(rated) : rated;
    this.draft.keepProduct(withDatesOf({ ...product, amount }, rated), addOns);
  }
}
