import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { CaptchaAnswer, OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { TrackingService } from '@app/services/tracking/tracking.service';
import { CaptchaOutcome, CaptchaRequest } from '@app/ui/navigation/screens/sign-in.screens';

/** Sends what the backend wanted a captcha for again, now with the solution. */
@Injectable({ providedIn: 'root' })
export class CaptchaSender {
  private readonly codes = inject(OneTimeCodes);
  private readonly globals = inject(Globals);
  private readonly trackings = inject(TrackingService);

  async send(request: CaptchaRequest, captcha: CaptchaAnswer): Promise<CaptchaOutcome> {
    switch (request.pageType) {
      case AppConstants.CAPTCHA_TYPE_TRACKING:
        return this.trackings.getShipmentTrackingDetails({ ...request, captcha });
      case AppConstants.CAPTCHA_TYPE_VERIFY_FOR_GUEST:
        // the captcha may be of an address's country, the proof is for the user's
        await this.codes.verifyCaptcha(this.globals.countryCd(), request.userInput, captcha);
        return true;
      case AppConstants.CAPTCHA_TYPE_OTP:
        if (request.userInput.includes('@')) await this.codes.generateEmailActivationCode(request.userInput, captcha);
        else await this.codes.generateSMSActivationCode(request.userInput, request.userPhoneCountryCode ?? '', captcha);
        return true;
    }
  }
}
