import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { decimalText } from '@app/core/utils/decimal-text';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { DeclaredValueLimits } from '@app/shared/rates/declared-value-limits';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { Problem } from '@app/ui/forms/rules';
import { InvoiceTerms } from './invoice-terms';

export interface ValueLimit {
  amount: number;
  /** The shipment's currency; the limit's own where the country doesn't convert. */
  currency: string;
}

const TOO_HIGH = 'clickflow_maxInsuredValue';

/** How high the value of an invoice and its insured value may be. The look-ups fail when the backend can't tell. */
@Injectable({ providedIn: 'root' })
export class ValueLimits {
  private readonly declared = inject(DeclaredValueLimits);
  private readonly format = injectNumberFormat();
  private readonly settings = inject(Globals).generalSettings;
  private readonly shipments = inject(ShipmentSettingsService);
  private readonly translate = inject(TranslateService);

  /** Imports at a Mexican counter have a maximum of their own; shipments on an account have none. */
  async maxDeclaredValue({ isMXImport, nonAccUser }: InvoiceTerms, currency: string): Promise<ValueLimit | undefined> {
    if (isMXImport) return this.ofSetting(this.settings().shipmentCreationImportMaxDeclaredValue, currency);
    if (!nonAccUser || this.settings().maxDeclaredValue !== 'Y') return undefined;
    const maximum = (await this.shipments.getDeclaredValueForCountry())?.at(0);
    return maximum && this.convert(maximum.maxValue, maximum.currency, currency);
  }

  maxImportInsuredValue(currency: string): Promise<ValueLimit | undefined> {
    return this.ofSetting(this.settings().shipmentCreationImportMaxInsuredValue, currency);
  }

  /** A value that equals its limit passes. */
  problemWith(value: number, limit: ValueLimit | undefined, decimals: number): Exclude<Problem, string> | undefined {
    if (!limit || !(value > Number(decimalText(limit.amount, decimals)))) return undefined;
    return { label: TOO_HIGH, message: `${this.translate.instant(TOO_HIGH)} ${limit.currency} ${this.format(limit.amount, decimals)}` };
  }

  /** From a setting like "1000^USD". */
  private async ofSetting(setting: string | undefined, currency: string): Promise<ValueLimit | undefined> {
    if (!setting) return undefined;
    const [amount, own = currency] = setting.split('^');
    return this.convert(amount, own, currency);
  }

  private async convert(value: string, from: string, to: string): Promise<ValueLimit | undefined> {
    const amount = await this.declared.convert(value, from, to);
    const isConverted = this.settings().currencyConverterValidationStatus === 'Y';
    return Number.isNaN(amount) ? undefined : { amount, currency: isConverted ? to : from };
  }
}
