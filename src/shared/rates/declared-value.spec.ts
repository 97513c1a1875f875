import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { CacheService } from '@app/services/country/cache.service';
import { annsPhone } from '@app/testing/signed-in';
import common from '../../labels/en/common.json';
import quote from '../../labels/en/quote.json';
import { DeclaredValueLimits } from './declared-value-limits';
import { defaultCurrency } from './value-currencies';

/** ISO 4217 keeps this code for tests. */
const UNKNOWN_CURRENCY = 'XTS';

async function limitsWith(settings: Partial<GeneralSettings>): Promise<DeclaredValueLimits> {
  const { globals } = await annsPhone();
  globals.setGeneralSettings(settings);
  TestBed.inject(TranslateService).setTranslation('en', { ...common, ...quote });
  TestBed.inject(TranslateService).use('en');
  return TestBed.inject(DeclaredValueLimits);
}

describe('declared value', () => {
  it.each([
    ['', '5', undefined],
    ['0', undefined, 'Enter a value above zero.'],
    ['0.01', undefined, undefined],
    ['4.99', '5', 'Enter at least EUR 5.00.'],
    ['1500.00', '5', undefined],
    ['1500.01', '5', 'Highest value allowed: EUR 1,500.00'],
  ])('judges "%s" with the minimum %s', async (text, minimumDeclaredValue, problem) => {
    const limits = await limitsWith({ minimumDeclaredValue });
    expect(limits.problemWith(text, { currency: 'EUR', currencyDecimal: 2 }, 1499.999)).toBe(problem);
  });

  it.each([
    ['N', 'Y', 'EUR', undefined],
    ['Y', 'Y', 'EUR', 25_000],
    ['Y', 'Y', 'USD', 28_000],
    ['Y', 'N', 'USD', 25_000],
  ])(
    'with maximum %s and conversion %s ends in %s at %s',
    async (maxDeclaredValue, currencyConverterValidationStatus, currency, maximum) => {
      const limits = await limitsWith({ maxDeclaredValue, currencyConverterValidationStatus });
      expect((await limits.maximumIn(currency))?.amount).toBe(maximum);
    },
  );

  it.each([
    ['25,000.50^EUR', 25_000.5],
    ['none', undefined],
  ])('has the highest value of an import from the setting "%s"', async (shipmentCreationImportMaxDeclaredValue, maximum) => {
    const limits = await limitsWith({ shipmentCreationImportMaxDeclaredValue });
    expect((await limits.importMaximumIn('EUR', 'declared'))?.amount).toBe(maximum);
  });

  it('fails instead of having no maximum when there is no exchange rate', async () => {
    const limits = await limitsWith({ maxDeclaredValue: 'Y', currencyConverterValidationStatus: 'Y' });
    await expect(limits.maximumIn(UNKNOWN_CURRENCY)).rejects.toThrow('No exchange rate');
  });

  it('is asked for dutiable goods also where the country hides it for domestic shipments', async () => {
    const limits = await limitsWith({ hideDeclaredValueSettings: 'Hide Declared Value for DOMESTIC shipments' });
    const shown = [false, true].map((isDutiable) => limits.displayDeclareValue({ isDocument: false, isDomestic: true, isDutiable }));
    expect(shown).toEqual([false, true]);
  });

  it('has no decimals in a currency without them', async () => {
    await annsPhone();
    const groups = await TestBed.inject(CacheService).getCurrencyGroups('JP');
    expect(defaultCurrency(groups, 'declared')).toEqual({ currency: 'JPY', currencyDecimal: 0 });
  });
});
