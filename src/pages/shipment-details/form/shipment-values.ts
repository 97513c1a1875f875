import { computed, inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { ValueCurrency } from '@app/core/records/currency';
import { decimalText } from '@app/core/utils/decimal-text';
import { CacheService } from '@app/services/country/cache.service';
import { DeclaredValueLimits } from '@app/shared/rates/declared-value-limits';
import { availableCurrencies, defaultCurrency, valueCurrency } from '@app/shared/rates/value-currencies';
import { LookUps } from '@app/ui/forms/look-ups';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentInsurance } from './shipment-insurance';
import { ShipmentLane } from './shipment-lane';
import { ShipmentPayment } from './shipment-payment';

/** The currency of the declared and the insured value, and how high each may be. */
@Injectable()
export class ShipmentValues {
  private readonly cache = inject(CacheService);
  private readonly entries = inject(ShipmentEntries);
  private readonly flow = inject(ShipmentFlow);
  private readonly format = injectNumberFormat();
  private readonly globals = inject(Globals);
  private readonly insurance = inject(ShipmentInsurance);
  private readonly lane = inject(ShipmentLane);
  private readonly limits = inject(DeclaredValueLimits);
  private readonly lookUps = inject(LookUps);
  private readonly payment = inject(ShipmentPayment);
  private readonly translate = inject(TranslateService);
  private readonly chosenCurrency = this.entries.of('currency');

  private readonly groups = this.lookUps.add({
    name: 'rates_currency',
    loader: () => this.cache.getCurrencyGroups(this.globals.countryCd()),
    defaultValue: [],
  });

  /** The user's choice, else the default of the user's country for the lane. */
  readonly currency = computed<ValueCurrency>(
    () =>
      this.chosenCurrency() ??
      (this.lane.isDomestic() ? defaultCurrency(this.groups.value(), 'domestic') : undefined) ??
      defaultCurrency(this.groups.value(), 'declared') ??
      valueCurrency({ value: this.cache.getCountryByCode(this.globals.countryCd())?.ISOCur ?? '' }),
  );

  readonly displayDeclareValue = computed(() =>
    this.limits.displayDeclareValue({
      isDocument: !this.entries.isPackage(),
      isDomestic: this.lane.isDomestic(),
      isDutiable: this.lane.isDutiable(),
    }),
  );
  /** Empty where the country doesn't ask for one. */
  readonly declaredValue = computed(() => (this.displayDeclareValue() ? this.entries.model().declaredValue : ''));

  /** Only imports and what is paid without an account have a highest value. */
  private readonly limitedCurrency = computed(() =>
    this.entries.packageSelected() && (this.flow.isImport() || this.payment.otherAccountPayment()) ? this.currency().currency : undefined,
  );
  private readonly maxDeclared = this.lookUps.add({
    name: 'rates_decValue',
    params: this.limitedCurrency,
    loader: ({ params: currency }) =>
      this.flow.isImport() ? this.limits.importMaximumIn(currency, 'declared') : this.limits.maximumIn(currency),
  });
  private readonly maxInsured = this.lookUps.add({
    name: 'walkflow_insure_value',
    params: () => (this.flow.isImport() && this.insurance.isShipmentIns() ? this.limitedCurrency() : undefined),
    loader: ({ params: currency }) => this.limits.importMaximumIn(currency, 'insured'),
  });

  /** A currency with its decimals, as a country offers it. */
  async currencyOf(code: string, countryCd: string): Promise<ValueCurrency> {
    const offered = availableCurrencies(await this.cache.getCurrencyGroups(countryCd).catch(() => []), 'declared');
    return valueCurrency(offered.find(({ value }) => value === code) ?? { value: code });
  }

  problemWithDeclared(text: string): string | undefined {
    const limit = this.maxDeclared.value();
    // The country's limit is exact only to the whole unit when it comes from an exchange rate.
    const isCloseEnough = !this.flow.isImport() && limit?.isConverted && Math.trunc(Number(text)) <= Math.trunc(limit.amount);
    return this.limits.problemWith(text, this.currency(), isCloseEnough ? undefined : limit?.amount);
  }

  problemWithInsured(text: string): string | undefined {
    const declared = this.declaredValue();
    if (declared && Number(text) > Number(declared)) return this.withAmount('clickflow_insuredHigherThanDeclared', declared);
    const maximum = this.maxInsured.value();
    const limit = maximum && decimalText(maximum.amount, 2);
    return limit && Number(text) > Number(limit) ? this.withAmount('clickflow_maxInsuredValue', limit) : undefined;
  }

  private withAmount(label: string, amount: string): string {
    const { currency, currencyDecimal } = this.currency();
    return `${this.translate.instant(label)} ${currency} ${this.format(amount, currencyDecimal)}`;
  }
}
