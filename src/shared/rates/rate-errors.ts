import { TranslateService } from '@ngx-translate/core';
import { RATES_ERROR_PREFIX, RATES_INTERNAL_SERVER_ERROR, RATES_SERVER_ERROR, RATES_TIMEOUT_MESSAGE } from '@app/core/constants/rates';
import { failureCode } from '@app/core/failure';
import { isTokenRefused } from '@app/services/backend/request-failures';

const OUTAGE_LABELS: Partial<Record<string, string>> = {
  '10002': 'common_serverError',
  [RATES_SERVER_ERROR]: 'common_serverError',
  [RATES_INTERNAL_SERVER_ERROR]: 'common_serverError',
  '10003': 'clickflow_serviceErrorDesc',
  [RATES_TIMEOUT_MESSAGE]: 'clickflow_serviceErrorDesc',
};

/** A failure that says nothing about what is on offer: asking again may help, also after a new sign-in. */
export function isOutage(error: unknown): boolean {
  const code = failureCode(error);
  return code in OUTAGE_LABELS || code.includes('SyntaxError') || isTokenRefused(error);
}

/** The label key that tells the user why there are no prices. */
export function rateErrorLabel(code: string, translate: TranslateService): string {
  if (code.includes('SyntaxError')) return 'common_serverError';
  const own = RATES_ERROR_PREFIX + code;
  return OUTAGE_LABELS[code] ?? (translate.instant(own) === own ? 'rates_infoUnavailableDesc' : own);
}
