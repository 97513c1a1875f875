import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { decimalText } from '@app/core/utils/decimal-text';
import { DeclaredValueLimits, ValueLimit } from '@app/shared/rates/declared-value-limits';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { Problem } from '@app/ui/forms/rules';
import { InvoiceTerms } from './invoice-terms';

const TOO_HIGH = 'clickflow_maxInsuredValue';

/** How high the value of an invoice and its insured value may be. The look-ups fail when the backend can't tell. */
@Injectable({ providedIn: 'root' })
export class ValueLimits {
  private readonly declared = inject(DeclaredValueLimits);
  private readonly format = injectNumberFormat();
  private readonly translate = inject(TranslateService);

  /** Imports at a Mexican counter have a maximum of their own; shipments on an account have none. */
  async maxDeclaredValue({ isMXImport, nonAccUser }: InvoiceTerms, currency: string): Promise<ValueLimit | undefined> {
    if (isMXImport) return this.declared.importMaximumIn(currency, 'declared');
    return nonAccUser ? this.declared.maximumIn(currency) : undefined;
  }

  maxImportInsuredValue(currency: string): Promise<ValueLimit | undefined> {
    return this.declared.importMaximumIn(currency, 'insured');
  }

  /** A value that equals its limit passes. */
  problemWith(value: number, limit: ValueLimit | undefined, decimals: number): Exclude<Problem, string> | undefined {
    if (!limit || !(value > Number(decimalText(limit.amount, decimals)))) return undefined;
    return { label: TOO_HIGH, message: `${this.translate.instant(TOO_HIGH)} ${limit.currency} ${this.format(limit.amount, decimals)}` };
  }
}
