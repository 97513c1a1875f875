/*
 * Asks for new rates for a reviewed shipment and folds the price, or the reason why there is none,
 * into one cost summary. `of` settles the paperless choice and the promo code, then fetches the
 * rates and the payment disclaimer side by side and merges them. `getNewRates` calls itself again
 * without the code when a promo code is refused. The promo code in the draft is shared state: it
 * is read at the start and emptied by a refusal.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { CostSummaryData, FinalData } from '@app/core/records/final-data';
import { toIndicator } from '@app/core/records/indicator';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { isCutOffPassed } from '@app/shared/pickup/pickup-cut-off';
import { isPromoError } from '@app/shared/rates/promo-codes';
import { rateErrorLabel } from '@app/shared/rates/rate-errors';
import { hasMissedPickupCutOff, ReRating } from '@app/shared/rates/re-rating';
import { isPaperless } from '@app/shared/shipment/label-free';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { hasPickup } from './review-rules';

/**
 * Works on a copy and keeps all other fields, so the summary can still show the shipment beside
 * the error.
 */
const unavailable = (shipment: CostSummaryData, why: string): CostSummaryData => ({
  ...shipment,
  invalidShippingError: true,
  invalidShippingErrorText: why,
});

/** After the cut-off the product arrives a day later, and so is no longer the one that was chosen. */
const isTooLateToBook = (shipment: FinalData): boolean =>
  hasPickup(shipment) && !!shipment.cutOffInfo && isCutOffPassed(shipment.cutOffInfo, shipment.ratesDTOData.timezoneOffset);

/**
 * Code and indicator change together: an empty code gives an indicator for "no", so the two can't
 * contradict each other.
 */
const withPromocode = (shipment: CostSummaryData, promocode: string): CostSummaryData => ({
  ...shipment,
  ratesDTOData: { ...shipment.ratesDTOData, promocode, isPromocodeValid: toIndicator(!!promocode) },
});

/** Prices a reviewed shipment with its add-ons. It never fails: the cost summary tells what went wrong. */
@Injectable({ providedIn: 'root' })
export class FinalPrice {
  private readonly draft = inject(ShipmentDraft);
  private readonly globals = inject(Globals);
  private readonly labels = inject(ShipmentLabelsService);
  private readonly reRating = inject(ReRating);
  private readonly translate = inject(TranslateService);

  async of(shipment: FinalData, getQR: boolean): Promise<CostSummaryData> {
    const [product] = shipment.deliveryOptionsData;
    const { shipmentOnline, otherAccountPayment } = shipment.ratesDTOData;
    // Up to here `isPLT` is what the product offers, which the invoice step needs when it is opened again. From here it is the user's choice.
    const isPLT = shipmentOnline ? isPaperless(shipment) : product.isPLT;
    // The product is copied, not written to, because the caller's shipment has to keep the
    // product's own offer.
    const chosen = { ...shipment, deliveryOptionsData: [{ ...product, isPLT }], getQR };
    // `undefined` means that no code was set in the draft, so the shipment keeps its own. An empty
    // text is a real value that removes the shipment's code.
    const promocode = this.draft.promocode();

    const [priced, otherPaymentInfoText] = await Promise.all([
      this.getNewRates(promocode === undefined ? chosen : withPromocode(chosen, promocode)),
      shipmentOnline && otherAccountPayment ? this.labels.textFor(this.globals.countryCd(), 'P', 'paymentDisclaimer') : '',
    ]);
    return { ...priced, otherPaymentInfoText };
  }

  private async getNewRates(shipment: CostSummaryData): Promise<CostSummaryData> {
    // Read before the request, because the `catch` branch needs to know which code was sent.
    const { promocode, isPromocodeValid } = shipment.ratesDTOData;
    try {
      const product = await this.reRating.getNewRates(shipment.ratesDTOData, shipment.deliveryOptionsData[0]);
      if (!product) return unavailable(shipment, isTooLateToBook(shipment) ? 'shipping_pickupcutoffpassed' : 'rates_infoUnavailableDesc');
      const priced = { ...shipment, deliveryOptionsData: [product], isPromocodeApplied: isPromocodeValid === 'Y' };
      // Even a priced product is turned down when its pickup can no longer be made; the new price
      // stays in the record.
      return hasMissedPickupCutOff(priced) ? unavailable(priced, 'shipping_pickupcutoffpassed') : priced;
    } catch (error) {
      const code = failureCode(error);
      // The check on `promocode` also ends the recursion. If 'OLD' is refused, the second round
      // runs with an empty code, and another promo error then lands here instead of starting a
      // third round.
      if (!isPromoError(code) || !promocode) {
        // Clears the mark that a first refusal may have set, so that only the final error is
        // reported.
        return unavailable({ ...shipment, isPromocodeError: false }, rateErrorLabel(code, this.translate));
      }
      // Set to empty and not to `undefined`, so that a later call of `of` strips the refused code
      // from the shipment again.
      this.draft.promocode.set('');
      const refusal = { isPromocodeError: true, promocodeErrorCd: code, promocodeErrorPromoCd: promocode };
      // The refusal travels inside the shipment, so a successful second round still tells which
      // code was turned down.
      return this.getNewRates({ ...withPromocode(shipment, ''), ...refusal });
    }
  }
}
