import { computed, inject, Injectable, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { CostSummaryData, FinalOffer } from '@app/core/records/final-data';
import { toIndicator } from '@app/core/records/indicator';
import { RateOption, RatesData } from '@app/core/records/rates';
import { isPaidOnline } from '@app/services/shipping/requests/confirmed-shipment';
import { isPromoError, PromoCodes } from '@app/shared/rates/promo-codes';
import { isOutage, rateErrorLabel } from '@app/shared/rates/rate-errors';
import { ReRating } from '@app/shared/rates/re-rating';
import { FinalPrice } from '@app/shared/shipment/final-price';
import { isProtection } from '@app/shared/shipment/protection';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { whatHasPassed } from '@app/shared/shipment/what-has-passed';
import { AlertUtil } from '@app/ui/alert/alert.service';

/** The shipment on the cost summary: the draft with its newest price, its promo code, and whether it can still be sent as shown. */
@Injectable()
export class CostSummary {
  private readonly alerts = inject(AlertUtil);
  private readonly draft = inject(ShipmentDraft);
  private readonly finalPrice = inject(FinalPrice);
  private readonly globals = inject(Globals);
  private readonly promoCodes = inject(PromoCodes);
  private readonly reRating = inject(ReRating);
  private readonly translate = inject(TranslateService);
  private readonly offer = signal<FinalOffer | undefined>(undefined);
  private readonly present = computed<CostSummaryData | undefined>(() => {
    const [shipment, offer] = [this.draft.shipment(), this.offer()];
    return shipment && offer && { ...shipment, ...offer };
  });

  /** Nothing else may be read while this is false. */
  readonly isOpen = computed(() => !!this.present());
  readonly shipment = computed(() => this.present() as CostSummaryData);
  readonly rates = computed(() => this.shipment().ratesDTOData);
  readonly product = computed(() => this.shipment().deliveryOptionsData[0]);
  readonly isShipmentOnline = computed(() => this.rates().shipmentOnline);
  readonly isPaidOnline = computed(() => this.isOpen() && isPaidOnline(this.rates()));
  readonly getQR = computed(() => this.isShipmentOnline() && this.shipment().getQR);

  /** Once true it stays so: only choosing a product again helps. */
  readonly invalidShippingError = computed(() => !!this.shipment().invalidShippingError);

  readonly isPromoCodeEnabled = computed(() => this.isPaidOnline() && this.globals.generalSettings().promoCodeEnabled === 'Y');
  readonly promoCode = computed(() => (this.rates().isPromocodeValid === 'Y' && this.rates().promocode) || '');

  open(offer: FinalOffer): void {
    this.offer.set(offer);
    this.draft.promocode.set(this.promoCode());
    const { isPromocodeApplied, isPromocodeError, promocodeErrorCd = '', promocodeErrorPromoCd = '' } = offer;
    if (this.isPromoCodeEnabled() && isPromocodeError && !isPromocodeApplied) {
      void this.promoCodes.showNotApplied(promocodeErrorCd, promocodeErrorPromoCd);
    }
    if (offer.isMoved && !this.invalidShippingError()) void this.askToCheckAgain();
  }

  /**
   * The last question before anything is sent. What has passed is replaced by what can be had now. Where the user sees that, the answer is
   * no, so that they confirm what is on the screen.
   */
  async isStillAsShown(): Promise<boolean> {
    return !whatHasPassed(this.shipment()).length || this.isUnchanged(() => this.finalPrice.ask(this.getQR()));
  }

  /** The same after the carrier has refused it: a price may just have changed, or the phone's clock is wrong. */
  isStillOffered(): Promise<boolean> {
    return this.isUnchanged(() => this.finalPrice.askAnew(this.getQR()));
  }

  async presentPromoCodeDrawer(): Promise<void> {
    if (this.invalidShippingError()) return;
    const code = await this.promoCodes.presentPromoCodeDrawer(this.rates(), this.rates().fromLocObj.email);
    if (code) await this.getNewRates(code);
  }

  /** Without new prices the shipment can't go on: the old ones hold the discount. */
  async deletePromoCode(): Promise<void> {
    await this.getNewRates('');
  }

  /** Shows what the carrier offers by now, and whether that is what was on the screen. */
  private async isUnchanged(ask: () => Promise<FinalOffer | undefined>): Promise<boolean> {
    const shown = termsOf(this.shipment());
    const offer = await ask();
    if (!offer) return false;
    this.offer.set(offer);
    if (this.invalidShippingError()) return false;
    if (termsOf(this.shipment()) === shown) return true;
    await this.askToCheckAgain();
    return false;
  }

  /** The code counts only together with the prices that were made with it. */
  private async getNewRates(promocode: string): Promise<void> {
    const ratesDTOData = { ...this.rates(), promocode, isPromocodeValid: toIndicator(!!promocode) };
    try {
      const product = await this.alerts.while(() => this.reRating.getNewRates(asProtected(ratesDTOData, this.product()), this.product()));
      if (!product) return promocode ? this.promoCodes.showNotApplied('', promocode) : this.invalidate('rates_infoUnavailableDesc');
      this.renew({ deliveryOptionsData: [product] });
      this.draft.promocode.set(promocode);
    } catch (error) {
      const code = failureCode(error);
      // The shipment goes on at the price that it had without the code.
      if (isPromoError(code)) return this.promoCodes.showNotApplied(code, promocode);
      const text = rateErrorLabel(code, this.translate);
      if (isOutage(code)) await this.alerts.showAlert('rates_infoUnavailableTitle', text);
      else this.invalidate(text);
    }
  }

  private invalidate(invalidShippingErrorText: string): void {
    this.renew({ invalidShippingError: true, invalidShippingErrorText });
  }

  private askToCheckAgain(): Promise<void> {
    return this.alerts.showAlert('payment_checkAgainTitle', 'payment_checkAgainDesc');
  }

  private renew(changes: Partial<FinalOffer>): void {
    this.offer.update((offer) => offer && { ...offer, ...changes });
  }
}

/** What the sender agrees to: the days, the courier's window and the price. */
function termsOf({ ratesDTOData, schedulePickup, deliveryOptionsData: [product] }: CostSummaryData): string {
  const { puDate, readyTime, closeTime } = schedulePickup ?? {};
  return JSON.stringify([ratesDTOData.shippingDate, puDate, readyTime, closeTime, product.eddDate, product.eddTime, product.amount]);
}

/** Protection that was asked for in the first step is priced only if it is still among the add-ons. */
function asProtected(rates: RatesData, { addonServices }: RateOption): RatesData {
  const isAskedFor = rates.selectedPackageType === 'document' ? rates.isExtendedLiabilitySrv : rates.isShipmentIns === 'Y';
  const isDropped = isAskedFor && !addonServices.some(isProtection);
  return isDropped ? { ...rates, isShipmentIns: 'N', insuredValue: 0, isExtendedLiabilitySrv: false } : rates;
}
