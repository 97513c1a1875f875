import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { SHIPMENTCREATE_RATES_TRANSPORTATION_COST, SHIPMENTCREATE_RATES_VATTAX_COST } from '@app/core/constants/charges';
import { Globals } from '@app/core/globals/globals';
import { RateOption, RateServiceLine } from '@app/core/records/rates';
import { transformTitleCase } from '@app/core/utils/string-util';
import { CacheService } from '@app/services/country/cache.service';
import { ShipmentDates } from '@app/services/tracking/shipment-dates.service';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { hasPrice } from './charge-lines';
import { valueCurrency } from './value-currencies';

/** Prices, delivery times and the names of charges, as the user reads them. */
@Injectable({ providedIn: 'root' })
export class RateFormats {
  private readonly cache = inject(CacheService);
  private readonly dates = inject(ShipmentDates);
  private readonly globals = inject(Globals);
  private readonly number = injectNumberFormat();
  private readonly translate = inject(TranslateService);

  /** "EUR 1.234,50"; the mask where there is one, and dashes without a price. */
  price(amount: string | null | undefined, currency = '', mask = ''): string {
    return `${currency}\u00a0${mask || this.amount(amount, currency)}`;
  }

  /** "Tomorrow, 16 Dec by 12:00" */
  delivery({ eddDate, eddTime }: Pick<RateOption, 'eddDate' | 'eddTime'>): string {
    const day = this.dates.getParsedDate(eddDate, eddDate?.includes('T') ? 3 : 1, 'short');
    return eddDate && eddTime ? `${day} ${this.dates.getEstimatedTime(eddTime)}` : day;
  }

  /** The product with readable names on its charges. */
  setProductNameLabels(product: RateOption): RateOption {
    const deliveryOptionDetails = product.deliveryOptionDetails.map((line) => ({ ...line, productName: this.lineName(line) }));
    return { ...product, deliveryOptionDetails };
  }

  lineName({ productName, labelKey }: Pick<RateServiceLine, 'productName' | 'labelKey'>): string {
    if (productName === SHIPMENTCREATE_RATES_TRANSPORTATION_COST) return this.text('transport_cost');
    if (productName === SHIPMENTCREATE_RATES_VATTAX_COST) return this.text('deliveryservice_vattax');
    return labelKey ? productName : transformTitleCase(productName);
  }

  /** What a charge with its readable name costs: without tax where the backend says so, since the tax is a line of its own. */
  lineAmount({ productName, productPrice, netPrice }: RateServiceLine): string {
    const isTax = productName === this.text('deliveryservice_vattax');
    return !isTax && hasPrice(netPrice) ? netPrice : productPrice;
  }

  getCurrencyDecimal(currency: string): number {
    return valueCurrency(this.cache.getCurrencyByCd(currency) ?? { value: currency }).currencyDecimal;
  }

  private amount(amount: string | null | undefined, currency: string): string {
    if (!hasPrice(amount)) return this.globals.decimalSeparator() === 'comma' ? '--,--' : '--.--';
    return this.number(amount, this.getCurrencyDecimal(currency));
  }

  private text(key: string): string {
    return this.translate.instant(key);
  }
}
