import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { FAILED } from '@app/core/look-up';
import { FinalData, FinalOffer } from '@app/core/records/final-data';
import { RateOption } from '@app/core/records/rates';
import { isTokenRefused } from '@app/services/backend/request-failures';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { isPromoError } from '@app/shared/rates/promo-codes';
import { isOutage, rateErrorLabel } from '@app/shared/rates/rate-errors';
import { ReRating } from '@app/shared/rates/re-rating';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { TryAgain } from '@app/ui/alert/try-again';
import { isPaperless } from './label-free';
import { PresentPickup } from './present-pickup';
import { ShipmentDraft } from './shipment-draft';
import { whatHasPassed } from './what-has-passed';

type Priced = Omit<FinalOffer, 'getQR' | 'isMXWalkFlow' | 'otherPaymentInfoText'>;

const unavailable = (product: RateOption, invalidShippingErrorText: string): Priced => ({
  deliveryOptionsData: [product],
  invalidShippingError: true,
  invalidShippingErrorText,
});

/** Makes the draft ready to be confirmed: on a day that is still to come, with a courier who still can, at today's price. */
@Injectable({ providedIn: 'root' })
export class FinalPrice {
  private readonly alerts = inject(AlertUtil);
  private readonly draft = inject(ShipmentDraft);
  private readonly globals = inject(Globals);
  private readonly labels = inject(ShipmentLabelsService);
  private readonly pickup = inject(PresentPickup);
  private readonly reRating = inject(ReRating);
  private readonly translate = inject(TranslateService);
  private readonly tryAgain = inject(TryAgain);

  /**
   * Nothing when no answer came and the user has given up on it, or is asked to sign in again. What the carrier no longer offers, the cost
   * summary tells.
   */
  async ask(getQR: boolean): Promise<FinalOffer | undefined> {
    const before = this.draft.shipment();
    const isMoved = !!before && whatHasPassed(before).some((choice) => choice !== 'offer');
    this.draft.moveToToday();
    if (!(await this.pickup.refresh())) return undefined;
    const shipment = this.draft.shipment();
    if (!shipment) return undefined;
    const offer = await this.tryAgain.until('walkflow_shipCostSummary', () =>
      this.offerFor(shipment).catch((error: unknown) => {
        if (!isTokenRefused(error)) throw error;
        return undefined;
      }),
    );
    return offer === FAILED ? undefined : offer && { isMoved, ...offer, getQR };
  }

  /** After a refusal, whatever the phone's clock says. */
  async askAnew(getQR: boolean): Promise<FinalOffer | undefined> {
    await this.alerts.while(() => this.pickup.verify());
    return this.ask(getQR);
  }

  private async offerFor(shipment: FinalData): Promise<Omit<FinalOffer, 'getQR'>> {
    const [product] = shipment.deliveryOptionsData;
    const { shipmentOnline, otherAccountPayment } = shipment.ratesDTOData;
    // In the draft `isPLT` is what the product offers, which the invoice step needs when it is opened again. From here it is what applies.
    const isPLT = shipmentOnline ? isPaperless(shipment) : product.isPLT && this.isDigitalInvoiceTaken(shipment);
    const [priced, otherPaymentInfoText] = await Promise.all([
      this.getNewRates(shipment, { ...product, isPLT }),
      shipmentOnline && otherAccountPayment ? this.labels.textFor(this.globals.countryCd(), 'P', 'paymentDisclaimer') : '',
    ]);
    // At the counter the rules of Mexico hold however the shipment has begun.
    return { ...priced, otherPaymentInfoText, isMXWalkFlow: !shipmentOnline && this.globals.countryCd() === 'MX' };
  }

  /** At the counter. Without customs there is no invoice to take. */
  private isDigitalInvoiceTaken({ ratesDTOData }: FinalData): boolean {
    return ratesDTOData.dutiable !== 'Y' || this.globals.generalSettings().shipmentCreationIsDigitalCustomsInvoiceSupported === 'Y';
  }

  private async getNewRates(shipment: FinalData, chosen: RateOption): Promise<Priced> {
    const { promocode, isPromocodeValid } = shipment.ratesDTOData;
    if (whatHasPassed(shipment).includes('pickup')) return unavailable(chosen, 'shipping_pickupcutoffpassed');
    try {
      const product = await this.reRating.getNewRates(shipment.ratesDTOData, chosen);
      if (!product) return unavailable(chosen, 'rates_infoUnavailableDesc');
      return { deliveryOptionsData: [product], isPromocodeApplied: isPromocodeValid === 'Y' };
    } catch (error) {
      const code = failureCode(error);
      if (isTokenRefused(error) || isOutage(code)) throw error; // which says nothing about the product
      if (!isPromoError(code) || !promocode) return unavailable(chosen, rateErrorLabel(code, this.translate));
      this.draft.promocode.set('');
      const priced = await this.getNewRates(this.draft.shipment() ?? shipment, chosen);
      if (priced.invalidShippingError) return priced;
      return { ...priced, isPromocodeError: true, promocodeErrorCd: code, promocodeErrorPromoCd: promocode };
    }
  }
}
