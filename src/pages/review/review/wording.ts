import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { convertDateScheduleLangCd } from '@app/core/utils/date-display';
import { digitsOfSetting, neededDecimals } from '@app/core/utils/decimal-text';
import { RateFormats } from '@app/shared/rates/rate-formats';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { Wording } from './facts';
import { Review } from './review';

/** Labels and days in the user's language, and numbers with the decimals of the declared currency and the country's weights. */
export function injectWording(): Wording {
  const globals = inject(Globals);
  const formats = inject(RateFormats);
  const number = injectNumberFormat();
  const review = inject(Review);
  const translate = inject(TranslateService);
  return {
    text: (key) => translate.instant(key),
    day: (date) => convertDateScheduleLangCd(date, globals.currentUser().userLanguageCode ?? '', globals.countryCd()),
    money: (value) => number(value ?? 0, formats.getCurrencyDecimal(review.rates().declaredCurrency || review.data().currencyCode)),
    itemWeight: (value) =>
      number(value ?? 0, neededDecimals(value, digitsOfSetting(globals.generalSettings().lineItemWeightNumDec).decimals)),
    whole: (value) => number(value ?? 0, 0),
  };
}
