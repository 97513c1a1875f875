import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { PROMO_ERROR_PREFIX } from '@app/core/constants/payment';
import { getTodayBkgDtm } from '@app/core/utils/date-now';
import { PROMO_ERROR_INVALID_CODE, PROMO_ERROR_INVALID_FORMAT, PROMO_ERROR_INVALID_LENGTH } from '@app/services/backend/api-statuses';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';

interface Lane {
  fromLocObj: { ctryCd: string };
  toLocObj: { ctryCd: string };
  timezoneOffset?: string;
}

export const isPromoError = (errorCd: string): boolean => errorCd.startsWith('pmc_');

/** Asks for a promo code, and tells why one is refused. */
@Injectable({ providedIn: 'root' })
export class PromoCodes {
  private readonly alerts = inject(AlertUtil);
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);

  /** A code that the backend accepts for the lane; nothing when the user gives up. */
  async presentPromoCodeDrawer({ fromLocObj, toLocObj, timezoneOffset = '' }: Lane, senderEmail?: string): Promise<string | undefined> {
    const result = await this.overlays.drawer('promo-code-drawer', {
      bkgDtm: getTodayBkgDtm(timezoneOffset),
      originCountryCode: fromLocObj.ctryCd,
      destinationCountryCode: toLocObj.ctryCd,
      senderEmail,
      timezoneOffset,
    });
    return result?.promoCode;
  }

  /** Tells that the prices are without the code. Any failure may be the reason, not only a promo error. */
  async showNotApplied(errorCd: string, promoCode: string): Promise<void> {
    await this.alerts.showAlertWithCustomButtons({
      header: 'promo_notApplied',
      subHeader: isPromoError(errorCd) ? this.errorLabel(errorCd) : 'common_serverError',
      message: `${this.translate.instant('common_promo')} : ${promoCode}`,
      buttons: ['common_labelOk'],
    });
  }

  /** The label key for a refusal. To the user, a code of the wrong length or form is just a wrong code. */
  errorLabel(errorCd: string): string {
    const isMalformed = errorCd === PROMO_ERROR_INVALID_LENGTH || errorCd === PROMO_ERROR_INVALID_FORMAT;
    const key = PROMO_ERROR_PREFIX + (isMalformed ? PROMO_ERROR_INVALID_CODE : errorCd);
    return this.translate.instant(key) === key ? 'clickflow_serviceErrorDesc' : key;
  }
}
