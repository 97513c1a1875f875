import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { TrackingCheckpoint } from '@app/core/records/tracking-checkpoint';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { CaptchaRequest } from '@app/ui/navigation/screens/sign-in.screens';

/** What the backend gave for the solved captcha: the checkpoints of a shipment, else that it did what was asked. */
type Solved<Request> = Request extends { pageType: typeof AppConstants.CAPTCHA_TYPE_TRACKING } ? TrackingCheckpoint[] : true;

/** Has the user solve a captcha where the backend wants one before it does what was asked. */
@Injectable({ providedIn: 'root' })
export class CaptchaPrompt {
  private readonly alerts = inject(AlertUtil);
  private readonly navigator = inject(Navigator);
  private readonly overlays = inject(Overlays);

  /** Nothing when it wasn't solved: the user knows why, and there is nothing more to do. */
  async solve<Request extends CaptchaRequest>(request: Request): Promise<Solved<Request> | undefined> {
    const outcome = await this.overlays.popover('registration-captcha', request);
    if (outcome === AppConstants.SHOW_CAPTCHA_ALERT_ERROR) {
      await this.alerts.showAlertCaptcha(request.pageType);
      return undefined;
    }
    if (outcome === undefined && request.pageType === AppConstants.CAPTCHA_TYPE_TRACKING) await this.navigator.back();
    return outcome === undefined || isClosed(outcome) ? undefined : (outcome as Solved<Request>);
  }

  /** For a one-time code to an e-mail address or a mobile number of that country; true once the code was sent. */
  async solveForCode(receiver: string, countryCd: string): Promise<boolean> {
    const solved = await this.solve({
      pageType: AppConstants.CAPTCHA_TYPE_OTP,
      userInput: receiver,
      userCountryCode: countryCd,
      userPhoneCountryCode: countryCd,
    });
    return !!solved;
  }
}

function isClosed(outcome: object | true): outcome is { isClosed: true } {
  return typeof outcome === 'object' && 'isClosed' in outcome;
}
