import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { CostSummaryData, FinalData } from '@app/core/records/final-data';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { isCutOffPassed } from '@app/shared/pickup/pickup-cut-off';
import { isPromoError } from '@app/shared/rates/promo-codes';
import { rateErrorLabel } from '@app/shared/rates/rate-errors';
import { hasMissedPickupCutOff, ReRating } from '@app/shared/rates/re-rating';
import { isPaperless } from '@app/shared/shipment/label-free';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { hasPickup } from './review-rules';

const unavailable = (shipment: CostSummaryData, why: string): CostSummaryData => ({
  ...shipment,
  invalidShippingError: true,
  invalidShippingErrorText: why,
});

/** After the cut-off the product arrives a day later, and so is no longer the one that was chosen. */
const isTooLateToBook = (shipment: FinalData): boolean =>
  hasPickup(shipment) && !!shipment.cutOffInfo && isCutOffPassed(shipment.cutOffInfo, shipment.ratesDTOData.timezoneOffset);

const withoutPromocode = (shipment: CostSummaryData): CostSummaryData => ({
  ...shipment,
  ratesDTOData: { ...shipment.ratesDTOData, promocode: '', isPromocodeValid: 'N' },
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
    // In the draft `isPLT` is what the product offers, which the invoice step needs when it is opened again. From here it is what applies.
    const isPLT = shipmentOnline ? isPaperless(shipment) : product.isPLT && this.isDigitalInvoiceTaken(shipment);
    const chosen = { ...shipment, deliveryOptionsData: [{ ...product, isPLT }], getQR };

    const [priced, otherPaymentInfoText] = await Promise.all([
      this.getNewRates(chosen),
      shipmentOnline && otherAccountPayment ? this.labels.textFor(this.globals.countryCd(), 'P', 'paymentDisclaimer') : '',
    ]);
    return { ...priced, otherPaymentInfoText };
  }

  /** At the counter. Without customs there is no invoice to take. */
  private isDigitalInvoiceTaken({ ratesDTOData }: FinalData): boolean {
    return ratesDTOData.dutiable !== 'Y' || this.globals.generalSettings().shipmentCreationIsDigitalCustomsInvoiceSupported === 'Y';
  }

  private async getNewRates(shipment: CostSummaryData): Promise<CostSummaryData> {
    const { promocode, isPromocodeValid } = shipment.ratesDTOData;
    try {
      const product = await this.reRating.getNewRates(shipment.ratesDTOData, shipment.deliveryOptionsData[0]);
      if (!product) return unavailable(shipment, isTooLateToBook(shipment) ? 'shipping_pickupcutoffpassed' : 'rates_infoUnavailableDesc');
      const priced = { ...shipment, deliveryOptionsData: [product], isPromocodeApplied: isPromocodeValid === 'Y' };
      return hasMissedPickupCutOff(priced) ? unavailable(priced, 'shipping_pickupcutoffpassed') : priced;
    } catch (error) {
      const code = failureCode(error);
      if (!isPromoError(code) || !promocode) {
        return unavailable({ ...shipment, isPromocodeError: false }, rateErrorLabel(code, this.translate));
      }
      this.draft.promocode.set('');
      const refusal = { isPromocodeError: true, promocodeErrorCd: code, promocodeErrorPromoCd: promocode };
      return this.getNewRates({ ...withoutPromocode(shipment), ...refusal });
    }
  }
}
