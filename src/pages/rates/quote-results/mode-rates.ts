import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { RateOption, RatesRequest } from '@app/core/records/rates';
import { getTodayDateTimeRates } from '@app/core/utils/date-display';
import { RatesService } from '@app/services/shipping/rates.service';
import { askedNow } from '@app/shared/rates/asked-now';
import { hasPrice, setMandatoryProductService } from '@app/shared/rates/charge-lines';
import { RateFormats } from '@app/shared/rates/rate-formats';
import { getMaskingInfo, RateMasks } from '@app/shared/rates/rate-masks';
import { DeliveryMode, modeFields } from './delivery-modes';

/** The products of one mode; there is at least one. */
export interface RatedMode {
  mode: DeliveryMode;
  products: RateOption[];
  cheapest: RateOption;
  masks: RateMasks;
  /** When the prices were given, as the user reads it. */
  estimateDateTime: string;
  /** The code that the prices are with; else empty. */
  promoCode: string;
}

/** Asks for the prices of one mode and makes them ready to be shown. */
@Injectable({ providedIn: 'root' })
export class ModeRates {
  private readonly formats = inject(RateFormats);
  private readonly globals = inject(Globals);
  private readonly rates = inject(RatesService);

  /** Nothing when the mode has no products; fails as the rates do. */
  async rate(mode: DeliveryMode, quote: RatesRequest, promoCode = ''): Promise<RatedMode | undefined> {
    const offers = await this.rates.getRates({
      ...quote,
      ...modeFields(mode, quote),
      shipmentOnline: false,
      isShipmentDropOff: false,
      ...askedNow(quote),
      isPromocodeValid: promoCode ? 'Y' : 'N',
      promocode: promoCode,
    });
    const products = (quote.customerAccNo ? offers : withPrices(offers)).map((offer) => this.formats.setProductNameLabels(offer));
    if (!products.length) return undefined;
    return {
      mode,
      products,
      cheapest: products.reduce((lowest, product) => (amountOf(product) < amountOf(lowest) ? product : lowest)),
      masks: getMaskingInfo(this.globals.generalSettings(), quote.customerAccNo ? products[0] : undefined),
      estimateDateTime: getTodayDateTimeRates(this.globals.currentUser().userLanguageCode ?? 'en', this.globals.countryCd()),
      promoCode,
    };
  }
}

const amountOf = ({ amount }: RateOption): number => parseFloat((amount ?? '').replaceAll(',', ''));

/** Without an account, only what has a price is offered. */
function withPrices(offers: RateOption[]): RateOption[] {
  return offers
    .filter(({ amount }) => hasPrice(amount))
    .map((offer) => ({ ...offer, deliveryOptionDetails: setMandatoryProductService(offer.deliveryOptionDetails) }));
}
